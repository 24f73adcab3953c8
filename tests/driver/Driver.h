#pragma once
#include "data/BuildingType.h"
#include "engine/rules/ValidMoves.h"
#include "framework/container/DIContainerShell.h"
#include "platform/graphics/textures/Picture.h"
#include "tests/driver/Complaints.h"
#include "tests/driver/Device.h"
#include "tests/driver/Sight.h"
#include "ui/windows/WindowCatalogue.h"

#include <chrono>
#include <deque>

namespace Tallow {

enum class PackageType;
class GameController;
class MapCharacter;
class ScriptedStore;
class TestSandbox;
class UserDataContainer;
struct TutorialStep;

/// What the driver could not do. It tells why, what came before, and how the game stands.
struct DriverError : Exception {
    using Exception::Exception;
};

/// An object by its name or path, as `Sight::Named` takes it, or the object itself.
struct Thing {
    Thing(const char* path) : Path(path) {}
    Thing(std::string path) : Path(std::move(path)) {}
    Thing(SceneObject& object) : Path(object.Path()), Object(&object) {}
    Thing(Component& component) : Thing(component.Object()) {}

    std::string Path;
    std::optional<Handle<SceneObject>> Object;
};

/// The player of the whole real game, with a device and a data folder of his own, on the stepped clock. What
/// he can't do ends the script with a `DriverError`. docs/driver.md tells how to write one.
class Driver {
public:
    explicit Driver(Tallow::Device device = {});
    virtual ~Driver();

    Tallow::Device Device;
    Tallow::Complaints Complaints;

    // The game's life: Driver.cpp
    /// Takes the developer's way into the player's level, with no server; wait for what should follow.
    void Start();
    /// Puts the player at a level, starts straight into it, and waits until he may move.
    void Start(int level);
    /// Offers the recorded game of a file in the developer's panel.
    void OfferReplay(const std::filesystem::path& file);
    /// As when the window is closed. Does nothing unless the game runs.
    void Quit();
    /// As when the battery dies: what is not on the disk is lost, and nobody hears of the end.
    void Kill();
    /// Quits if need be, and starts on the same data folder.
    void Restart();
    bool IsRunning() const { return _isRunning; }
    /// Quits, and changes to the data folder of that name, which is empty at first. It begins with "first".
    void UseDataFolder(const std::string& name);
    /// Quits, and saves a player who has given his consent and is about to play that level.
    void PreparePlayer(int level, const std::function<void(UserDataContainer&)>& change = {});
    /// A file that goes before the game's own asset of that name.
    void UseAsset(const std::filesystem::path& name, std::string_view content);

    /// One that is made anew at each request lasts until the game ends.
    template <class T>
    static T& The() {
        const Reference<T> service = DIContainerShell::Container().Resolve<T>();
        if (service.Any().Object.use_count() == 1) _madeForScripts.push_back(service.Any().Object);
        return *service;
    }
    static UserDataContainer& Player();
    static int Gold();

    // The world around the game: Driver.cpp
    /// Real and calendar time pass in a blink, whether the game runs or not: `Pass(std::chrono::days(2))`.
    void Pass(std::chrono::seconds time);
    /// The device's clock is so far ahead of UTC. It begins at 0.
    void SetTimeZone(std::chrono::minutes offset);
    void LoseFocus();
    void GainFocus();
    /// Its `Script` says how purchases are answered in this run.
    static ScriptedStore& Store();
    /// There is no game server until this is first asked for; from the next start on it is this one.
    TestSandbox& Sandbox();
    /// For scripts in which calls to the server fail: from now on those who make them may complain.
    void AllowServerErrors();
    /// The next step of that name throws in place of its work: a queue's by its class, a flow's by its name.
    /// The error is expected.
    void BreakStep(const std::string& name);
    /// What the game has opened in the browser, the oldest first.
    const std::vector<std::string>& OpenedAddresses() const { return _addresses; }

    // Time and waits: DriverWaits.cpp
    void PlayFrame();
    /// Plays a frame and gives what it shows.
    Picture Look();
    void PlayFor(double seconds);
    /// Frame by frame, one at least; tells whether it came true in that many seconds.
    bool PlayUntil(const std::function<bool()>& condition, double seconds);
    /// The same, but it must come true: `Await("the gold", [&] { return Gold() == 600; })`.
    void Await(const std::string& what, const std::function<bool()>& condition, double seconds = Patience);
    void AwaitScene(SceneType scene, double seconds = Patience);
    SceneObject& AwaitShown(const Thing& thing, double seconds = Patience);
    void AwaitGone(const Thing& thing, double seconds = Patience);
    /// Until a queue or flow runs the step of that name.
    void AwaitStep(const std::string& name, double seconds = Patience);
    /// How the game stands, a line for each matter.
    std::string Describe();
    /// Ends the script.
    [[noreturn]] void Fail(const std::string& why);

