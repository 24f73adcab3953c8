/*
 * Fills a start window from StartData() and carries out the start of a level. OnShow reads the
 * data, so it must be set before the window is shown. A booster's number is its place in
 * _boosterItems, its place in PackagesData and its PackageType at once, so these must keep one
 * order. StartLevel checks the lives, charges the boosters, collects their chips, logs, saves, and
 * then hands a Match3Initer to the scene command. IsTaken decides both what is charged and what is
 * placed.
 */
#include "match3/session/start/BaseStartGameWindowView.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/UnlockedBoostersLevels.h"
#include "framework/core/ServerTime.h"
#include "match3/session/Match3Initer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

/// 1 to 3; what is neither normal nor hard looks very hard.
static int LookNumberOf(LevelType type) {
    // The enum's own number goes into sprite names and, less one, into an array of three in Dress,
    // so renumbering LevelType would change the pictures or leave the array's range.
    return int(type == LevelType::Default || type == LevelType::Hard ? type : LevelType::SuperHard);
}

// Returns a copy, which lets GetAllSelectedPackagesData clear the indexes without touching the
// config. A type without an entry makes at() throw.
static UnlockedBoostersPosition UnlockOf(PackageType type) {
    return DataHolder::Instance().TryGetData<UnlockedBoostersLevels>()->Container.at(type);
}

std::vector<std::shared_ptr<const Sprite>> GetDependentSprites(LevelType type) {
    const auto tray = FindSprite(Format("bg2_window_0{0}", LookNumberOf(type)));
    // Dress matches sprites to images by position, so this order must be that of
    // _colorDependentImages.
    return {FindSprite(Format("bg_window_0{0}", LookNumberOf(type))), tray, tray};
}

std::vector<StartLevelPackageData> InitBoosters(std::vector<StartLevelPackageData> packages,
                                                const UnlockedBoostersProvider* unlocked) {
    // The packages came by value, so the marks stay on this copy. With a null provider both marks
    // are false.
    for (StartLevelPackageData& package : packages) {
        package.Locked = unlocked && unlocked->IsLocked(package.PackageType);
        package.UnlockedOnThisLevel =
            unlocked && unlocked->UnlockingOnThisLevelAndNeedTutorial(package.PackageType);
    }
    return packages;
}

void StartGameWindowViewBase::OnAwake() {
    startButton->AddListener(Bind(this, &StartGameWindowViewBase::OnStartClick));
}

void StartGameWindowViewBase::OnShow() {
    BaseWindowView::OnShow();
    // Lets a window that is shown again start a level again; otherwise StartLevel would return
    // early.
    _isStartedLevel = false;
    _header->SetValue(StartData().HeaderText);
    _goalsPanel->Init(StartData().GoalsViewData);
    Dress();
    SetBoosters();
}

void StartGameWindowViewBase::Dress() {
    const auto& sprites = StartData().ColorDependentSprites;
    // The shorter list sets the limit: with two sprites and three images, the third image keeps
    // what it has.
    for (size_t i = 0; i < sprites.size() && i < _colorDependentImages->size(); ++i)
        (*_colorDependentImages)[i]->SetSprite(sprites[i]);

    const int look = LookNumberOf(StartData().LevelType);
    // A hard level has look 2, which gives "_red" and so "text_title_red"; look 1 adds nothing to
    // the name.
    const std::string hue = std::array{"", "_red", "_purple"}[size_t(look - 1)];
    _ribbon->SetSprite(FindSprite(Format("ribbon_window_0{0}", look)));
    _header->SetMaterial(Material::Load("text_title" + hue));
    for (const auto& garland : *_garlands) garland->SetSprite(FindSprite(Format("garland_0{0}", look)));
    for (const auto& caption : *_captions) caption->SetMaterial(Material::Load("text_plain" + hue));
}

void StartGameWindowViewBase::SetBoosters() {
    BoosterData& owned = UserData->boostersData;
    for (int index = 0; const auto& item : *_boosterItems) {
        // Throws if the window has more items than the data has packages.
        const StartLevelPackageData& package = StartData().PackagesData.at(size_t(index));
        item->SetSpriteImage(FindSprite(package.ImageName));
        item->SetData({.Index = index,
                       .CountPackages = owned.GetCountPackages(index),
                       .IsSelected = index == StartData().SelectedPackageId,
                       .IsLocked = package.Locked,
                       .IsUnlockedOnThisLevel = package.UnlockedOnThisLevel,
                       .UnlockLevel = UnlockOf(item->PackageType()).Level,
                       .IsBought = index == StartData().BoughtPackageId,
                       .IsInfinite = owned.IsBoosterInfinite(index)});
        ++index;
    }
}

