/*
 * Stores the input as encrypted config resources and loads them through DataHolder; input that is
 * neither an archive nor has a line break is ignored.
 */
#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"
#include "tests/fuzz/Fuzz.h"

/// A downloaded archive; or a file of one, below a line with its path.
void Tallow::Read(std::string_view input) {
    auto& packs = EncryptedResourceProvider::Instance();
    packs.Reset();
    if (input.starts_with("PK")) {
        packs.EncryptZip(input, "config/common");
        DataHolder::Instance().LoadConfigs();
    } else if (const size_t end = input.find('\n'); end != input.npos) {
        // The path a/b/c.json is stored as config/b/c.json, with just its last folder and file
        // name, while LoadConfigs gets the whole line.
        const std::filesystem::path file = input.substr(0, end);
        packs.Encrypt(input.substr(end + 1),
                      packs.VersionFolder() / "config" / file.parent_path().filename() / file.filename());
        DataHolder::Instance().LoadConfigs(input.substr(0, end));
    }
}
