/*
 * Brings the game to many awkward moments, such as an opening window, a board at work, a lesson, a
 * town event or a first tap, and disturbs it there to see that nothing complains. Tables and small
 * generators supply the moments; Sweep picks a share of them and calls a function from the test to
 * reach the one picked. What they share is the running game: a moment that is left hands it on,
 * while a quit or an error makes the next one start anew. So such a function must either ask
 * whether a game runs or end its own.
 */
#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "data/economy/CashVaultProvider.h"
#include "data/story/LevelEventsGetter.h"
#include "economy/bank/BankWindowData.h"
#include "economy/discount/FirstDiscountWindow.h"
#include "economy/offers/Offers.h"
#include "events/AnnouncementEventModelViewData.h"
#include "events/group/GroupEventEvents.h"
#include "match3/session/bonuses/BuyBonusWindowModelData.h"
#include "match3/session/leaving/LeavingWindowsData.h"
#include "match3/session/offers/SituationalOfferHandlers.h"
#include "match3/session/start/StartWindowsData.h"
#include "platform/interface/Collider.h"
#include "tests/app/story/StoryTest.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Savings.h"
#include "tests/driver/Travel.h"
#include "toolkit/controls/CustomButton.h"
#include "toolkit/input/Clickable.h"
#include "town/account/SaveProgressWindow.h"
#include "town/account/prompt/ForceWindowModelData.h"
#include "town/achievements/AchievementDoneWindow.h"
#include "town/gifts/daily/DailyBonusWindow.h"
#include "town/gifts/letter/UpdateLetterWindow.h"
#include "town/gifts/rating/RateUsWindows.h"
#include "town/gifts/treasure/TreasureWindows.h"
#include "town/help/HelpWindowData.h"
#include "town/windows/buildings/BuildingWindowsData.h"
#include "town/windows/system/SystemWindowsData.h"
#include "town/workers/windows/WorkerWindowsData.h"
#include "ui/IMonetizationService.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/DiscardOfferData.h"
#include "ui/windows/HelperWindowsData.h"
#include "ui/windows/OpenWindowCommand.h"

#include <SDL_keycode.h>

namespace Tallow {
namespace {

/// Whatever goes on, the game may be quit or its scene be left, and a thing may be tapped once more: nothing
/// complains, and the player plays on. A test takes each `share`th moment; all with `TALLOWMERE_SWEEP=1`.
struct SweepTest : StoryTest {
    /// How a moment ends: the next one finds its scene, or no game.
    enum class Way { Leave, Quit };

    // All leaving is done before any quitting, and the two take different places: with a share of
    // 6 and 13 moments, 0, 6 and 12 are left, 3 and 9 quit. A list no longer than half the share
    // has nothing quit. The share must be at least 1, or the place would not advance.
    template <class Moment>
    void Sweep(size_t share, const std::vector<Moment>& moments,
               const std::function<void(const Moment&, Way)>& reach) {
        // Only the variable's presence counts, so even 0 turns it on. Both ways then start at
        // place 0, since 1 / 2 is 0.
        if (std::getenv("TALLOWMERE_SWEEP")) share = 1;
        for (const Way way : {Way::Leave, Way::Quit})
            for (size_t place = way == Way::Quit ? share / 2 : 0; place < moments.size(); place += share) {
                SCOPED_TRACE(Format("{0}, {1}", moments[place].Name, way == Way::Quit ? "quit" : "left"));
                Note(moments[place].Name);
                try {
                    reach(moments[place], way);
                    if (way == Way::Quit) Quit();
                } catch (const std::exception& error) {
                    ADD_FAILURE() << error.what();
                    // After an exception the state of the game is unknown, so it is ended; the
                    // failure is noted and the sweep goes on.
                    Quit();
                }
                // Read within the trace and after the quit, so that what breaks while the game
                // goes down bears this moment's name.
                for (const std::string& complaint : Complaints.Take()) ADD_FAILURE() << complaint;
            }
    }

