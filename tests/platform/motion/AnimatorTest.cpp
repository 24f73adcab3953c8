/*
 * Checks clips and the state machine that plays them, down to the messages for faulty controllers.
 * A test gives an object an animator, or a bare clip player, steps the frame loop by known times
 * and reads the object's transform and the fields of a small test component. Methods called by
 * clips and behaviours run on entering a state write into a shared list of notes, which shows
 * their number and order. Most tests build on a controller named "Door" and change its parameters
 * to lead it from state to state.
 */
#include "platform/motion/Animator.h"

#include "platform/motion/ClipPlayer.h"
#include "platform/scene/Method.h"
#include "tests/platform/scene/SceneTest.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Shared by the tests and by components that have no link to the fixture; the fixture's
// constructor empties it.
std::vector<std::string> notes;

struct Torch : Component {
    // The type is written with its namespace because the field has the same name and would hide
    // it.
    Field<Tallow::Color> Color{this, "Color"};
    Field<float> Power{this, "Power", 1.f};
    Field<std::string> Label{this, "Label", "off"};

    void Ring() { notes.push_back("ring"); }
    // Changes the state from within a clip's own call, while that clip is still being applied.
    void Explode() { Object().Get<Animator>()->Play("Rest"); }
    // Counts the notices, so a test can tell that the animation reports its changes to the
    // component.
    void OnFieldsSet() override { ++changes; }
    int changes = 0;
};
REGISTER_COMPONENT(Torch);
REGISTER_METHOD(Torch, Ring);
REGISTER_METHOD(Torch, Explode);

struct NoteBehaviour : StateBehaviour {
    std::string text;
    void OnEntered(Animator& animator) const override {
        notes.push_back(text + std::string(animator.State()));
    }
};
// Boost.Describe lists the members by name; one that is missing here can't be found through the
// description.
BOOST_DESCRIBE_STRUCT(NoteBehaviour, (), (text))
REGISTER_STATE_BEHAVIOUR(NoteBehaviour);

struct AnimatorTest : SceneTest {
    AnimatorTest() : SceneTest("tests/platform/motion/assets") { notes.clear(); }

    // The first state is in force when this returns, so tests may look at its effects before they
    // step. It adds an animator, so it is meant to be called once per test.
    Animator& Animate(std::string_view controller) {
        auto& animator = object.Add<Animator>();
        animator.SetController(AnimatorController::Read(ParseJson(controller)));
        return animator;
    }

    SceneObject& object = SceneObject::Create("Thing");
    SceneObject& child = SceneObject::Create("Child", &object);
    Torch& torch = object.Add<Torch>();
};

