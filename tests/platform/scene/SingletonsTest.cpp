/*
 * Checks two kinds of singleton component. One makes itself, with an object to hold it, when
 * Instance is first asked for; the other is placed on an object and registers itself through
 * InitInstance when it is created.
 */
#include "platform/scene/Singletons.h"

#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

namespace {

class Ticker : public SSingleton<Ticker> {};
class Counter : public SSingleton<Counter> {};
REGISTER_COMPONENT(Ticker);
REGISTER_COMPONENT(Counter);

class Guard : public SingleScript<Guard> {
public:
    Field<bool> IsTravelling{this, "IsTravelling"};
    bool WasAccepted = false;
    void OnCreated() override { WasAccepted = InitInstance(IsTravelling); }
};
REGISTER_COMPONENT(Guard);

class SingletonsTest : public SceneTest {
protected:
    static Guard& Place(std::string name, bool isTravelling = false) {
        SceneObject& object = SceneObject::Create(std::move(name));
        // OnCreated passes IsTravelling on, so the object stays off until the field is set.
        object.SetActive(false);
        auto& guard = object.Add<Guard>();
        guard.IsTravelling = isTravelling;
        object.SetActive(true);
        return guard;
    }
};

TEST_F(SingletonsTest, MakesItselfOnAnObjectThatSurvivesScenes) {
    EXPECT_FALSE(Ticker::Exists());
    Ticker* ticker = Ticker::Instance();
    EXPECT_EQ(Ticker::Instance(), ticker);
    EXPECT_EQ(ticker->Object().Name(), "SSingletonsContainer");
    EXPECT_NE(&Counter::Instance()->Object(), &ticker->Object());
    Scenes::Load("House");
    Step(3);
    EXPECT_EQ(Ticker::Instance(), ticker);

    SceneObject* container = &ticker->Object();
    // Destroys only the component. Its object stays, and the next Instance puts a new Ticker on
    // it.
    ticker->Destroy();
    EXPECT_FALSE(Ticker::Exists());
    EXPECT_EQ(&Ticker::Instance()->Object(), container) << "the holder is used again";
}

TEST_F(SingletonsTest, ASecondScriptRemovesItselfAndLeavesTheFirstRegistered) {
    EXPECT_EQ(Guard::Instance(), nullptr);
    Guard& first = Place("first", true);
    Handle<Guard> second = &Place("second");
    EXPECT_TRUE(first.WasAccepted);
    EXPECT_FALSE(second);
    // The refused Guard must not clear the registration of the first when its own destruction is
    // carried out.
    Step(2);
    EXPECT_TRUE(Guard::Exists()) << "also once the second one's destruction has run";
    Scenes::Load("House");
    Step(3);
    // The first was placed as travelling, so the single load leaves it alive.
    EXPECT_EQ(Guard::Instance(), &first);
    first.Object().Destroy();
    EXPECT_FALSE(Guard::Exists());
    Guard& third = Place("third");
    EXPECT_TRUE(third.WasAccepted);
}

} // namespace