    // The eye: DriverFinger.cpp
    /// The one object that is meant: of several with that name, the one that is shown, or can be touched.
    SceneObject& Find(const Thing& thing);
    bool Sees(const Thing& thing);
    /// Whether a text that is shown holds these words.
    bool Reads(std::string_view words) { return !Sight::Reading(words).empty(); }
    /// Of the first text on it or below.
    std::string TextOf(const Thing& thing);
    glm::vec2 PointOf(const Thing& thing);

    // The finger: DriverFinger.cpp. It waits a moment for a thing that is hidden, covered or locked.
    /// Seconds that he takes from seeing a thing to touching it.
    double Reaction = 0;
    void Tap(const Thing& thing);
    /// The thing that reads exactly so.
    void TapText(const std::string& text);
    /// The first of them that can be touched without a wait; tells whether there is one.
    bool TapAny(const std::vector<SceneObject*>& things);
    bool TapAny(const Thing& thing) { return TapAny(Candidates(thing)); }
    /// Whatever is there.
    void TapAt(glm::vec2 point);
    void Hold(const Thing& thing, double seconds);
    /// By so many pixels, right and up.
    void Drag(const Thing& thing, glm::vec2 by, double seconds = 0.3);
    void DragAt(glm::vec2 from, glm::vec2 to, double seconds = 0.3);
    /// Two fingers around a point end so many times as far apart as they began.
    void Pinch(glm::vec2 center, float factor, double seconds = 0.3);
    /// Puts the finger down and leaves it there, until it is lifted or the system takes the touch away.
    void Press(const Thing& thing);
    void Lift();
    void CancelTouch();
    /// Taps the field and types at the end of its text.
    void Type(const Thing& field, std::string_view text);
    /// A key by its SDL code: `PressKey(SDLK_ESCAPE)`.
    void PressKey(int key);
    /// Waits for the native dialog and taps the button with that label.
    void Answer(const std::string& label);
    /// Does what a pointing hand shows, whose object has its origin at the fingertip: where it stays, a tap;
    /// where it travels, a drag along its way.
    void Follow(const Thing& hand);

    // Windows: DriverWindows.cpp
    /// The names of their models, from the bottom to the top.
    static std::vector<std::string> OpenWindows();
    /// Until that window lies on top and has come in; gives the object of its view.
    template <class Model>
    SceneObject& AwaitWindow(double seconds = Patience) {
        return AwaitWindow(WindowOf<Model>::Name, seconds);
    }
    SceneObject& AwaitWindow(std::string_view name, double seconds = Patience);
    /// Until the last one has finished closing.
    void AwaitNoWindow(double seconds = Patience);
    /// Taps the close button of the top one.
    void CloseWindow();

    // The player's way in, the only one with a server: DriverWelcome.cpp
    /// Starts the game as a player does. The welcome screen is there, and may be asking for consent.
    void Boot();
    /// Until the start-up has ended, at the Play button or at a window. If he is asked, he gives his consent
    /// and allows the download.
    void AwaitWelcome(double seconds = Patience);
    /// From the boot, or from the welcome screen, until the town is seen; a new player sits through the film.
    void BootIntoTown();

    // The board: DriverBoard.cpp
    /// A map in the form of `assets/levels` stands in for the level of that number.
    void UseLevel(const std::string& map, int level = 1);
    /// The small level of assets/levels/mechanics that shows one mechanic.
    static std::string MapOf(const std::string& mechanic);
    /// Starts the game straight into such a map.
    void StartOn(const std::string& map);
    GameController& Session();
    const QuillEngine::Services& Board();
    /// A level is there and takes a move.
    bool IsPlayable();
    void AwaitBoard(double seconds = Patience);
    glm::vec2 PointOfCell(QuillEngine::Index2D index);
    /// Swipes, or taps a special chip twice; it doesn't wait for what follows.
    void Play(QuillEngine::ValidMove move);
    /// Makes the best move, and waits until the next may be made or the level is decided.
    void PlayMove();
    /// Plays well until the board is won. Moves that run short are granted, so that luck decides no script.
    void WinLevel();
    /// Throws all moves away but the last, and plays that badly.
    void LoseLevel();
    /// Each view shows the engine's chip at its place.
    void CompareBoards();

    // A win: DriverWin.cpp
    /// From a board that is won to the town: skips the blast, declines a worker, takes coins and present. The
    /// town's story may still be to come.
    void TapThroughWin();
    /// Where nothing lies but a screen that a tap anywhere moves on.
    void TapTheSky();

