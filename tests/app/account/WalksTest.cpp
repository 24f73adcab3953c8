/*
 * Plays random walks through the game's accounts and reports those in which a Walk found a fault.
 * A walk is fixed by its seed, or by the list of deeds it did, so a failure can be repeated, cut
 * down by Shorten and kept in Known.
 */
#include "tests/app/account/walks/Walk.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

using Deeds = std::vector<Walk::Deed>;

// Prints the deeds in the form that Known takes, such as {"win", 42}, so that they can be copied
// there.
void Report(const std::string& name, const Walk& walk) {
    std::vector<std::string> deeds;
    for (const auto& [what, seed] : walk.Done) deeds.push_back(Format("{{\"{0}\", {1}}}", what, seed));
    ADD_FAILURE() << name << ":\n  " << Join(walk.Diary, "\n  ") << "\n" << Join(deeds, ", ") << "\n";
}

/// Leaves out what the fault doesn't need.
Deeds Shorten(Deeds deeds) {
    // Tries without one deed at a time, from the last. A repeat may meet its fault sooner, and
    // Done then lacks the tail: if ten deeds become four, i falls to 4 and the next try leaves out
    // index 3.
    for (size_t i = deeds.size(); i-- > 0;) {
        Deeds fewer = deeds;
        fewer.erase(fewer.begin() + std::ptrdiff_t(i));
        Walk walk;
        walk.Repeat(fewer);
        if (!walk.Faults.empty()) deeds = walk.Done;
        i = std::min(i, deeds.size());
    }
    return deeds;
}

void Repeat(const std::string& name, const Deeds& deeds) {
    Walk walk;
    walk.Repeat(deeds);
    if (!walk.Faults.empty()) Report(name, walk);
}

/// Gives what went wrong, if anything did.
Deeds Try(int seed, int legs) {
    Walk walk;
    walk.Play(seed, legs);
    if (walk.Faults.empty()) return {};
    Report(Format("Seed {0}", seed), walk);
    return walk.Done;
}

struct WalksTest : testing::TestWithParam<int> {};

/// What once cost a player something, the short way.
const std::pair<const char*, Deeds> Known[] = {
    {"A sign-out drops what wasn't uploaded",
     {{"share", 636716}, {"win elsewhere"}, {"win"}, {"Hedgerow", 315929}, {"wait"}, {"heal"}}},
    {"A savings box brings another farm's coins",
     {{"share", 793127}, {"box", 344530}, {"Hedgerow", 923681}, {"wait"}, {"heal"}}},
    {"An upload without an answer looks like another device's",
     {{"start", 2}, {"enter", 2}, {"lose uploads", 2}, {"win"}, {"wait"}, {"win"}, {"wait"}, {"heal"}}},
};

} // namespace

TEST(WalksTest, WhatOnceWentWrong) {
    for (const auto& [fault, deeds] : Known) Repeat(fault, deeds);
}

/// In parts, which run side by side.
TEST_P(WalksTest, NoFarmIsLostOrGivenAway) {
    constexpr int Lives = 6, Legs = 4;
    // Part 1 plays seeds 6 to 11 and part 8 seeds 48 to 53, none of them twice.
    for (int life = 0; life < Lives; ++life) Try(GetParam() * Lives + life, Legs);
}
INSTANTIATE_TEST_SUITE_P(Parts, WalksTest, testing::Range(1, 9));

/// "FIRST_SEED COUNT LEGS" of a long run.
TEST(LongWalksTest, NoFarmIsLostOrGivenAway) {
    const char* wanted = std::getenv("TALLOWMERE_WALKS");
    if (!wanted) GTEST_SKIP();
    // A number that isn't given keeps its default: "100" plays seed 100 alone, for 3 legs.
    int first = 1, count = 1, legs = 3;
    std::istringstream(wanted) >> first >> count >> legs;
    for (int seed = first; seed < first + count; ++seed)
        if (const Deeds failed = Try(seed, legs); !failed.empty())
            Repeat(Format("Seed {0}, the short way", seed), Shorten(failed));
}

} // namespace Tallow
