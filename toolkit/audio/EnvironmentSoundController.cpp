/*
 * Decides whether a requested effect may sound now, and plays it if so. A request is looked up by
 * key in a table of controllers; one that is granted runs as a task in which a Counted object
 * keeps the books until the sound is over. A key not in the table plays at once and gets a
 * controller for later requests. All this rests on one shared State, whose table is refilled when
 * a new scene starts to load; Init must supply the executer before the first request.
 */
#include "toolkit/audio/EnvironmentSoundController.h"

#include "framework/events/EventsBus.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/Clock.h"
#include "platform/core/Waits.h"

namespace Tallow::EnvironmentSoundController {
namespace {

/// Decides whether a clip may play now.
class IAudioClipsController {
public:
    virtual ~IAudioClipsController() = default;
    virtual bool TryAudioRequest() = 0;
    // Called when a play that was given this controller ends, be it by finishing, failing or being
    // cancelled.
    virtual void OnAudioEnd() {}
};

class UnlimitedAudioClipsController : public IAudioClipsController {
public:
    bool TryAudioRequest() override { return true; }
};

// Lets one granted play sound at a time.
class CountedAudioClipsController : public IAudioClipsController {
public:
    bool TryAudioRequest() override {
        if (_isPlaying) return false;
        // Granting also takes the place, so a true answer must be followed by a play that calls
        // OnAudioEnd, or the clip stays mute until the table is reset.
        return _isPlaying = true;
    }
    void OnAudioEnd() override { _isPlaying = false; }

private:
    bool _isPlaying = false;
};

// Spaces the starts of a clip by 0.1 seconds, however long it sounds. After a grant at 10.00 a
// request at 10.05 is refused and one at 10.12 granted.
class DelayedAudioClipsController : public IAudioClipsController {
public:
    bool TryAudioRequest() override {
        if (Clock::RealTime() < _readyAt) return false;
        _readyAt = Clock::RealTime() + 0.1;
        return true;
    }

private:
    double _readyAt = 0;
};

constexpr int MaxPlayingCount = 20;
constexpr int MaxRainbowExplosions = 30;

struct State {
    Reference<IAudioCommandsExecuter> Executer;
    Subscription NewScene;
    // Shared ownership lets a sound outlive its entry. After a reset it reports its end to its old
    // controller and can't free a place in the new one.
    OrderedMap<std::string, std::shared_ptr<IAudioClipsController>> Controllers;
    // Not touched by a reset, because sounds still playing will each take their one off later.
    int PlayingCount = 0;
};

// Takes the state as an argument since Get calls it while its static is still being made; calling
// Get from here would re-enter that initialisation.
void ResetSubControllers(State& state) {
    using namespace AudioClipNames;
    state.Controllers.clear();
    for (const char* clip : {BoosterAppear, TabLocked, RainbowMoveToField, SelectBoosterItem,
                             IndexedFireworksPrefix, RainbowRay})
        state.Controllers[clip] = std::make_shared<DelayedAudioClipsController>();
    for (const char* clip : {MovesToBooster, CoinsTickSound})
        state.Controllers[clip] = std::make_shared<UnlimitedAudioClipsController>();
}

State& Get() {
    static State& state = []() -> State& {
        auto* made = new State; // sounds may end after everything else
        ResetSubControllers(*made);
        return *made;
    }();
    return state;
}

int GetMaxPlayingCount(const std::string& clipName) {
    return clipName == AudioClipNames::RainbowExplosion ? MaxRainbowExplosions : MaxPlayingCount;
}

/// Counts a sound as long as it plays, however it ends.
class Counted {
public:
    // A null controller is allowed, and then only the total is kept.
    explicit Counted(std::shared_ptr<IAudioClipsController> controller) : _controller(std::move(controller)) {
        ++Get().PlayingCount;
    }
    Counted(const Counted&) = delete;
    ~Counted() {
        --Get().PlayingCount;
        if (_controller) _controller->OnAudioEnd();
    }

private:
    std::shared_ptr<IAudioClipsController> _controller;
};

// Takes its arguments by value, as the task goes on after the caller's strings are gone.
Task<> Play(EffectGroup group, std::string clipName, std::shared_ptr<IAudioClipsController> controller) {
    // Stands before the check of the executer, so that a throw gives the place back too.
    Counted counted(std::move(controller));
    auto executer = Get().Executer;
    if (!executer) throw InvalidOperationError("No sound before Init: " + clipName);
    if (group == EffectGroup::FieldEffects)
        co_await executer->ExecuteAwaitable<PlayFieldEffectCommand>(clipName);
    else
        co_await executer->ExecuteAwaitable<PlayEffectCommand>(clipName);
}

/// Plays a clip if the table allows it for `key`: the clip itself or its family.
void PlayIfAllowed(EffectGroup group, const std::string& key, const std::string& clipName) {
    State& state = Get();
    if (state.PlayingCount == GetMaxPlayingCount(key)) return;
    if (auto* controller = state.Controllers.TryGet(key)) {
        // The controller that granted the request goes along, to be told of the end.
        if ((*controller)->TryAudioRequest()) AppScope().Run(Play(group, clipName, *controller));
    } else {
        // Take a clip not in the table, asked for three times in a row: the first plays uncounted,
        // the second takes the controller's one place, and the third is refused until the second
        // ends.
        state.Controllers[key] =
            std::make_shared<CountedAudioClipsController>(); // the first play isn't counted by it
        AppScope().Run(Play(group, clipName, nullptr));
    }
}

} // namespace

void Init(Reference<IAudioCommandsExecuter> commandsExecuter) {
    Get().Executer = std::move(commandsExecuter);
    // Acts on the event's first form, with `Loaded` false, so the table is fresh before the new
    // scene asks for sounds.
    Get().NewScene = EventsBus::Listen<LoadSceneEvent>([](const LoadSceneEvent& e) {
        if (!e.Loaded) OnDispose();
    });
}
void OnDispose() { ResetSubControllers(Get()); }

void Request(EffectGroup group, const std::string& clipName) { PlayIfAllowed(group, clipName, clipName); }

void IndexedRequest(EffectGroup group, const std::string& familyName, int index, int maxIndex) {
    // Index 7 with a `maxIndex` of 3 gives member 1. The 64 bits keep the lowest int modulo -1
    // from overflowing.
    int member = maxIndex == 0 ? index : int(std::int64_t(index) % maxIndex);
    // The family name is the key, so its members share one controller.
    PlayIfAllowed(group, familyName, familyName + std::to_string(member));
}

} // namespace Tallow::EnvironmentSoundController
