/*
 * Reads the current and the earlier save, and settles at construction which texts count: the
 * current file if its checksum holds, else the earlier one, else the remains of both. Damaged
 * content is set aside under a numbered name first. Write keeps the old file as the earlier save
 * only if it was good.
 */
#include "platform/core/SaveFile.h"

#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {
namespace {

namespace fs = std::filesystem;

fs::path CurrentFile() { return Files::DataFolder() / "preferences.json"; }
fs::path EarlierFile() { return Files::DataFolder() / "preferences.earlier.json"; }
// Number 1 gives "preferences.damaged.json", number 2 "preferences.damaged2.json".
fs::path DamagedFile(int number) {
    return Files::DataFolder() /
           Format("preferences.damaged{0}.json", number > 1 ? std::to_string(number) : "");
}

/// Each text stands on a line of its own.
SaveFile::Texts Salvage(const std::string& damaged) {
    SaveFile::Texts texts;
    SummedTexts::Read(damaged, texts);
    // Only when the whole yields nothing is each line wrapped in braces and read as an object of
    // its own, so that one broken line doesn't cost the others.
    if (texts.empty())
        for (const std::string& line : Split(damaged, '\n')) SummedTexts::Read("{" + line + "}", texts);
    return texts;
}

bool IsNothing(const std::optional<std::string>& content) { return !content || Trim(*content) == "{}"; }

void SetAside(std::string_view damaged) {
    // The first free number is taken, so files set aside before are not overwritten.
    int number = 1;
    while (fs::exists(DamagedFile(number))) ++number;
    Guarded("Setting the preferences aside", [&] { Files::Write(DamagedFile(number), damaged); });
}

} // namespace

SaveFile::SaveFile() {
    const auto current = Files::ReadIfThere(CurrentFile());
    _isGood = current && SummedTexts::Read(*current, _found);
    const auto earlier = _isGood ? Files::Read(EarlierFile()) : Files::ReadIfThere(EarlierFile());
    const bool isEarlierGood = earlier && SummedTexts::Read(*earlier, _earlier);
    // A first start, with neither file there, is no damage. A missing current file beside an
    // earlier one goes on to the recovery.
    if (_isGood || (IsNothing(current) && !earlier)) return;

    if (current) {
        Log().Error("The preferences are damaged; what is lost comes from the save before");
        SetAside(*current);
    }
    if (isEarlierGood)
        _found = _earlier;
    else
        TakeRemains(current.value_or(""), earlier.value_or(""));
}

void SaveFile::TakeRemains(const std::string& current, const std::string& earlier) {
    _isPatchwork = true;
    if (!earlier.empty()) SetAside(earlier); // the next save but one replaces it
    _found = Salvage(current);
    _earlier = Salvage(earlier);
    // Adds only keys that the current file lacks, so newer texts win: a=2 with an earlier a=1, b=5
    // gives a=2, b=5.
    for (const auto& [key, text] : _earlier) _found.TryAdd(key, text);
}

void SaveFile::Write(const Texts& texts) {
    Files::Write(CurrentFile(), SummedTexts::Print(texts), [this] {
        // A damaged file must not push out the earlier save, which may be the only intact one.
        if (_isGood) KeepAsEarlier();
    });
    // Reached only when the write didn't throw; from now on the file is worth keeping as the
    // earlier save.
    _isGood = true;
}

/// A second name for the file costs no room, and there is no moment without a file.
void SaveFile::KeepAsEarlier() {
    const fs::path draft = EarlierFile() += ".new";
    std::error_code failure;
    // A draft left by an interrupted run would make the hard link fail.
    fs::remove(draft, failure);
    // A hard link to a symbolic link may name the link and not the text behind it, so that case
    // takes the copy below.
    if (!fs::is_symlink(CurrentFile(), failure)) {
        fs::create_hard_link(CurrentFile(), draft, failure);
        if (!failure) return fs::rename(draft, EarlierFile(), failure);
    }
    // For file systems without hard links. A failure here is only logged, because the new save
    // matters more than the old one.
    try {
        if (auto content = Files::ReadIfThere(CurrentFile())) Files::Write(EarlierFile(), *content);
    } catch (const std::exception& error) {
        Log().Debug(Format("The save before can't be kept: {0}", error.what()));
    }
}

void SaveFile::DeleteHistory() {
    _earlier.clear();
    std::error_code ignored;
    fs::remove(EarlierFile(), ignored);
    // Removes 1, 2, 3 and so on until a number has no file; SetAside fills the lowest free number,
    // which keeps them in a row.
    for (int number = 1; fs::remove(DamagedFile(number), ignored);) ++number;
}

} // namespace Tallow