    // Bonuses: DriverBonuses.cpp
    /// The path of its button.
    static std::string ButtonOf(QuillEngine::BonusType bonus);
    void SetBonusStock(QuillEngine::BonusType bonus, int count);
    /// Taps its button, and gives the cells that light up.
    std::vector<QuillEngine::Index2D> ChooseBonus(QuillEngine::BonusType bonus);

    // Lessons on the board: DriverLessons.cpp
    /// Else a prepared player has seen them all, and so has one who starts straight into a level.
    bool TakesLessons = false;
    /// Until a step waits for the player, and its cells answer.
    const TutorialStep& AwaitLessonStep();
    /// Takes the bonus that a step asks for, and gives the cell that it is meant to strike.
    QuillEngine::Index2D TakeLessonBonus(const TutorialStep& step);
    /// Does what that step asks for.
    void FollowLessonStep();
    /// Step by step, as long as a lesson holds the board. `PlayMove`, `WinLevel` and `LoseLevel` do so first.
    void FollowLesson();

    // The town: DriverTown.cpp
    /// Starts the game straight into the town of the saved player, and waits until it is free. The level
    /// events show nothing until the game is quit.
    void OpenTown();
    /// The same as at a second visit of that level.
    void OpenTown(int level);
    /// The town is there, its level events are done, and it answers the finger.
    bool IsTownFree();
    void AwaitTown(double seconds = Patience);
    /// Until she is seen; at a visit's start she has then brought the camera to her work.
    MapCharacter& AwaitHazel(double seconds = Patience);
    /// Puts the camera there at once, as far as the border lets it.
    void LookAt(glm::vec2 place, float zoom = 450);
    void LookAt(BuildingType building, float zoom = 450);
    glm::vec2 PointOfPlace(glm::vec2 place);
    /// Looks at it, and taps it.
    void TapBuilding(BuildingType building);

    // The story: DriverStory.cpp
    /// Starts the game straight into the town of the saved player, whose level events then run.
    void EnterTown();
    /// As `./play --town N` does.
    void EnterTownAsGuest(int level);
    /// Reads, closes and taps whatever the level events show, until the town is free or left; or until that.
    void PlayThroughTown(const std::function<bool()>& until = {}, double seconds = 120);
    /// The same until that window lies on top and has come in; not one that only shows what is being built.
    template <class Model>
    SceneObject& PlayUpTo() {
        return PlayUpTo(WindowOf<Model>::Name);
    }
    SceneObject& PlayUpTo(std::string_view window);
    /// Through all of it, and through what comes once the town is free.
    void ComeToRest();

    // Into a level: DriverLevelStart.cpp
    /// Taps the town's play button; gives the object of the window.
    SceneObject& OpenStartWindow();
    /// From the free town or its open start window onto the board: he follows the window's lessons, takes
    /// those boosters too, and waits until he may move.
    void StartLevelFromTown(const std::vector<PackageType>& boosters = {});

    /// Seconds that a wait lasts unless it says otherwise.
    static constexpr double Patience = 30;

protected:
    /// Into the diary, whose last lines a failure tells.
    void Note(std::string deed);
    /// The level events show nothing until the game is quit.
    void HushStory();

private:
    void Launch(const std::function<void()>& start);
    void EndRun();
    std::vector<SceneObject*> Candidates(const Thing& thing);
    /// Waits until exactly one of them can be touched, and tells where.
    glm::vec2 Aim(const std::string& what, const std::function<std::vector<SceneObject*>()>& candidates);
    glm::vec2 Aim(const Thing& thing);
    void TouchAt(glm::vec2 point, double seconds);
    /// Each finger goes its straight way.
    void Stroke(const std::vector<std::pair<glm::vec2, glm::vec2>>& ways, double seconds);
    void PlayAndSettle(QuillEngine::ValidMove move);
    bool IsDecided();
    void SkipLessons(UserDataContainer& player);
    /// What is scripted for a level doesn't fit the map that stands in for it.
    void DropScripts();

    static inline std::vector<std::shared_ptr<void>> _madeForScripts;

    std::filesystem::path _dataFolderBefore, _home;
    std::vector<std::filesystem::path> _assetsBefore;
    std::filesystem::path _frames; // where a film of all goes, if anywhere
    bool _isRunning = false;
    std::deque<std::string> _diary;
    std::vector<std::string> _addresses, _stepsToBreak;
    std::vector<Subscription> _listening;
    Subscription _hush;
    std::unique_ptr<TestSandbox> _sandbox;
};

} // namespace Tallow
