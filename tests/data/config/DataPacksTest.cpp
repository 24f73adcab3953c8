#include "data/config/CryptoService.h"
#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"
#include "data/economy/PaymentConfig.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"

#include <gtest/gtest.h>
#include <zip.h>

using namespace Tallow;

namespace {

std::string Zip(const std::vector<std::pair<std::string, std::string>>& files) {
    auto path = std::filesystem::temp_directory_path() / "pack.zip";
    std::filesystem::remove(path);
    zip_t* zip = zip_open(path.c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, text] : files)
        zip_file_add(zip, name.c_str(), zip_source_buffer(zip, text.data(), text.size(), 0),
                     ZIP_FL_ENC_UTF_8);
    zip_close(zip);
    return *Files::Read(path);
}

class DataPacksTest : public testing::Test {
protected:
    EncryptedResourceProvider& packs = EncryptedResourceProvider::Instance();
    std::filesystem::path file = EncryptedResourceProvider::VersionFolder() / "config/common/payments.json";
    DataPacksTest() { packs.Reset(); }

    static int Price() {
        DataHolder::Instance().LoadConfigs();
        return DataHolder::Instance().TryGetData<PaymentConfig>()->StartDiscountLevel;
    }
};

TEST_F(DataPacksTest, ADownloadedPackWinsUntilItIsDamaged) {
    int builtIn = Price();
    packs.EncryptZip(Zip({{"payments.json", R"({"StartDiscountLevel": 77})"}}), PackFolder("config/common"));
    packs.Save();
    auto old = DataHolder::Instance().TryGetData<PaymentConfig>();
    EXPECT_EQ(Price(), 77);
    EXPECT_EQ(old->StartDiscountLevel, builtIn) << "a record that someone holds stays as it was";
    EXPECT_EQ(EncryptedResourceProvider().Decrypt(file), R"({"StartDiscountLevel": 77})")
        << "also after a restart";

    std::string bytes = *Files::Read(file);
    EXPECT_EQ(bytes.find("Discount"), std::string::npos);
    bytes[3] ^= 1;
    Files::Write(file, bytes);
    EXPECT_EQ(Price(), builtIn);

    packs.Encrypt("{\"StartDiscountLevel\": ", file); // whole, but no JSON
    EXPECT_EQ(Price(), builtIn);
}

TEST_F(DataPacksTest, APackNeverWritesOutsideItsFolder) {
    EXPECT_THROW(packs.EncryptZip(Zip({{"good.json", "{}"}, {"../bad.json", "{}"}}), PackFolder("config")),
                 FormatError);
    EXPECT_FALSE(std::filesystem::exists(PackFolder("config") / "good.json"));
    for (const char* key : {"", "/etc", "config/../..", "config//common", "."})
        EXPECT_THROW(PackFolder(key), FormatError) << key;
}

TEST_F(DataPacksTest, ADamagedArchiveIsRefused) {
    std::string archive = Zip({{"payments.json", "77"}}); // too short to be compressed
    archive.replace(archive.find("77"), 2, "78");
    EXPECT_THROW(packs.EncryptZip(archive, PackFolder("config/common")), FormatError);
    EXPECT_FALSE(std::filesystem::exists(file));
}

TEST(CryptoServiceTest, WritesDigestsAsTheServerDoes) {
    EXPECT_EQ(CryptoService().SHA1HashStringForUTF8String("abc"), "a9993e364706816aba3e25717850c26c9cd0d89d");
}

TEST_F(DataPacksTest, WithoutItsKeyTheCacheStartsAnew) {
    packs.Encrypt("{}", file);
    Preferences::DeleteKey("ResourcesInfo");
    EncryptedResourceProvider next;
    EXPECT_FALSE(std::filesystem::exists(file));
}

} // namespace
