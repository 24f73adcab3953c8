#pragma once
#include "framework/container/Dependency.h"
#include "framework/helpers/AssetLoadManager.h"
#include "framework/localization/AutoLocalizer.h"
#include "platform/interface/Image.h"
#include "platform/scene/Singletons.h"
#include "toolkit/input/BasicInputGesters.h"
#include "ui/controls/ProgressBar.h"

namespace Tallow {

/// What covers the display while scenes change. Both waits end with its animation.
class ILoadingScreenView {
public:
    virtual ~ILoadingScreenView() = default;
    virtual Task<> ShowAwaitable() = 0;
    virtual Task<> HideAwaitable() = 0;
};

template <class TData>
class ILoadingScreenViewWithData {
public:
    virtual ~ILoadingScreenViewWithData() = default;
    virtual void SetData(TData data) = 0;
};

/// A loading screen's object: it is active from the start of its show to the end of its hide. It must take
/// half a second to come in, since the sounds of the old scene are freed only when their fade has ended.
class BaseLoadingScreenView : public Component, public ILoadingScreenView {
protected:
    /// With all its pictures: the show waits for none, and on a busy machine they would come late.
    void Appear();
    /// Waits as long as the clip is, in real time, and then goes.
    Task<> HideAfter(float seconds);
};

/// Fades to black, and back.
class BlackLoadingScreenView : public BaseLoadingScreenView {
public:
    Task<> ShowAwaitable() override;
    Task<> HideAwaitable() override;

private:
    Task<> Fade(float from, float to);

    Field<Handle<Image>> overlay{this, "Overlay"};
    Field<float> speed{this, "Speed", 2};
};

class LoadingScreenViewWithText : public BaseLoadingScreenView,
                                  public ILoadingScreenViewWithData<std::string> {
public:
    Task<> ShowAwaitable() override;
    Task<> HideAwaitable() override;
    void SetData(std::string value) override { text->SetValue(std::move(value)); }

    /// Its animation may change the font's material, but not that of other texts.
    void OnCreated() override { text->OwnMaterial(); }

private:
    Field<Handle<Animator>> animator{this, "Animator"};
    Field<Handle<Text>> text{this, "Text"};
};

class LoadingScreenViewWithProgress : public BaseLoadingScreenView, public ILoadingScreenViewWithData<float> {
public:
    Task<> ShowAwaitable() override;
    Task<> HideAwaitable() override;
    void SetData(float value) override { progressBar->SetValue(value); }

private:
    Field<Handle<Animator>> animator{this, "Animator"};
    Field<std::string> showMapScreen{this, "ShowClip"}, hideMapScreen{this, "HideClip"};
    Field<Handle<BaseProgressBar>> progressBar{this, "ProgressBar"};
};

/// A postcard from the town. Its caption is the text whose key is the name of its picture. It lingers for a
/// moment, unless it is tapped.
class LoadingScreenViewWithBanner : public BaseLoadingScreenView,
                                    public ILoadingScreenViewWithData<std::optional<AssetReference>>,
                                    public IDependent {
public:
    Task<> ShowAwaitable() override;
    Task<> HideAwaitable() override;
    /// Without a picture, or with one that can't be loaded, the last one stays.
    void SetData(std::optional<AssetReference> reference) override;

    void OnCreated() override;

private:
    void ShowPicture(std::shared_ptr<const Sprite> picture);

    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<Image>> _banner{this, "Banner"};
    Field<Handle<UiLocale>> _bannerText{this, "BannerText"}, _caption{this, "Caption"};
    Dependency<AssetLoadManager> Assets{this};
    Dependency<IBasicInputGesters> Gestures{this};
    AssetReference _assetReference;
    Task<> _tap; // since it came
};

/// Holds the loading screens through all changes of scenes.
class LoadingScreenViewsRoot : public SingleScript<LoadingScreenViewsRoot> {
public:
    SceneObject& RootTransform() { return Object(); }
    /// Whether any screen is coming, standing or going.
    static bool IsCovering();

    void OnCreated() override { InitInstance(true); }
};

} // namespace Tallow
