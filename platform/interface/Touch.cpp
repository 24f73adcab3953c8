/*
 * Turns mouse, touch and scripted input into a list of fingers, each with one phase a frame.
 * Events and scripted calls only append to a queue; at the input phase of each frame the queue is
 * applied to the fingers, and what doesn't fit into this frame goes back into it for the next.
 * Fingers lie in one of two lists, the game's or the withheld one. All state sits in one object,
 * which begins to listen when it is first asked for.
 */
#include "platform/interface/Touch.h"

#include "platform/core/FrameLoop.h"
#include "platform/graphics/Window.h"

#include <SDL_events.h>

namespace Tallow {
namespace {

/// Something that a finger does. A rest is a frame in which it does nothing.
struct Change {
    // A Rest alters no finger, but it uses up the frame for its number, so later changes of that
    // finger wait for the next one.
    enum Kind { Down, Move, Up, Cancel, Rest } What;
    int Id;
    glm::vec2 Position{};
    bool IsWheel = false;
};

/// All fingers, and what they will do in the coming frames.
class Hands {
public:
    Hands()
        : _input(Window::Input().Subscribe([this](const SDL_Event& event) { Read(event); })),
          _phase(FrameLoop::On(FramePhase::Input, [this] { BeginFrame(); })) {}

    static Finger* FindAmong(std::vector<Finger>& fingers, int id) {
        auto found = std::ranges::find(fingers, id, &Finger::Id);
        return found == fingers.end() ? nullptr : &*found;
    }

    /// Before anything else happens.
    void TakeAway(const std::vector<Finger>& fingers) {
        // Put in front of the queue, so a finger is canceled before any move or lift that already
        // waits. Those come up a frame later, find no finger and do nothing.
        for (const Finger& finger : fingers)
            if (finger.Phase < TouchPhase::Ended) Coming.insert(Coming.begin(), {Change::Cancel, finger.Id});
    }

    std::vector<Finger> Fingers, Withheld;
    std::vector<Change> Coming;
    glm::vec2 Pointer{};
    float Wheel = 0, ComingWheel = 0;
    bool IsMultiTouch = true, IsWithholding = false;

private:
    // Both lists are searched, so a finger stays in the list it was pressed in until it is lifted,
    // even if withholding is switched meanwhile.
    Finger* Find(int id) {
        Finger* finger = FindAmong(Fingers, id);
        return finger ? finger : FindAmong(Withheld, id);
    }

    void BeginFrame() {
        // Stores the new size and compares the old one with it, so this happens once for each
        // change of size.
        if (std::exchange(_screen, Window::Size()) != Window::Size()) { // another thing lies under them now
            TakeAway(Fingers);
            TakeAway(Withheld);
        }
        Wheel = std::exchange(ComingWheel, 0.f);
        // Turns made while withheld are dropped, not saved up for later.
        if (IsWithholding) Wheel = 0;
        for (auto* fingers : {&Fingers, &Withheld}) {
            // An ended finger stays for the one frame in which its end can be seen and goes at the
            // start of the next.
            std::erase_if(*fingers, [](const Finger& finger) { return finger.Phase >= TouchPhase::Ended; });
            for (Finger& finger : *fingers) {
                finger.Phase = TouchPhase::Stationary;
                finger.Delta = {};
            }
        }
        // A finger has one phase a frame: only moves are told together.
        std::set<int> done;
        // The queue is emptied before the loop, so what is put back below lands in the next
        // frame's queue and not in the one being walked.
        for (const Change& change : std::exchange(Coming, {})) {
            const Finger* finger = Find(change.Id);
            const bool isEnd = change.What == Change::Up || change.What == Change::Cancel;
            // Once one change of a finger waits, all its later ones wait too, which keeps their
            // order. Down, Move and Up that arrive together become Began, Moved and Ended in three
            // frames: Move waits behind Down, then Up waits because the finger has just moved.
            if (done.contains(change.Id) || (isEnd && finger && finger->Phase == TouchPhase::Moved)) {
                Coming.push_back(change);
                done.insert(change.Id);
            } else {
                Apply(change);
                if (change.What != Change::Move) done.insert(change.Id);
            }
        }
    }

    void Apply(const Change& change) {
        // Followed even with no finger down, so the pointer keeps up with a mouse whose button is
        // up.
        if (change.Id == 0 && (change.What == Change::Down || change.What == Change::Move))
            Pointer = change.Position;
        Finger* finger = Find(change.Id);
        auto& fingers = IsWithholding ? Withheld : Fingers;
        // A second Down of a finger that is already there does nothing. Without multi-touch a new
        // finger needs an empty list.
        if (change.What == Change::Down && !finger && (IsMultiTouch || fingers.empty()))
            fingers.push_back({change.Id, TouchPhase::Began, change.Position, {}, change.IsWheel});
        if (!finger) return;
        if (change.What == Change::Move) {
            // Several moves in a frame add up: from 10 to 14 to 20 gives a delta of 10.
            finger->Delta += change.Position - finger->Position;
            finger->Position = change.Position;
            finger->Phase = TouchPhase::Moved;
        } else if (change.What == Change::Up || change.What == Change::Cancel) {
            finger->Phase = change.What == Change::Up ? TouchPhase::Ended : TouchPhase::Canceled;
        }
    }