TEST_F(AnimatorTest, ClipsChangeObjectsComponentsAndChildren) {
    auto& player = object.Add<ClipPlayer>();
    player.Play(Clip::Read(ParseJson(R"({
        "position": {"0": [0, 0], "1 Linear": [8, 4]},
        "scale": {"0": 1, "1 Linear": 3},
        "rotation": {"1": 90},
        "color": {"0": "#000000", "1 Linear": "#ff0000"},
        "alpha": 0.25,
        "Torch.Power": {"0": 0, "1 OutQuad": 10},
        "label": {"0": "on", "0.75": "hot"},
        "Child: active": {"0.5": false},
        "Child: alhpa": 1, // a slip: warned of, without effect
    })")));
    object.SetLocalPosition({0, 0, 5});
    FrameLoop::Step(0.5);
    // Halfway through the clip: x and y are half of 8 and 4, while z keeps its 5 because the clip
    // gives two numbers. The rotation is 90 already, as its single key at 1 also holds before that
    // time.
    EXPECT_EQ(object.LocalPosition(), glm::vec3(4, 2, 5));
    EXPECT_EQ(object.LocalScale(), glm::vec3(2, 2, 1));
    EXPECT_NEAR(object.LocalAngles().z, 90, 0.01);
    EXPECT_EQ(*torch.Color, Color(0.5f, 0, 0, 0.25f));
    // OutQuad at 0.5 gives 1 - 0.5 * 0.5 = 0.75, and 0.75 of 10 is 7.5.
    EXPECT_FLOAT_EQ(torch.Power, 7.5f);
    // Texts can't be blended, so the earlier key holds until the time of the next one.
    EXPECT_EQ(*torch.Label, "on");
    EXPECT_GT(torch.changes, 0);
    EXPECT_FALSE(child.IsActive());
    EXPECT_TRUE(player.IsPlaying());
    FrameLoop::Step(0.5);
    EXPECT_EQ(*torch.Label, "hot");
    EXPECT_FALSE(player.IsPlaying());
    torch.Power = 3;
    FrameLoop::Step(0.5);
    EXPECT_FLOAT_EQ(torch.Power, 3); // once over, it sets nothing more
}

TEST_F(AnimatorTest, ParametersLeadFromStateToState) {
    Animator& door = Animate(R"({"extends": "Door"})");
    EXPECT_EQ(door.State(), "Idle");
    EXPECT_EQ(child.LocalScale().x, 2);
    FrameLoop::Step(1);
    EXPECT_EQ(door.State(), "Idle");

    door.SetFloat("Wind", 1);
    FrameLoop::Step(0.25);
    EXPECT_EQ(door.State(), "Creak");
    EXPECT_EQ(child.LocalScale().x, 1) << "what the new clip doesn't change is given back";
    EXPECT_THAT(notes, ElementsAre("ring"));
    // In this state x grows by 10 a second, which would make 22.5 after 2.25 seconds; 2.5 shows
    // that the clip has started over. The time counts from the entry, not from the step before it.
    FrameLoop::Step(2.25);
    EXPECT_FLOAT_EQ(object.LocalPosition().x, 2.5f);
    EXPECT_EQ(notes.size(), 5u);

    door.SetTrigger("Slam");
    notes.clear();
    FrameLoop::Step(0.1);
    EXPECT_EQ(door.State(), "Slam");
    EXPECT_THAT(notes, ElementsAre("in Slam"));
    FrameLoop::Step(0.25);
    // Slam's clip lasts 0.25 seconds and ends in this step. Idle follows, and as Wind is still 1
    // the animator goes straight on to Creak.
    EXPECT_EQ(door.State(), "Creak") << "through Idle, in one frame";
    FrameLoop::Step(0.25);
    EXPECT_EQ(door.State(), "Creak") << "the trigger is used up";

    door.SetBool("IsOpen", true);
    FrameLoop::Step(0.1);
    EXPECT_EQ(door.State(), "Open");
    FrameLoop::Step(0.125);
    EXPECT_FLOAT_EQ(object.LocalPosition().y, 4);
    door.SetBool("IsOpen", false);
    FrameLoop::Step(0.125);
    // Open reacts to the parameter being taken back, without a further trigger.
    EXPECT_EQ(door.State(), "Wait");
}

TEST_F(AnimatorTest, PlayIsInForceAtOnce) {
    Animator& door = Animate(R"({"extends": "Door"})");
    door.Play("Open", 0.5f);
    EXPECT_EQ(door.State(), "Open");
    // The clip is applied by Play itself, with no step: the height is the same 4 that the test
    // above finds 0.125 seconds into Open.
    EXPECT_FLOAT_EQ(object.LocalPosition().y, 4);
    // An unknown state leaves the current one alone, and an unknown clip has a length of 0.
    door.Play("Nowhere");
    EXPECT_EQ(door.State(), "Open");
    EXPECT_TRUE(door.HasState("Slam"));
    EXPECT_FALSE(door.HasState("Nowhere"));
    EXPECT_FLOAT_EQ(door.ClipLength("Slam"), 0.25f);
    EXPECT_FLOAT_EQ(door.ClipLength("Nowhere"), 0);

    // The state keeps its name but plays another clip, whose length is asked for by the clip's
    // name, "Softly".
    door.SetClip("Slam", Clip::Read(ParseJson(R"({"length": 3, "z": {"0": 9}})"), "Softly"));
    EXPECT_FLOAT_EQ(door.ClipLength("Softly"), 3);
    door.Play("Slam");
    EXPECT_FLOAT_EQ(object.LocalPosition().z, 9);
    // Open had raised y; the new clip says nothing of it, so it returns to 0.
    EXPECT_FLOAT_EQ(object.LocalPosition().y, 0);
}

TEST_F(AnimatorTest, BeginsAnewWithItsObject) {
    Animator& door = Animate(R"({"extends": "Door"})");
    door.SetFloat("Wind", 1);
    FrameLoop::Step(0.1);
    FrameLoop::Step(0.5);
    door.SetEnabled(false);
    FrameLoop::Step(0.1);
    EXPECT_FLOAT_EQ(object.LocalPosition().x, 5) << "switched off, it stands still";
    door.SetEnabled(true);
    FrameLoop::Step(0.1);
    // Going on from 5 by 0.1 seconds at 10 a second: the time spent switched off isn't made up
    // for.
    EXPECT_FLOAT_EQ(object.LocalPosition().x, 6);

    object.SetActive(false);
    // Closing the object, unlike switching off the animator, undoes what the clip did and forgets
    // state and parameters.
    EXPECT_FLOAT_EQ(object.LocalPosition().x, 0);
    EXPECT_EQ(door.State(), "");
    object.SetActive(true);
    EXPECT_EQ(door.State(), "Idle");
    EXPECT_FLOAT_EQ(door.GetFloat("Wind"), 0);

    object.SetActive(false);
    // A state chosen while the object is inactive is kept and replaces the usual first one.
    door.Play("Open");
    object.SetActive(true);
    EXPECT_EQ(door.State(), "Open");
}

TEST_F(AnimatorTest, FindsWhatTookThePlaceOfAChild) {
    Animator& door = Animate(R"({"extends": "Door"})");
    child.DestroyNow();
    SceneObject& next = SceneObject::Create("Child", &object);
    door.Play("Idle");
    // The clip names its target by path, so after the old child is gone the new one of the same
    // name must be found, and later given back its scale of 1.
    EXPECT_EQ(next.LocalScale().x, 2);
    door.Play("Wait");
    EXPECT_EQ(next.LocalScale().x, 1);
}

TEST_F(AnimatorTest, ChangesWhatItExtends) {
    Animator& door =
        Animate(R"({"extends": "Door", "clips": {"Idle": {"z": 4}}, "states": {"Open": {"on": "Open"}}})");
    EXPECT_EQ(object.LocalPosition().z, 4);
    // The clip is replaced as a whole: Door's own Idle would scale the child to 2.
    EXPECT_EQ(child.LocalScale().x, 1);
    EXPECT_FLOAT_EQ(door.ClipLength("Slam"), 0.25f);
    door.SetBool("IsOpen", true);
    Step();
    // The condition is replaced too, so IsOpen no longer opens the door, but the trigger does.
    EXPECT_EQ(door.State(), "Idle");
    door.SetTrigger("Open");
    Step();
    EXPECT_EQ(door.State(), "Open");
}

TEST_F(AnimatorTest, AClipsMethodMayEndTheClip) {
    Animator& bomb = Animate(R"({"states": {
        "Burn": {"clip": {"x": {"0": 0, "1": 8}, "calls": {"0.5": "Explode", "0.6": "Ring"}}},
        "Rest": {}}})");
    FrameLoop::Step(0.1);
    // This step passes both 0.5 and 0.6. Explode leaves the state at the first, so the second call
    // must not happen, and x goes back to what it was before the clip.
    FrameLoop::Step(1);
    EXPECT_EQ(bomb.State(), "Rest");
    EXPECT_FLOAT_EQ(object.LocalPosition().x, 0);
    EXPECT_THAT(notes, IsEmpty());
}

