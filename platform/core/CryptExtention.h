#pragma once
#include <cstdint>
#include <span>

/// Keeps level files from being read at a glance. It is no protection.
namespace Tallow::SimpleCrypt::CryptExtention {

/// Scrambles the bytes in place; done twice, they are as they were.
void Xor(std::span<uint8_t> data);

} // namespace Tallow::SimpleCrypt::CryptExtention
