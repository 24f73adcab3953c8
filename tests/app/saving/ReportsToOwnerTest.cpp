/*
 * Checks which files lose their rights for group and others when the reports are closed, and that
 * links lead the closing to nothing outside the data folder. It lays out own and foreign names in
 * a folder of its own, runs the closing twice, the second time with a linked directory, and reads
 * the permissions back.
 */
#include "app/ReportsToOwner.h"

#include "platform/core/Files.h"

#include <gtest/gtest.h>

namespace Tallow {

namespace fs = std::filesystem;

TEST(ReportsToOwnerTest, OnlyTheGamesOwnReportsAreClosedToOthers) {
    const fs::path before = Files::DataFolder(), folder = before / "reports",
                   elsewhere = before / "elsewhere";
    Files::SetDataFolder(folder);
    // The mode is set outright, since the umask would otherwise decide what a new file gets.
    const auto make = [](const fs::path& file) {
        Files::Write(file, "");
        fs::permissions(file, fs::perms(0644));
    };
    // The foreign names come close to the own ones: "Logbook.txt" has no number, "crashes/car.txt"
    // has the wrong form, and "analytics/a/b.jsonl" lies one folder too deep.
    const std::pair<const char*, bool> files[] = {{"client.log", true},
                                                  {"client.log.1", true},
                                                  {"Log7.txt", true},
                                                  {"Dump7.json", true},
                                                  {"analytics/a.jsonl", true},
                                                  {"crashes/20260102-030405-000001.txt", true},
                                                  {"Logbook.txt", false},
                                                  {"Dumplings/soup.txt", false},
                                                  {"crashes.txt", false},
                                                  {"crashes/car.txt", false},
                                                  {"analytics/a/b.jsonl", false}};
    for (const auto& [file, isOwn] : files) make(folder / file);
    make(elsewhere / "device");
    // The link has an own name but a foreign target. Setting permissions follows links by default,
    // so closing it carelessly would change the target.
    fs::create_symlink(elsewhere / "device", folder / "Log8.txt");

    KeepReportsToOwner();
    for (const auto& [file, isOwn] : files)
        EXPECT_EQ(fs::status(folder / file).permissions(), fs::perms(isOwn ? 0600 : 0644)) << file;
    EXPECT_EQ(fs::status(elsewhere / "device").permissions(), fs::perms(0644));

    // Now the directory is the link, and the file behind it is a plain one with a fitting name.
    // Looking at the file alone would not reveal that it lies elsewhere.
    fs::remove_all(folder / "crashes");
    make(elsewhere / "20260102-030405-000001.txt");
    fs::create_directory_symlink(elsewhere, folder / "crashes");
    KeepReportsToOwner();
    EXPECT_EQ(fs::status(elsewhere / "20260102-030405-000001.txt").permissions(), fs::perms(0644));

    // The data folder is shared by the whole process, so it is put back for the tests that follow.
    Files::SetDataFolder(before);
    for (const fs::path& made : {folder, elsewhere}) fs::remove_all(made);
}

} // namespace Tallow
