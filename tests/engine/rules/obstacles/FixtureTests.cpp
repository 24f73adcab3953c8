#include "platform/core/Files.h"
#include "platform/core/Text.h"
#include "tests/engine/rules/obstacles/Fixture.h"
#include "tests/framework/LogLines.h"

#include <gtest/gtest.h>

namespace Tallow::QuillEngine {
namespace {

std::vector<std::string> FindFixtures(const char* folder) {
    std::vector<std::string> paths;
    for (auto& file : std::filesystem::directory_iterator(folder)) paths.push_back(file.path());
    std::ranges::sort(paths);
    return paths;
}

std::string TakeComplaints() {
    std::string text;
    for (auto& line : LogLines::Take())
        if (line.starts_with("WARN") || line.starts_with("ERROR")) text += "  " + line + "\n";
    return text;
}

/// The file as it would read with what happens now after each step.
std::string Replay(const std::string& text) {
    LogLines::Take();
    Fixture fixture(text);
    size_t steps = text.find("\n> ");
    std::string played = text.substr(0, steps + 1);
    for (auto& line : Split(Trim(std::string_view(text).substr(steps)), '\n')) {
        if (!line.starts_with(' ')) played += line + "\n";
        if (!line.starts_with("> ")) continue;
        std::string outcome = fixture.Take(line.substr(2));
        played += TakeComplaints() + outcome;
    }
    return played;
}

class Fixtures : public testing::TestWithParam<std::string> {};

/// With REWRITE_FIXTURES set, the files get what happens now instead: read the difference before you keep it.
TEST_P(Fixtures, PlayAsWritten) {
    std::string written = Files::Read(GetParam()).value(), played = Replay(written);
    if (!getenv("REWRITE_FIXTURES"))
        EXPECT_EQ(written, played);
    else if (written != played)
        Files::Write(GetParam(), played);
}

std::string Name(const testing::TestParamInfo<std::string>& info) {
    return std::filesystem::path(info.param).stem();
}
INSTANTIATE_TEST_SUITE_P(Obstacles, Fixtures,
                         testing::ValuesIn(FindFixtures("tests/engine/rules/obstacles/fixtures")), Name);
INSTANTIATE_TEST_SUITE_P(Bonuses, Fixtures,
                         testing::ValuesIn(FindFixtures("tests/engine/rules/bonuses/fixtures")), Name);

/// When a line is found as a cascade in the update in which the board settles, the search among layered chips
/// must not find it too.
TEST(LayeredLines, LoseOneLayerAtATime) {
    Fixture fixture(Files::Read("tests/engine/rules/obstacles/fixtures/ice.fixture").value());
    auto& game = fixture.Played();
    std::vector<int> ice;
    game.afterUpdate = [&] {
        int left = game.Board().Slot({0, 1})->ice();
        if (ice.empty() || ice.back() != left) ice.push_back(left);
    };
    game.Use(BonusType::Hammer, {2, 1});
    EXPECT_EQ(ice, (std::vector{4, 3, 2, 1}));
}

} // namespace
} // namespace Tallow::QuillEngine