    /// The quiet town, anew if a game runs.
    void ReachTown() {
        if (!IsRunning()) return OpenTown();
        Travel::Revisit(*this);
        AwaitTown();
    }
};

// The name is the model's type name, as OpenWindows gives it: the back key's test compares the
// two, so one written by hand must match exactly.
struct WindowMoment {
    std::string Name;
    std::function<void(IOpenWindowCommand&)> Open;
};
// Commas within braces split the macro's arguments, and __VA_ARGS__ joins them again, so
// {BonusType::Hammer, {}} arrives whole. The arguments stand inside the lambda and are thus worked
// out when the window opens, not when the table is built.
#define WINDOW_MOMENT(Model, ...)                                                                            \
    WindowMoment {                                                                                           \
        #Model, [](IOpenWindowCommand& open) { open.Execute<Model>(__VA_ARGS__); }                           \
    }

/// With its goods.
const WindowMoment Bank{"BankWindowModel", [](IOpenWindowCommand& open) {
                            Driver::The<IMonetizationService>().ShowBankWindow(open, "map");
                        }};

// Called from the tables' lambdas, so the data is asked for as a window opens; it must be loaded
// by then.
std::vector<StartLevelPackageData> Boosters() {
    return DataHolder::Instance().TryGetData<StartLevelPackagesData>()->data;
}

// The order decides which windows a share picks, and the back key's test expects its names in it.
// Bank is copied in and so must be defined above, for constants of one file are built from top to
// bottom.
const std::vector<WindowMoment> TownWindows{
    WINDOW_MOMENT(CashVaultIntroWindowModel),
    WINDOW_MOMENT(MessageBoxWindowModel, {}),
    WINDOW_MOMENT(NoConnectionWindowModel, ConnectionType()),
    WINDOW_MOMENT(SoonWindowModel),
    WINDOW_MOMENT(EnableNotificationWindowModel, {}),
    WINDOW_MOMENT(UpdateAppWindowModel, true),
    WINDOW_MOMENT(UpdateLetterWindowModel, {}),
    WINDOW_MOMENT(UserBannedWindowModel),
    WINDOW_MOMENT(RateUsWindowRewardModel, {}),
    WINDOW_MOMENT(RateUsEstimateWindowModel, {}),
    WINDOW_MOMENT(SettingsWindowModel),
    WINDOW_MOMENT(LocalizationWindowModel),
    WINDOW_MOMENT(UserNameWindowModel),
    WINDOW_MOMENT(TermOfUseWindowModel),
    WINDOW_MOMENT(HelpWindowModel, {}),
    WINDOW_MOMENT(ConfirmRemoveWindowDataModel),
    WINDOW_MOMENT(SyncWindowModel, {}),
    WINDOW_MOMENT(SaveProgressWindowModel, {}),
    WINDOW_MOMENT(ForceFbWindowModel, {.Price = 50}),
    WINDOW_MOMENT(ForceFbConfirmWindowModel),
    WINDOW_MOMENT(StartLevelWindowModel, {.Level = 20,
                                          .BuildingType = BuildingType::Livestock,
                                          .PackagesData = Boosters(),
                                          .Trigger = "manual"}),
    WINDOW_MOMENT(UnlockedBoosterWindowModel, {1}),
    WINDOW_MOMENT(HomeWindowModel, 7),
    WINDOW_MOMENT(UpgradeHouseWindowModel),
    WINDOW_MOMENT(NewBuildingWindowModel, {"Well", "new_building_description"}),
    WINDOW_MOMENT(NewDecorationWindowModel, {"gardenbed_decoration_1"}),
    WINDOW_MOMENT(UnlockAreaWindowModel,
                  {.BuildingType = BuildingType::Bridge, .BuildingTypes = {BuildingType::Fruitgarden}}),
    WINDOW_MOMENT(AchievementsDoneWindowModel, {1}),
    WINDOW_MOMENT(SupportWorkerWindowModel, {.WorkerInfo = {BuildingType::PoultryYard}}),
    WINDOW_MOMENT(BonusGeneratorWindowModel,
                  {.WorkerInfo = {BuildingType::PoultryYard, WorkerType::BonusGenerator}}),
    WINDOW_MOMENT(ActivateAmuletWindowModel, {.Type = BuildingType::PoultryYard}),
    WINDOW_MOMENT(DailyBonusWindowModel, {}),
    WINDOW_MOMENT(TreasureWindowModel, {}),
    WINDOW_MOMENT(TreasureReadyWindowModel),
    Bank,
    WINDOW_MOMENT(AddLifesWindowModel),
    WINDOW_MOMENT(NotEnoughMoneyWindowModel),
    WINDOW_MOMENT(FirstDiscountWindowModel, {}),
    WINDOW_MOMENT(StartBundleOfferWindowModel, {.OfferId = 1}),
    WINDOW_MOMENT(DiscardOfferWindowModel, {}),
    WINDOW_MOMENT(CumulativeOfferIntroWindowModel),
    WINDOW_MOMENT(CumulativeOfferInfoWindowModel),
    WINDOW_MOMENT(CashVaultInfoWindowModel),
    WINDOW_MOMENT(AnnouncementEventWindowModel, {AnnouncedEventType::Booster, 20, true}),
    WINDOW_MOMENT(BoosterEventIntroWindowModel),
    WINDOW_MOMENT(BoosterEventInfoWindowModel),
    WINDOW_MOMENT(BoosterEventRatingWindowModel, {}),
    WINDOW_MOMENT(WinnersEventIntroWindowModel),
    WINDOW_MOMENT(WinnersEventRatingWindowModel, {}),
    WINDOW_MOMENT(CookingEventIntroWindowModel),
    WINDOW_MOMENT(CookingEventInfoWindowModel),
};

/// In the level; those of its settings, its loss and its win are also met on their way, below.
const std::vector<WindowMoment> LevelWindows{
    WINDOW_MOMENT(BuyBonusWindowModel, {BonusType::Hammer, {}}),
    WINDOW_MOMENT(BuyBonusOfferWindowModel, {BonusType::Basket, {}}),
    WINDOW_MOMENT(BonusSelectWindowModel, {BonusType::Hammer, {}}),
    WINDOW_MOMENT(ExitWindowModel, {true}),
    WINDOW_MOMENT(M3FailedWindowModel),
    WINDOW_MOMENT(StartGameWindowModel, {.Level = LevelDeeds::PlainLevel,
                                         .BuildingType = BuildingType::Livestock,
                                         .PackagesData = Boosters()}),
    WINDOW_MOMENT(BuyBoosterWindowModel, {}),
    WINDOW_MOMENT(BoosterSelectWindowModel, {}),
    Bank,
    WINDOW_MOMENT(AddLifesWindowModel),
};
#undef WINDOW_MOMENT

struct WindowSweepTest : SweepTest {
    /// Each comes twice: it is cut short as it comes, and as it goes.
    void SweepWindows(size_t share, const std::vector<WindowMoment>& windows,
                      const std::function<void()>& reachScene) {
        constexpr double Glance = 0.15;
        const auto open = [&](const WindowMoment& window) {
            reachScene();
            window.Open(The<IOpenWindowCommand>());
            PlayFor(Glance);
        };
        Sweep<WindowMoment>(share, windows, [&](const WindowMoment& window, Way way) {
            open(window);
            // The first cut. Under Quit the game ends here and the next open starts another; under
            // Leave that same open leaves the scene while the window is still coming.
            if (way == Way::Quit) Quit();
            open(window);
            // The window gets time to stand before it is closed. The second cut, by Sweep or by
            // the next moment, falls 0.15 s into its going.
            PlayFor(1);
            The<ICloseWindowCommand>().Execute();
            PlayFor(Glance);
        });
    }
};

// Of the 51 windows, a share of 25 takes the places 0, 25 and 50 to be left, and 12 and 37 to be
// quit. The player is prepared once, and later games go on with him.
TEST_F(WindowSweepTest, AWindowThatComesOrGoes) {
    PreparePlayer(20, [](UserDataContainer& player) { Savings::FillBox(player, 290); });
    SweepWindows(25, TownWindows, [this] { ReachTown(); });
}

TEST_F(WindowSweepTest, TheBackKeyLeavesEachWindowThatWantsNoAnswer) {
    PreparePlayer(20, [](UserDataContainer& player) { Savings::FillBox(player, 290); });
    OpenTown();
    std::vector<std::string> staying;
    for (const WindowMoment& window : TownWindows) {
        Note(window.Name);
        window.Open(The<IOpenWindowCommand>());
        PlayFor(1.5);
        PressKey(SDLK_ESCAPE);
        PlayFor(2);
        // What the key left open is closed one by one, so that the next window finds none in its
        // way. Another window that came up is closed too, but not noted.
        for (; !OpenWindows().empty(); PlayFor(1)) {
            if (OpenWindows().back() == window.Name) staying.push_back(window.Name);
            The<ICloseWindowCommand>().Execute();
        }
    }
    // Exact and in the table's order, so a window that newly stays, or no longer does, fails here.
    EXPECT_THAT(staying, testing::ElementsAre("RateUsWindowRewardModel", "SyncWindowModel"));
}

TEST_F(WindowSweepTest, AWindowOverTheBoard) {
    UseLevel(LevelDeeds::LongLevel, LevelDeeds::PlainLevel);
    PreparePlayer(LevelDeeds::PlainLevel);
    SweepWindows(6, LevelWindows, [this] {
        // Entering again from a running game is what leaves the window before. After a quit, and
        // at first, there is no game to enter from.
        if (IsRunning())
            LevelDeeds::Enter(*this, LevelStart::Of(LevelDeeds::PlainLevel));
        else
            Start(LevelDeeds::PlainLevel);
        AwaitBoard();
    });
}

// The map is only pointed to, so its text must outlive the table. Reach is called in a level that
// has just started on it.
struct BoardMoment {
    std::string Name;
    const char* Map;
    std::function<void(Driver&)> Reach;
};

// The step is captured by value, since the function is kept in the table and called long after
// this one has returned. The win itself is the same; the step awaited decides how far it plays
// before the cut.
BoardMoment WinStep(const std::string& step) {
    return {"win, " + step, QuickWin::Map, [step](Driver& player) {
                player.WinLevel();
                player.AwaitStep(step, 60);
            }};
}

// An ordinary run with a share of 6 leaves a move, a loss and the award screen, and quits a
// striking bonus and the end screen. An entry added in the middle shifts these picks.
const std::vector<BoardMoment> BoardMoments{
    {"a move", LevelDeeds::LongLevel,
     [](Driver& player) { player.Play(*QuillEngine::AutoPlayer(player.Board()).Choose()); }},
    {"a hint", LevelDeeds::LongLevel, [](Driver& player) { player.PlayFor(7); }},
    {"a bonus in hand", LevelDeeds::LongLevel, [](Driver& player) { player.ChooseBonus(BonusType::Hammer); }},
    {"a bonus that strikes", LevelDeeds::LongLevel,
     [](Driver& player) { player.TapAt(player.PointOfCell(player.ChooseBonus(BonusType::Hammer).front())); }},
    {"the settings", LevelDeeds::LongLevel, [](Driver& player) { player.Tap("SettingsPanel/Gear"); }},
    {"the exit", LevelDeeds::LongLevel, [](Driver& player) { LevelDeeds::TapExit(player); }},
    {"a loss", LevelDeeds::LongLevel, [](Driver& player) { player.LoseLevel(); }},
    {"a loss that is taken", LevelDeeds::LongLevel,
     [](Driver& player) {
         player.LoseLevel();
         player.Tap("PurchaseMovesWindow/Leave");
     }},
    {"its beginning", LevelDeeds::LongLevel,
     [](Driver& player) {
         // The level already runs, so it is loaded from within itself. The second of play comes
         // first because the old scene has the same type and could satisfy the wait at once.
         Travel::ToLevel(LevelDeeds::PlainLevel);
         player.PlayFor(1);
         player.AwaitScene(SceneType::Match3);
     }},
    WinStep("EndScreen"),
    WinStep("FinalBlast"),
    WinStep("CashVault"),
    WinStep("AwardScreen"),
};

TEST_F(SweepTest, ABoardAtWork) {
    PreparePlayer(LevelDeeds::PlainLevel);
    Sweep<BoardMoment>(6, BoardMoments, [&](const BoardMoment& moment, Way way) {
        UseLevel(moment.Map, LevelDeeds::PlainLevel);
        Start(LevelDeeds::PlainLevel);
        SetBonusStock(BonusType::Hammer, 3);
        moment.Reach(*this);
        PlayFor(0.3);
        // Sweep quits in the midst of the moment. The other way waits until the town is there and
        // then quits, so that the next Start has no game in its way.
        if (way == Way::Quit) return;
        Travel::ToTown();
        AwaitScene(SceneType::Map);
        Quit();
    });
}

/// So many steps of a level's lesson have been followed.
struct LessonMoment {
    std::string Name;
    int Level;
    size_t Steps;
};

TEST_F(SweepTest, ALesson) {
    TakesLessons = true;
    std::vector<LessonMoment> moments;
    const auto lessons = DataHolder::Instance().TryGetData<TutorialsData>();
    // Each count of steps from none to all is a moment: a lesson of three steps gives four, after
    // 0, 1, 2 and 3. TriggerId serves as the level.
    for (const TutorialData& lesson : lessons->Tutorials)
        if (lesson.TriggerType == TriggerType::StartLevel && lesson.LevelScope == 0)
            for (size_t steps = 0; steps <= lesson.Steps.size(); ++steps) {
                moments.push_back({Format("level {0} after {1} steps", lesson.TriggerId, int(steps)),
                                   lesson.TriggerId, steps});
                // This index is the next step to be done. Its waiting is still a moment, but none
                // is taken past it: if the second of four steps waits, there are moments after 0
                // and 1 steps only. The size is asked first because a finished lesson has no next
                // step.
                if (steps < lesson.Steps.size() && lesson.Steps[steps].IsWaitingFillRainbow)
                    break; // for long
            }
    // The moments hold copies, so the run in which the lessons were read can end before the first
    // of them starts its own.
    GameRun::End();
    Sweep<LessonMoment>(40, moments, [&](const LessonMoment& moment, Way way) {
        // Done anew for each moment, as the levels differ; with the finished lessons cleared, none
        // counts as done and the lesson comes.
        PreparePlayer(moment.Level, [](UserDataContainer& player) { player.finishedTutorialIds.clear(); });
        Start(moment.Level);
        for (size_t step = 0; step < moment.Steps; ++step) FollowLessonStep();
        PlayFor(0.3);
        if (way == Way::Quit) return;
        Travel::ToTown();
        AwaitScene(SceneType::Map);
        Quit();
    });
}

/// A kind of level event, and a level that has one; 0 for what is put into the queue of any visit, with that
/// data.
struct EventMoment {
    std::string Name;
    LevelEventType Type;
    int Level = 0;
    std::string Data{};
};

// Reach names the wanted event and loads a town, while the listener holds back the others and
// reports when it begins. They meet in _wanted and _hasBegun.
struct LevelEventSweepTest : SweepTest {
    static std::vector<EventMoment> AllKinds() {
        using enum LevelEventType;
        std::vector<EventMoment> kinds;
        std::set<LevelEventType> known{None, DecorationTutorial2}; // that needs what its own level builds
        const auto add = [&](LevelEventType type, int level) {
            if (known.insert(type).second) kinds.push_back({EnumName(type), type, level});
        };
        for (int level = 3; level <= LevelEventDatasContainer::LastLevel(); ++level)
            for (const LevelEventData& event : LevelEventDatasContainer::GetEventData(level))
                add(event.Type, level);
        const auto idOf = [](BuildingType building, WorkerType type) {
            return std::to_string(WorkerInfo{building, type}.GetId());
        };
        // These are not checked against the known ones, so a type that a level brings may come
        // again here, from the queue.
        for (const auto& [type, data] : std::initializer_list<std::pair<LevelEventType, std::string>>{
                 {ShowNameWindow, ""},
                 {ActivateDailyBonus, ""},
                 {ShowDailyBonusWindow, ""},
                 {ActivateStartBundle, "1"},
                 {ShowOfferWindow, "1"},
                 {ActivateDateTimeOffer, "1"},
                 {AchievementDone, "1"},
                 {TreasureLevelEvent, ""},
                 {ShowTreasureWindowEvent, ""},
                 {TreasureGetRewardEvent, ""},
                 {RateUsLevelEvent, ""},
                 {ShowUpdateLetterWindowEvent, ""},
                 {CashVaultIntroEvent, ""},
                 {CashVaultIcon, ""},
                 {CumulativeOfferIcon, ""},
                 {CumulativeOfferIntroEvent, ""},
                 {PaymentDiscountEvent, ""},
                 {AddLivesAfterGame, ""},
                 {OffersIcons, ""},
                 {UnlockedBooster, "1"},
                 {StartBoosterEvent, ""},
                 {StartWinnersEvent, ""},
                 {StartCookingEvent, ""},
                 {AnnouncementEvent, "Booster/20"},
                 {ForceSocialEvent, ""},
                 {ForceSocialGetRewardEvent, ""},
                 {NotificationHandler, ""},
                 {DecorationTutorial2, ""},
                 {PostUnlockedAmulet, "Gardenbed"},
                 {PostUnlockedSupportWorker, idOf(BuildingType::PoultryYard, WorkerType::Support)},
                 {PostUnlockedBonusGenerator, idOf(BuildingType::PoultryYard, WorkerType::BonusGenerator)},
             })
            kinds.push_back({EnumName(type), type, 0, data});
        return kinds;
    }