TEST_F(AnimatorTest, ClipsEndWithTheClock) {
    Animate(
        R"({"states": {"A": {"clip": {"length": 0.7}, "then": "B"}, "B": {"enter": {"NoteBehaviour": {}}}}})");
    auto wait = []() -> Task<> {
        co_await Seconds(0.7);
        notes.push_back("waited");
    };
    Task<> waiting = wait();
    // Stops one frame short of 0.7 seconds. The 60.0 matters, since 1 / 60 in whole numbers would
    // be 0.
    FrameLoop::StepFor(0.7 - 1 / 60.0);
    EXPECT_THAT(notes, IsEmpty());
    FrameLoop::Step(1 / 60.0);
    // The clip and the wait end in the same frame despite rounding, and the animator comes first.
    EXPECT_THAT(notes, ElementsAre("B", "waited"));
}

TEST_F(AnimatorTest, FaultsInATextNameTheirPlace) {
    // A message begins with the keys that lead to the fault, joined by dots; faults of the
    // outermost object have no such path.
    std::pair<const char*, const char*> cases[] = {
        {R"({"states": {"A": {"then": "B"}}})", "states.A.then: There is no state B"},
        {R"({"states": {"A": {"when": "B"}}})", "states.A.when: States have no such setting"},
        {R"({"states": {"A": {"enter": {"Nothing": {}}}}})",
         "states.A.enter: There is no such state behaviour"},
        {R"({"states": {"A": {"clip": {"x": {"0 Swirl": 1}}}}})",
         "states.A.clip.x.0 Swirl: There is no ease 'Swirl'"},
        {R"({"states": {"A": {"clip": {"x": {"0": 1, "1": "a"}}}}})",
         "states.A.clip.x: The values are not of one kind"},
        {R"({"clips": {"Idel": {"x": 1}}, "states": {"Idle": {}}})", "clips.Idel: No state plays it"},
        {R"({"state": {"A": {}}})", "There is no 'state', only parameters, clips, states"},
        {"{}", "A controller needs a state"},
    };
    for (auto [text, message] : cases) try {
            AnimatorController::Read(ParseJson(text));
            // Reached when nothing was thrown; it names the text and lets the remaining cases run.
            ADD_FAILURE() << text;
        } catch (const JsonError& error) {
            EXPECT_EQ(error.Message(), message);
        }
}

} // namespace
} // namespace Tallow
