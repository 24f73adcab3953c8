/*
 * Fills a version 4 UUID pattern with seeded random hex digits.
 */
#include "engine/rules/RandomUtil.h"

namespace Tallow::QuillEngine {

std::string RandomUtil::GetGuildId() {
    std::string id = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    std::uint32_t digits = 0;
    int left = 0;
    for (char& place : id) {
        if (place != 'x') continue;
        // One draw serves eight digits, so the 30 open places take four draws.
        if (left == 0) digits = Seeded(), left = 8;
        place = "0123456789abcdef"[digits & 15];
        digits >>= 4;
        --left;
    }
    return id;
}

} // namespace Tallow::QuillEngine
