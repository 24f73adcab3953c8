#pragma once
#include "data/economy/PackageContent.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "toolkit/audio/AudioCommands.h"
#include "ui/awards/MoveIconHelper.h"

namespace Tallow {

/// A day's name and its closed box.
class BoxContainer : public Component {
public:
    void Init(int day, int finishedDay);
    void HideBox() { _box->Object().SetActive(false); }

private:
    Field<Handle<Text>> _dayLabel{this, "DayLabel"};
    Field<Handle<Image>> _box{this, "Box"};
    Field<std::vector<std::shared_ptr<Material>>> _fontMaterials{this, "FontMaterials"}; // by day
};

/// What was in a day's box, each thing with its count or its time.
class RewardContainer : public Component {
public:
    void Init(int day, int currentDay, const std::vector<PackageContent>& content);
    /// The icons have left.
    void ReadyToGetAnimation();
    /// The last icon stands for things beyond the row's room.
    SceneObject& GetRewardTransform(size_t index) const;

private:
    Field<Handle<SceneObject>> _checkMark{this, "CheckMark"}, _plus{this, "Plus"}, _row{this, "Row"};
    Field<std::vector<Handle<SceneObject>>> _containers{this, "Containers"};
    Field<std::vector<Handle<Image>>> _icons{this, "Icons"};
    Field<std::vector<Handle<Text>>> _counts{this, "Counts"};
    Field<std::vector<float>> _rowScales{this, "RowScales"}; // for one thing, for two, and so on
};

/// One day of the ladder: past days show what they held, coming ones their box, and the due one opens.
class DailyBonusItem : public Component, public IDependent {
public:
    /// `onOpened` is called when its box begins to open.
    void Init(int day, int finishedDay, int currentDay, const std::vector<PackageContent>& content,
              bool isTaken, Delegate<void()> onOpened);
    bool HasGold() const { return _hasGold; }
    SceneObject& GetRewardTransform(size_t index) const { return _rewards->GetRewardTransform(index); }
    void ReadyToGetAnimation();
    /// It goes once the window has faded.
    void Dispose();

private:
    Task<> PlayOpenAnimation(Delegate<void()> onOpened);
    Task<> Leave();

    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<BoxContainer>> _box{this, "Box"};
    Field<Handle<RewardContainer>> _rewards{this, "Rewards"};
    Dependency<IAudioCommandsExecuter> Audio{this};
    bool _hasGold = false;
};

/// A present's icon on its way to the play button.
class DailyBonusAnimateItem : public Component, public IFlyingBonusItem {
public:
    void Draw(const std::string& sprite) { _image->SetSprite(FindSprite(sprite)); }
    void DisableImage() override { _image->SetEnabled(false); }

private:
    Field<Handle<Image>> _image{this, "Image"};
};

} // namespace Tallow
