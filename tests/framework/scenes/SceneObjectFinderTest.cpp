/*
 * Looks up slash-separated paths in a small scene and compares both results, child and parent,
 * with a table of expected pairs.
 */
#include "framework/scenes/SceneObjectFinder.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

using SceneObjectFinderTest = SceneTest;

TEST_F(SceneObjectFinderTest, WalksDownFromActiveTaggedRoots) {
    SceneObject::Create("Map"); // has the name, but not the tag
    SceneObject &map = SceneObject::Create("Map"), &night = SceneObject::Create("Night");
    SceneObject& houses = SceneObject::Create("Houses", &map);
    SceneObject& mill = SceneObject::Create("Mill", &houses);
    for (SceneObject* root : {&map, &night}) root->SetTag("RootObject");
    // Mill is still found below the inactive Houses, while the inactive root Night is not found:
    // being active counts for the root alone.
    for (SceneObject* hidden : {&houses, &night}) hidden->SetActive(false);

    struct Case {
        const char* path;
        SceneObject *child, *parent;
    };
    // A missing last step still yields the parent, as in Map/Houses/Barn; a missing middle step,
    // as in Map/Trees/Oak, yields neither.
    for (const Case& c : {Case{"Map", &map}, Case{"Map/Houses/Mill", &mill, &houses},
                          Case{"Map/Houses/Barn", nullptr, &houses}, Case{"Map/Mill", nullptr, &map},
                          Case{"Map/Trees/Oak"}, Case{"Night"}, Case{"Houses/Mill"}}) {
        const auto [child, parent] = SceneObjectFinder::FindChildAndParent(c.path);
        EXPECT_EQ(child, c.child) << c.path;
        EXPECT_EQ(parent, c.parent) << c.path;
    }
}
