#pragma once
#include "framework/container/Dependency.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "toolkit/audio/AudioCommands.h"
#include "town/map/camera/CameraMovementController.h"

#include <map>
#include <set>

namespace Tallow {

/// What a dialogue is shown in. Its object is active from its show to the end of its hide.
class BaseDialogueView : public Component, public IDependent {
public:
    /// Until it has come in; the token shortens that.
    virtual Task<> ShowAwaitable(std::stop_token token);
    virtual Task<> HideAwaitable(bool immediately);

    void OnCreated() override;

protected:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<std::string> _appearAnimation{this, "AppearAnimation", "Appear"};
    Dependency<IAudioCommandsExecuter> Audio{this};

private:
    Field<std::string> _disappearAnimation{this, "DisappearAnimation", "Disappear"};
};

/// A bubble in the world, which keeps its size on the screen whatever the zoom.
class BaseWorldDialogueView : public BaseDialogueView {
public:
    static constexpr const char* ParentPath = "WorldSpaceUI";

    void OnLateUpdate() override;

private:
    Field<Handle<SceneObject>> _root{this, "Root"};
    Dependency<CameraMovementController> TownCamera{this};
    float _prevCameraZoom = 0;
};

struct TextDialogueViewData {
    std::string Text;
    glm::vec2 Direction{1}; // -1 mirrors the bubble
};

/// Writes a line into a bubble, in rows of about equal length. A mirrored bubble keeps its text readable.
void WriteIntoBubble(SceneObject& bubble, Text& label, const TextDialogueViewData& line);

class TextDialogueView : public BaseWorldDialogueView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Dialogues/TextDialogueView";

    void SetData(const TextDialogueViewData& data) { WriteIntoBubble(Object(), **_text, data); }

private:
    Field<Handle<Text>> _text{this, "Text"};
};

class ImageDialogueView : public BaseWorldDialogueView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Dialogues/ImageDialogueView";

    void SetData(std::shared_ptr<const Sprite> sprite);

private:
    Field<Handle<Image>> _image{this, "Image"};
};

/// The town's dialogue views: one of each class, made when it is first needed from its `TemplatePath`, below
/// its `ParentPath`.
class DialogueViewsContainer {
public:
    template <class View>
    View& Get() {
        return dynamic_cast<View&>(Get(View::TemplatePath, View::ParentPath));
    }
    template <class View, class Data>
    View& Get(Data data) {
        View& view = Get<View>();
        view.SetData(std::move(data));
        return view;
    }

    /// Whether the bubbles of a place reach to the left: once one was asked to, whoever goes on speaking
    /// there doesn't change sides.
    bool ReachesLeft(glm::vec2 place, bool isAskedTo);

private:
    BaseDialogueView& Get(const char* templatePath, const char* parentPath);

    std::map<std::string, Handle<BaseDialogueView>> _views;
    std::set<std::pair<long, long>> _leftPlaces; // in whole units
};

} // namespace Tallow
