#pragma once
#include <string>
#include <string_view>

namespace Tallow {

/// Digests as the game server writes them: lower-case hexadecimal.
class ICryptoService {
public:
    virtual ~ICryptoService() = default;
    virtual std::string SHA1HashStringForUTF8String(std::string_view text) const = 0;
    /// Two digits a byte.
    virtual std::string HexStringFromBytes(std::string_view bytes) const = 0;
};

/// With the digests of OpenSSL.
class CryptoService : public ICryptoService {
public:
    std::string SHA1HashStringForUTF8String(std::string_view text) const override;
    std::string HexStringFromBytes(std::string_view bytes) const override;
};

} // namespace Tallow
