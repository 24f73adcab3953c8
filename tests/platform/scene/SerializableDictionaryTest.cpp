/*
 * Checks how a dictionary that was read from JSON or built from pairs behaves before and after
 * Init, which readies it for lookups.
 */
#include "platform/scene/SerializableDictionary.h"

#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;

namespace {

enum class Place { Forest, Lake, Hill };
BOOST_DESCRIBE_ENUM(Place, Forest, Lake, Hill)

class SerializableDictionaryTest : public SceneTest {};

TEST_F(SerializableDictionaryTest, LooksUpWhatAuthorsWrote) {
    auto trees = FromJson<SerializableDictionary<Place, int>>(R"({ "Lake": 2, "Forest": 90 })");
    EXPECT_THAT(trees.Keys(), ElementsAre(Place::Lake, Place::Forest)) << "before Init too";
    trees.Init();
    EXPECT_EQ(trees[Place::Forest], 90);
    // An unknown key gives the default value and reports an error instead of throwing.
    EXPECT_EQ(trees[Place::Hill], 0);
    EXPECT_THAT(TakeErrors(), ElementsAre("SerializableDictionary: Key 'Hill' not found!"));
}

TEST_F(SerializableDictionaryTest, AKeyThatStandsTwiceFails) {
    SerializableDictionary<std::string, int> table({{"A", 1}, {"B", 2}, {"A", 3}, {"C", 4}});
    // Init fails at the third pair: A and B are in by then, C is never reached.
    EXPECT_THROW(table.Init(), ArgumentError);
    EXPECT_EQ(table["A"], 1);
    EXPECT_EQ(table["B"], 2);
    EXPECT_FALSE(table.ContainsKey("C"));
    EXPECT_EQ(table.Keys().size(), 4);
}

} // namespace
