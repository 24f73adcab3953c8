#include "platform/core/Files.h"
#include "platform/core/SaveFile.h"
#include "tests/app/PlayTest.h"

#include <fstream>

namespace Tallow {
namespace {

namespace fs = std::filesystem;

/// What disks do to the save of a real player: the next start must find all of it as it was, or as the save
/// before had it. A few hundred cases are tried; `TALLOWMERE_DAMAGE=1` in the environment tries every one.
struct DamageTest : PlayTest {
    DamageTest() {
        Complaints.Expect("preferences are damaged");
        PreparePlayer(12);
        Start(12);
        PlayMove();
        Quit();
        Earlier = *Files::Read(File("preferences.earlier.json"));
        Saved = *Files::Read(File("preferences.json"));
        Now = SaveFile().Found();
        Before = SaveFile().Earlier();
    }
    static fs::path File(const char* name) { return Files::DataFolder() / name; }

    void Try(std::string_view damaged, const std::string& how) {
        std::ofstream(File("preferences.json"), std::ios::binary) << damaged; // faster than a safe way
        const SaveFile save;
        fs::remove(File("preferences.damaged.json"));
        ++Cases;
        if (save.Found() != Now && save.Found() != Before) ADD_FAILURE() << how << " leads to another player";
    }
    /// One of so many is tried.
    static size_t Step(size_t sampled) { return getenv("TALLOWMERE_DAMAGE") ? 1 : sampled; }

    std::string Saved, Earlier;
    SaveFile::Texts Now, Before;
    int Cases = 0;
};

} // namespace

TEST_F(DamageTest, NoFlippedBitCutOrZeroedBlockCostsMoreThanTheLastSave) {
    ASSERT_FALSE(Before.empty());
    ASSERT_FALSE(Now == Before);
    for (size_t bit = 0; bit < Saved.size() * 8; bit += Step(331)) {
        std::string damaged = Saved;
        damaged[bit / 8] ^= char(1 << bit % 8);
        Try(damaged, Format("Bit {0}", bit));
    }
    for (size_t size = 0; size < Saved.size(); size += Step(97))
        Try(Saved.substr(0, size), Format("A cut after {0} bytes", size));
    for (const size_t length : {1, 16, 512, 4096})
        for (size_t start = 0; start < Saved.size(); start += Step(223)) {
            std::string zeroed = Saved, shorter = Saved;
            for (size_t i = start; i < std::min(start + length, Saved.size()); ++i) zeroed[i] = '\0';
            Try(zeroed, Format("{0} zeroes at {1}", length, start));
            Try(shorter.erase(start, length), Format("{0} bytes less at {1}", length, start));
        }
    std::cout << Format("{0} ways to damage {1} bytes\n", Cases, Saved.size());
}

} // namespace Tallow
