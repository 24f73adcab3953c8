/*
 * Checks that described structs and enums are written as JSON in a fixed form and read back the
 * same, that loosely written input is accepted, and that errors name their place. Basket gathers
 * many sorts of fields and inherits one from Named. While a StrictJson object lives, repeated and
 * unknown keys become errors; otherwise they pass.
 */
#include "platform/core/Json.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

// The gap lets the tests tell a value from a position: 5 is Pear, the second entry.
enum class Fruit { Apple, Pear = 5 };
BOOST_DESCRIBE_ENUM(Fruit, Apple, Pear)
enum class Mode { Colour = 1, Cell = 2, Item = 4 };
BOOST_DESCRIBE_ENUM(Mode, Colour, Cell, Item)

struct Named {
    std::string Name = "none";
};
BOOST_DESCRIBE_STRUCT(Named, (), (Name))

struct Basket : Named {
    int Count = 7;
    std::int64_t Id = 0;
    float Weight = 0;
    bool IsFull = false;
    Fruit Kind = Fruit::Apple;
    Mode Modes{};
    std::vector<Named> Items;
    OrderedMap<Fruit, int> Prices;
    std::map<int, std::string> Days;
    std::optional<std::string> Note;
    std::shared_ptr<Named> Owner;
    // Compares the texts, so owners are equal by content and not by address. What ToJson left out
    // would go unnoticed, which is why a test checks the text itself too.
    friend bool operator==(const Basket& a, const Basket& b) { return ToJson(a) == ToJson(b); }
};
BOOST_DESCRIBE_STRUCT(Basket, (Named),
                      (Count, Id, Weight, IsFull, Kind, Modes, Items, Prices, Days, Note, Owner))

TEST(JsonTest, ARecordWithEveryKindOfFieldSurvivesBothWays) {
    Basket basket;
    basket.Name = "\"Ягода\"\n";
    // One more than 2 to the 53rd, which a double can't hold, so a detour through one would show.
    basket.Id = 9'007'199'254'740'993;
    basket.Weight = 0.1f;
    basket.Kind = Fruit::Pear;
    // 5 is 1 + 4, hence "Colour, Item" in the text.
    basket.Modes = Mode(5);
    basket.Items = {{"a"}, {""}};
    // Pear must stay first in the text although its value is the larger: the order of insertion
    // counts.
    basket.Prices = {{Fruit::Pear, 2}, {Fruit::Apple, 1}};
    basket.Days = {{12, "x"}};
    // Set but empty, which must stay apart from an absent note.
    basket.Note = "";
    std::string text = ToJson(basket);
    EXPECT_EQ(
        text,
        R"({"Name":"\"Ягода\"\n","Count":7,"Id":9007199254740993,"Weight":0.1,"IsFull":false,"Kind":"Pear",)"
        R"("Modes":"Colour, Item","Items":[{"Name":"a"},{"Name":""}],"Prices":{"Pear":2,"Apple":1},)"
        R"("Days":{"12":"x"},"Note":"","Owner":null})");
    EXPECT_EQ(FromJson<Basket>(text), basket);
    EXPECT_EQ(FromJson<Basket>(ToJson(basket, JsonLayout::Indented)), basket);
}

TEST(JsonTest, ReadsWhatPeopleWrite) {
    auto basket = FromJson<Basket>(R"({ // a comment
        "Kind": 5, "Count": "12", "Weight": 3, "Unknown": [1], "Items": null, "Prices": {"5": 1,}, })");
    EXPECT_EQ(basket.Kind, Fruit::Pear);
    EXPECT_EQ(basket.Count, 12);
    EXPECT_EQ(basket.Weight, 3);
    EXPECT_EQ(basket.Name, "none") << "an absent key keeps its default";
    EXPECT_EQ(basket.Prices.at(Fruit::Pear), 1);
}

TEST(JsonTest, ErrorsNameTheirPlace) {
    struct Case {
        std::string text, error;
    };
    for (const Case& c :
         {Case{R"({"Items":[{},{"Name":{}}]})", "Items[1].Name: Expected a text, found an object"},
          Case{R"({"Count":3000000000})", "Count: The number is out of range"},
          Case{R"({"Kind":"Plum"})", "Kind: There is no Fruit 'Plum'"},
          Case{"{\n\"Count\" 1}", "Line 2 is no JSON"}, Case{"/{}", "Line 1 is no JSON"}}) {
        try {
            FromJson<Basket>(c.text);
            ADD_FAILURE() << c.text;
        } catch (const JsonError& error) {
            // Only the beginning is compared, so a message may go on after it. In the cases above,
            // 3000000000 is beyond the 2147483647 of a 32-bit int, and places in a list count from
            // 0.
            EXPECT_EQ(error.Message().substr(0, c.error.size()), c.error);
        }
    }
}

TEST(JsonTest, StrictReadingRefusesSlipsOfThePen) {
    const char* twice = "{ \"Name\": \"a\", // and\n\"Owner\": {\"Name\": \"\"},\n\"Name\": \"b\" }";
    const char* unknown = R"({"Nmae": ""})";
    EXPECT_EQ(FromJson<Basket>(twice).Name, "b");
    EXPECT_EQ(FromJson<Named>(unknown).Name, "none");
    // Acts for as long as it lives, so the lenient reads have to stand above it.
    StrictJson strict;
    // The inner Name belongs to another object and is no repeat. Named has no Owner either, yet
    // the repeat is what must be reported.
    for (auto [text, error] : {std::pair(twice, "Line 3: 'Name' stands twice in its object"),
                               std::pair(unknown, "There is no 'Nmae', only Name")}) {
        try {
            FromJson<Named>(text);
            ADD_FAILURE() << text;
        } catch (const JsonError& caught) {
            EXPECT_EQ(caught.Message(), error);
        }
    }
}

} // namespace
