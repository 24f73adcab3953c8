#include "devtools/saves/Encrypter.h"

#include "data/config/Cipher.h"
#include "framework/logging/CrashReportInit.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace Places {
extern const char* const SavesPassphrase; // the build tells it
}

/// Key and vector at once: the passphrase's beginning.
static std::string SavesKey() {
    std::string key = Places::SavesPassphrase;
    key.resize(Aes::BlockSize, '\0');
    return key;
}

std::optional<std::string> Encrypter::Encrypt(std::string_view text) {
    if (text.empty()) return {};
    return Base64::Encode(Aes::Encipher(text, SavesKey(), SavesKey()));
}

std::optional<std::string> Encrypter::Decrypt(std::string_view text) {
    if (text.empty()) return {};
    auto plain = Aes::Decipher(Base64::Decode(text), SavesKey(), SavesKey());
    if (plain) return plain;
    // Only its length: it is the player's state, and logs are shipped.
    const std::string message = Format("Can't decrypt a text of {0} characters", text.size());
    Log().Error(message);
    CrashReportInit::TrackException(std::make_exception_ptr(FormatError(message)));
    return {};
}

} // namespace Tallow
