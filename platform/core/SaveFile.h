#pragma once
#include "platform/core/SummedTexts.h"

#include <filesystem>

namespace Tallow {

/// The file of the preferences, "preferences.json", made to outlive what disks do to it: texts by their keys,
/// and their checksum. The save before lies beside it as "preferences.earlier.json". A file that is damaged
/// or gone gives way to that one as a whole; if both are damaged, what can be read of them stays, key by key.
class SaveFile {
public:
    using Texts = SummedTexts::Texts;

    /// Reads both, and sets a damaged file aside. One that is there and can't be opened throws.
    SaveFile();

    const Texts& Found() const { return _found; }
    /// What the save before held.
    const Texts& Earlier() const { return _earlier; }
    /// Both files were damaged.
    bool IsPatchwork() const { return _isPatchwork; }
    /// The file holds what was found.
    bool IsGood() const { return _isGood; }

    /// The file becomes the save before. Throws when nothing can be written, and leaves both as they are.
    void Write(const Texts& texts);
    /// Deletes the save before and the files that were set aside.
    void DeleteHistory();

private:
    void TakeRemains(const std::string& current, const std::string& earlier);
    static void KeepAsEarlier();

    Texts _found, _earlier;
    bool _isPatchwork = false, _isGood = false;
};

} // namespace Tallow