    /// The visit of a town in which nothing but that event shows; ends once it has begun.
    void Reach(const EventMoment& event) {
        // Level 0 marks an event for the queue and is no level to visit, so those events use 16.
        constexpr int AnyLevel = 16;
        const int level = event.Level ? event.Level : AnyLevel;
        // Set before the town loads, as the listener reads them while its events come. An old true
        // would end the last wait at once.
        _wanted = event;
        _hasBegun = false;
        if (IsRunning()) {
            const Handle<Scene> before = &Scenes::Active();
            Player().playerData.SetProperty(GamePropertyNames::Level, level);
            Player().playerData.SetProperty(GamePropertyNames::LastPlayerOpenedLevel, 0); // he is new there
            LoadMapSceneWithBannerCommand().ExecuteAsyncWithData(
                BuildingType::None, The<ISceneIniters>().MapAfterGame(level - 1, true));
            // The handle turns false once the old scene is gone, so the wait that follows is about
            // the new town.
            Await("the town to be left", [&] { return !before; });
        } else {
            StoryTest::Reach(level);
            // Begun before the town is entered, so that no event of the visit slips by. The
            // subscription serves later visits of the same game; after a quit this branch makes a
            // new one.
            _listening = Listen();
            EnterTown();
        }
        Await("the event", [&] { return _hasBegun; });
    }

private:
    Task<> Listen() {
        co_await Until([] { return Scenes::Active().Name() == "Map"; }); // the bus is cleared before
        _events = EventsBus::Listen<LevelEventExecutingEvent>([this](const LevelEventExecutingEvent& event) {
            using enum LevelEventType;
            const LevelEventType type = event.Data.Type;
            // A queued event is put in as the level opens; one with a level of its own is brought
            // by that level.
            if (type == OnLevelOpened && _wanted.Level == 0)
                EventsBus::Publish(InsertIntoQueueEvent{0,
                                                        {.Type = _wanted.Type,
                                                         .Data = _wanted.Data,
                                                         .SortingLayer = SortableQueueLayers::Empty}});
            _hasBegun |= type == _wanted.Type;
            // The throw cancels an event that is not wanted, so that it cannot hold up or cover
            // the one awaited.
            if (type != _wanted.Type && type != OnLevelOpened && type != LevelDetails) throw CancelledError();
        });
    }