    void Read(const SDL_Event& event) {
        switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            // SDL also reports touches as mouse events; without this test a touch would count
            // twice.
            if (event.button.button != SDL_BUTTON_LEFT || event.button.which == SDL_TOUCH_MOUSEID) break;
            Coming.push_back({event.type == SDL_MOUSEBUTTONDOWN ? Change::Down : Change::Up, 0,
                              Window::ToScreen({event.button.x, event.button.y})});
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which != SDL_TOUCH_MOUSEID)
                Coming.push_back({Change::Move, 0, Window::ToScreen({event.motion.x, event.motion.y})});
            break;
        case SDL_MOUSEWHEEL: ComingWheel += event.wheel.preciseY; break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const int id = NumberOf(event.tfinger.fingerId);
            // SDL gives touch positions as shares of the window, 0 to 1; scaled by its size they
            // can go through the same conversion as the mouse's.
            const glm::vec2 position = Window::ToScreen(glm::vec2(event.tfinger.x, event.tfinger.y) *
                                                        glm::vec2(Window::OuterSize()));
            if (event.type != SDL_FINGERUP) {
                Coming.push_back({event.type == SDL_FINGERDOWN ? Change::Down : Change::Move, id, position});
            } else {
                Coming.push_back({Change::Up, id});
                // The number is free at once, perhaps while this Up still waits. A new finger that
                // gets it is kept apart by the queue, as its Down then comes a frame after the Up.
                _devices.erase(event.tfinger.fingerId);
            }
            break;
        }
        }
    }

    /// The smallest number that no other finger has.
    int NumberOf(std::int64_t device) {
        if (auto known = _devices.find(device); known != _devices.end()) return known->second;
        int number = 0;
        // With 0 and 2 taken, the next finger gets 1.
        while (std::any_of(_devices.begin(), _devices.end(),
                           [&](const auto& other) { return other.second == number; }))
            ++number;
        return _devices[device] = number;
    }

    glm::ivec2 _screen = Window::Size();
    std::map<std::int64_t, int> _devices;
    Subscription _input, _phase;
};

Hands& The() {
    static Hands& hands = *new Hands;
    return hands;
}

} // namespace

std::span<const Finger> Touch::Fingers() { return The().Fingers; }
const Finger* Touch::Find(int id) { return Hands::FindAmong(The().Fingers, id); }
glm::vec2 Touch::Pointer() { return The().Pointer; }
float Touch::Wheel() { return The().Wheel; }

void Touch::SetMultiTouch(bool isOn) {
    The().IsMultiTouch = isOn;
    // The finger that came first stays. Cancel only queues, so the list doesn't change under the
    // loop.
    if (!isOn)
        for (size_t i = 1; i < The().Fingers.size(); ++i) Cancel(The().Fingers[i].Id);
}

void Touch::SetWithheld(bool isOn) {
    if (!std::exchange(The().IsWithholding, isOn) && isOn) The().TakeAway(The().Fingers);
}

std::span<const Finger> Touch::Withheld() { return The().Withheld; }

void Touch::Press(glm::vec2 position, int finger) {
    The().Coming.push_back({Change::Down, finger, position});
}
void Touch::Move(glm::vec2 position, int finger) { The().Coming.push_back({Change::Move, finger, position}); }
void Touch::Release(int finger) { The().Coming.push_back({Change::Up, finger}); }
void Touch::Cancel(int finger) { The().Coming.push_back({Change::Cancel, finger}); }
void Touch::TurnWheel(float notches) { The().ComingWheel += notches; }

void Touch::Pinch(glm::vec2 position, float spread) {
    // The first finger comes alone, as on a screen; then both are there before they move.
    const glm::vec2 other = position + glm::vec2(300, 0);
    // With multi-touch on this takes four frames. In the first, finger 0 comes down while finger 1
    // rests; in the second finger 1 comes down; in the third it moves by the spread; in the fourth
    // both are lifted. The rests of finger 0 hold its Up back until then.
    for (const Change& change : std::initializer_list<Change>{{Change::Down, 0, position, true},
                                                              {Change::Rest, 0},
                                                              {Change::Rest, 0},
                                                              {Change::Up, 0},
                                                              {Change::Rest, 1},
                                                              {Change::Down, 1, other, true},
                                                              {Change::Move, 1, other + glm::vec2(spread, 0)},
                                                              {Change::Up, 1}})
        The().Coming.push_back(change);
}

void Touch::Reset() {
    // The fingers vanish without a frame in which they are Ended or Canceled.
    The().Fingers.clear();
    The().Withheld.clear();
    The().Coming.clear();
    The().ComingWheel = 0;
    The().IsMultiTouch = true;
}

} // namespace Tallow
