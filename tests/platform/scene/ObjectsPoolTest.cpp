/*
 * Checks how a pool makes, hands out, takes back and disposes of objects. The spawner names
 * objects by a running number and a pooled component writes names to a shared event list, so
 * strings show both identity and order. A second pool class adds a single instance that outlives
 * scene changes.
 */
#include "platform/scene/ObjectsPool.h"

#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;

namespace {

std::vector<std::string> events;

class Bubble : public BasePoolableObject<Bubble> {
public:
    void OnDisposedInPool() override {
        // Noted before the base class acts, while the object still has its name.
        events.push_back(Object().Name());
        BasePoolableObject::OnDisposedInPool();
    }

protected:
    void OnFreeHandler() override {
        BasePoolableObject::OnFreeHandler();
        events.push_back("free " + Object().Name());
    }
};
REGISTER_COMPONENT(Bubble);

class BubblePool : public BaseObjectsPool<Bubble> {};
REGISTER_COMPONENT(BubblePool);
class LastingPool : public BaseSingletonObjectsPool<Bubble, LastingPool> {};
REGISTER_COMPONENT(LastingPool);

class ObjectsPoolTest : public SceneTest {
protected:
    ObjectsPoolTest() {
        events.clear();
        // The members below are initialised before this body runs, so the pool exists and the
        // numbering starts at 1.
        Pool.Init(Spawn());
    }
    std::function<Bubble&()> Spawn() {
        return [this]() -> Bubble& { return SceneObject::Create(std::to_string(++_made)).Add<Bubble>(); };
    }
    static std::string NameOf(Bubble& bubble) { return bubble.Object().Name(); }

    BubblePool& Pool = SceneObject::Create("pool").Add<BubblePool>();

private:
    int _made = 0;
};

TEST_F(ObjectsPoolTest, HandsOutTheLongestIdleFirst) {
    Pool.WarmUp(2);
    // Two objects come from the warm-up; the third is made on demand.
    Bubble &a = Pool.Get(), &b = Pool.Get(), &c = Pool.Get();
    EXPECT_EQ(NameOf(a) + NameOf(b) + NameOf(c), "123");
    EXPECT_EQ(c.Object().Parent(), &Pool.Object());
    EXPECT_TRUE(c.Object().IsActive());
    b.Free();
    // Freeing twice has to count once, or the pool would hand the same object to two users.
    b.Free();
    a.Free();
    EXPECT_FALSE(a.Object().IsActive());
    EXPECT_EQ(&Pool.Get(), &b);

    events.clear();
    Pool.FreeAll();
    // Objects go back in the order they were handed out: 3 came before the second use of 2. The
    // idle line is then 1, 3, 2.
    EXPECT_THAT(events, ElementsAre("free 3", "free 2"));
    EXPECT_EQ(&Pool.Get(), &a);
    c.Object().Destroy(); // next in line, gone with a scene perhaps
    EXPECT_EQ(&Pool.Get(), &b);
}

TEST_F(ObjectsPoolTest, DisposesOfEachObjectOnce) {
    Pool.Get();
    // Moved out from under the pool, it still has to be disposed of with the others.
    Pool.Get().Object().SetParent(nullptr);
    Pool.Get().Free();
    events.clear();
    Handle<BubblePool> pool = &Pool;
    Pool.Dispose();
    EXPECT_FALSE(pool);
    Step();
    EXPECT_THAT(events, ElementsAre("2", "1", "3"));
}

TEST_F(ObjectsPoolTest, TheSingletonSurvivesScenes) {
    auto& pool = SceneObject::Create("lasting").Add<LastingPool>();
    // The instance is set by Init and not by adding the component.
    EXPECT_EQ(LastingPool::Instance(), nullptr);
    pool.Init(Spawn());
    Bubble& bubble = pool.Get();
    Scenes::Load("House");
    Step(3);
    EXPECT_EQ(LastingPool::Instance(), &pool);
    bubble.Free();
    EXPECT_EQ(&pool.Get(), &bubble);
    pool.Object().Destroy();
    EXPECT_FALSE(LastingPool::Exists());
}

} // namespace