    EventMoment _wanted{};
    bool _hasBegun = false;
    Task<> _listening;
    Subscription _events;
};

TEST_F(LevelEventSweepTest, ALevelEvent) {
    OpenTown(16); // the files are read
    const std::vector<EventMoment> kinds = AllKinds();
    Quit();
    // The way is not asked for: under Leave the next Reach loads a town over the event, under Quit
    // Sweep ends the game 0.7 s into it.
    Sweep<EventMoment>(20, kinds, [&](const EventMoment& event, Way) {
        Reach(event);
        PlayFor(0.7);
    });
}

struct TapMoment {
    std::string Name;
    glm::vec2 Place; // of the world, or of the screen
    bool IsInWorld;
    double Pause;
};

struct TapSweepTest : SweepTest {
    /// Each thing that answers the finger, with the seconds until it is tapped again.
    static std::vector<TapMoment> AllTaps() {
        // Must run while the scene is open, as it searches what is there now. The result holds
        // names and points, which stay usable when the scene is gone.
        std::vector<TapMoment> taps;
        const auto add = [&](const SceneObject& thing, glm::vec2 place, bool isInWorld) {
            // Six moments for each thing. As 97 is 16 times 6 and one more, an ordinary run meets
            // the pauses in turn: place 0 waits 0.1 s, place 97 0.3 s and place 194 0.7 s.
            for (double pause : {0.1, 0.3, 0.7, 1.2, 1.8, 2.5})
                taps.push_back({Format("{0} after {1} s", thing.Path(), pause), place, isInWorld, pause});
        };
        for (CustomButton* button : Scenes::FindComponents<CustomButton>())
            if (const Sight::Reach reach = Sight::ReachOf(button->Object()); reach.Obstacle.empty())
                add(button->Object(), reach.Point, false);
        // These keep their place in the world; the test turns it into a point of the screen once
        // it has looked there.
        for (Collider* collider : Scenes::FindComponents<Collider>())
            if (collider->Object().Get<IClickable>())
                add(collider->Object(), Sight::WorldAreaOf(collider->Object()).Center(), true);
        return taps;
    }
};

TEST_F(TapSweepTest, AThingThatIsTappedAgain) {
    PreparePlayer(60, [](UserDataContainer& player) {
        player.playerData.SetPlayerName("Robin");
        Savings::FillBox(player, 290);
        Savings::FillBook(player, 3);
    });
    OpenTown();
    Sweep<TapMoment>(97, AllTaps(), [&](const TapMoment& tap, Way way) {
        if (way == Way::Quit) return;
        if (!IsRunning()) OpenTown();
        The<CashVaultProvider>().AddCoins(10);
        if (tap.IsInWorld) LookAt(tap.Place);
        // Worked out once, so the second tap hits the same spot of the screen, whatever has moved
        // or opened there since.
        const glm::vec2 point = tap.IsInWorld ? PointOfPlace(tap.Place) : tap.Place;
        TapAt(point);
        PlayFor(tap.Pause);
        TapAt(point);
        PlayFor(2);
        The<ICloseWindowCommand>().Execute(true);
        // A game that is not calm again within 5 s is given up without a failure, and the next tap
        // opens the town anew.
        if (!PlayUntil([&] { return IsTownFree() && OpenWindows().empty(); }, 5)) Quit();
    });
}

} // namespace
} // namespace Tallow
