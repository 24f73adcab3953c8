/*
 * Gathers what the sandbox tells from files: keys, people and seasons from the source tree,
 * portraits and the number of levels from the build. Get loads it once and shares it unchanged
 * from then on, so edits to those files show only after a restart. ReadData and ReadPage
 * themselves go to the disk each time.
 */
#include "sandbox/Content.h"

namespace Tallow::Places {
extern const char *const Source, *const Build; // the build tells
} // namespace Tallow::Places

namespace Sandbox {
namespace {

const fs::path SourceFolder = Tallow::Places::Source, BuildFolder = Tallow::Places::Build;

int CountBuiltLevels() {
    json::value goals = ReadJsonFile(BuildFolder / "assets/Data/DataPacks/levels/config/goals.json");
    // Other keys are not counted. The count serves as the last level's number, which holds while
    // levels run from 1 without gaps.
    return int(std::ranges::count_if(goals.as_object(),
                                     [](const auto& level) { return level.key().starts_with("level_"); }));
}

std::map<std::string, fs::path> FindPortraits() {
    fs::path folder = BuildFolder / "sandbox/portraits";
    json::value atlas = ReadJsonFile(folder / "portraits.json");
    std::map<std::string, fs::path> files;
    // The file is that of the whole page, so sprites on one page share a path.
    for (const json::value& sprite : atlas.at("sprites").as_array())
        files[Text(sprite, "name")] = folder / Text(atlas.at("pages").at(Number(sprite, "page")), "file");
    return files;
}

Content Load() {
    json::value keys = Content::ReadData("keys.json"), people = Content::ReadData("people.json");
    // The values go by position, so their order must follow that of the fields in Content.
    Content content{Text(keys, "deviceSalt"),
                    Text(keys, "tokenKey"),
                    Member<std::vector<Account>>(people, "accounts"),
                    Text(people, "keyAccount"),
                    Member<std::vector<Person>>(people, "strangers"),
                    Content::ReadData("configuration.json"),
                    Content::ReadData("seasons.json"),
                    FindPortraits()};
    content.configuration.at("general").as_object()["lastLevel"] = CountBuiltLevels();
    return content;
}

} // namespace

const Content& Content::Get() {
    // If loading throws, nothing is kept and the next call tries again.
    static const Content content = Load();
    return content;
}

const Account* Content::FindAccount(std::string_view id) const {
    auto found = std::ranges::find(accounts, id, [](const Account& account) { return account.owner.id; });
    // Points into the accounts, so it is good only as long as this Content.
    return found == accounts.end() ? nullptr : &*found;
}

std::vector<Person> Content::Neighbours() const {
    std::vector<Person> all;
    for (const Account& account : accounts) std::ranges::copy(account.friends, std::back_inserter(all));
    std::ranges::copy(strangers, std::back_inserter(all));
    return all;
}

int Content::GameIdOf(const Person& neighbour) const {
    std::vector<Person> all = Neighbours();
    // With five friends in all, the first stranger is at index 5 and gets 6. Somebody listed twice
    // gets the id of the first place, and somebody unknown gets one more than the last id.
    // Reordering the people changes their ids.
    return 1 + int(std::ranges::find(all, neighbour.id, &Person::id) - all.begin());
}

json::value Content::ReadData(const std::string& name) {
    return ReadJsonFile(SourceFolder / "sandbox/data" / name);
}

std::optional<std::string> Content::ReadPage(const std::string& name) {
    return ReadFile(SourceFolder / "assets/pages" / name);
}

} // namespace Sandbox
