/*
 * Checks that Xor works in place and that a second pass restores the input; 60 bytes cover the
 * 25-byte key twice and then ten bytes more.
 */
#include "platform/core/CryptExtention.h"
#include <gtest/gtest.h>

using namespace Tallow;

TEST(CryptExtention, ScramblesWithAKeyOf25BytesAndRestores) {
    std::vector<uint8_t> data(60, 0); // zeros come out as the key itself
    SimpleCrypt::CryptExtention::Xor(data);
    for (size_t i = 0; i < data.size(); ++i) {
        EXPECT_TRUE(data[i] > ' ' && data[i] <= '~') << i;
        EXPECT_EQ(data[i], data[i % 25]) << i;
    }
    SimpleCrypt::CryptExtention::Xor(data);
    EXPECT_EQ(data, std::vector<uint8_t>(60, 0));
}