void StartGameWindowViewBase::OnWindowFocus(bool value) {
    BaseWindowView::OnWindowFocus(value);
    // The count is offered to each item at every change of focus, but an item takes it only when
    // focus is back after a purchase.
    for (const auto& item : *_boosterItems)
        item->OnWindowFocus(value, UserData->boostersData.GetCountPackages(item->PackageType()));
}

void StartGameWindowViewBase::StartLevel(int level, LevelType levelType, bool withAdvantage) {
    Log().Warn(Format("StartLevel level: {0}, levelType: {1}, NoLifes: {2}", level, EnumName(levelType),
                      Profile->NoLives()));
    // Tested before the flag is set, so the player can press start again once he has lives.
    if (Profile->NoLives()) {
        Log().Info("NoLifes");
        return OpenWindowCommand->Execute<AddLifesWindowModel>();
    }
    // The first call finds false and leaves true behind. A second press ends here, before boosters
    // are charged or a scene is loaded twice.
    if (std::exchange(_isStartedLevel, true)) return Log().Info("_isStartedLevel");

    HideClick_HandlerWithoutHud();
    UseBoosters();
    const BuildingType building = StartData().BuildingType;
    LevelStart start{.Level = level,
                     .Building = building,
                     .LevelType = levelType,
                     .AwardsModificator = AwardsModificators->Build(building),
                     .Boosters = GetAllSelectedPackagesData()};
    start.WithAdvantage = withAdvantage;
    // Must come before start is moved into the Match3Initer, since it reads the boosters from it.
    LogStart(start.Boosters);
    // Saved only now, so that the charged boosters and the raised session count are both in it,
    // and before the scene changes.
    UserData->SaveData(UserDataContainer::OnlyChanged);
    LoadSceneCommands->Get<LoadMatch3SceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        building, std::make_shared<Match3Initer>(std::move(start)));
}

bool StartGameWindowViewBase::IsTaken(int index) const {
    // An infinite booster goes along whatever its item shows. IsEnabled also counts an item whose
    // selection is still pending.
    return (*_boosterItems)[size_t(index)]->IsEnabled() || UserData->boostersData.IsBoosterInfinite(index);
}

void StartGameWindowViewBase::UseBoosters() {
    BoosterData& owned = UserData->boostersData;
    for (int index = 0; index < int(_boosterItems->size()); ++index) {
        if (!IsTaken(index)) continue;
        // For an infinite booster the second half isn't evaluated, so nothing is taken from the
        // stock.
        if (owned.IsBoosterInfinite(index) || owned.TryUsePackage(index, 1))
            LevelsLogger->AddBoostersLevelCurrencyAmount(PackageType(index));
        else
            Log().Error(Format("Cant use booster Package : {0}", index));
    }
}

StartGameWindowViewBase::Placements StartGameWindowViewBase::GetAllSelectedPackagesData() const {
    Placements placements;
    for (int index = 0; index < int(_boosterItems->size()); ++index) {
        if (!IsTaken(index)) continue;
        // On the level that brings it, its chips stand where the board was drawn for them.
        UnlockedBoostersPosition unlock = UnlockOf(PackageType(index));
        // Without indexes the chips below keep their default Index.
        if (unlock.Level != StartData().Level || StartData().BuildingType == BuildingType::Kitchen)
            unlock.Indexes.clear();
        // Makes the entry even when the package has no content, and LogStart reports a booster by
        // that entry alone.
        auto& chips = placements[PackageType(index)];
        for (const BoosterPackageData& content : StartData().PackagesData[size_t(index)].Content)
            for (int made = 0; made < content.Count; ++made) {
                BoosterPackageIndexData chip{content.Type};
                // The count runs on across the package's contents. With indexes 12 and 40 and
                // three chips, the first gets 12, the second 40, and the third keeps its default.
                if (chips.size() < unlock.Indexes.size()) chip.Index = unlock.Indexes[chips.size()];
                chips.push_back(chip);
            }
    }
    return placements;
}

void StartGameWindowViewBase::LogStart(const Placements& boosters) {
    ++LevelsLogger->ReplayCount;
    AnalyticsData& counters = UserData->analyticsData;
    counters.SetSessionGamesCount(counters.SessionGamesCount() + 1);
    LevelsLogger->ResetValues();

    // Held in seconds and logged in whole minutes: 150 becomes 2.
    const int sinceLastWin =
        ServerTime::ToUnixTimeSeconds() - Profile->GetProperty(GamePropertyNames::TimeForPrev);
    Analytics->LogStartLevelEvent(Profile->GetProperty(GamePropertyNames::LastLevelAttempt),
                                  boosters.contains(PackageType::TwoBombs),
                                  boosters.contains(PackageType::Rainbow),
                                  boosters.contains(PackageType::RainbowAndDynamite), sinceLastWin / 60);
    Analytics->LobbyClose("session_start");
}

} // namespace Tallow
