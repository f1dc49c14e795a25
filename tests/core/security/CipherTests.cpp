#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "core/security/AES256.h"
#include "core/security/Base64.h"
#include "core/security/CryptoUtil.h"
#include "core/security/HashedNames.h"
#include "platform/data/DataError.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"

using namespace Marrowvale;
using namespace Utils;
using Platform::DataError;
using testing::UnorderedElementsAre;

namespace {

class CipherTest : public testing::Test {
protected:
    CipherTest() { UseTestSettings(); }
    std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto& entry : std::filesystem::directory_iterator(folder.path))
            names.push_back(entry.path().filename());
        return names;
    }
    TemporaryFolder folder;
};

TEST_F(CipherTest, IsCompatibleWithTheOpenSslTool) {
    const std::string plain = "Zoë plays\n" + std::string(1000, 'x');
    Platform::WriteFile(folder / "ours", AES256::Encrypt(plain, "phrase", true));
    Platform::WriteFile(folder / "plain", plain);
    const std::string enter =
        "cd " + folder.path.string() + " && openssl enc -aes-256-cbc -md md5 -a -A -pass pass:phrase ";
    ASSERT_EQ(std::system((enter + "-d -in ours -out decrypted 2>/dev/null").c_str()), 0);
    EXPECT_EQ(Platform::ReadFile(folder / "decrypted"), plain);
    ASSERT_EQ(std::system((enter + "-in plain -out theirs 2>/dev/null").c_str()), 0);
    EXPECT_EQ(AES256::Decrypt(Platform::ReadFile(folder / "theirs"), "phrase"), plain);
}

TEST_F(CipherTest, TheSaltIsRandomOrFixed) {
    EXPECT_EQ(CryptoUtil::Encrypt("abc", "", false), CryptoUtil::Encrypt("abc", "test-pass-phrase", false));
    const std::string one = CryptoUtil::Encrypt("abc"), other = CryptoUtil::Encrypt("abc");
    EXPECT_NE(one, other);
    EXPECT_EQ(CryptoUtil::DecryptString(one), "abc");
    EXPECT_EQ(CryptoUtil::DecryptString(other), "abc");
}

TEST_F(CipherTest, DamagedTextsAreRejected) {
    const std::string good = CryptoUtil::Encrypt("abc");
    EXPECT_THROW(CryptoUtil::Decrypt("no Base64!"), DataError);
    EXPECT_THROW(CryptoUtil::Decrypt(EncodeBase64("Salted__1234")), DataError);
    EXPECT_THROW(CryptoUtil::Decrypt(good.substr(0, good.size() - 4)), DataError);
    EXPECT_EQ(CryptoUtil::Decrypt(EncodeBase64("something else")), std::nullopt);
    EXPECT_EQ(CryptoUtil::Decrypt(""), std::nullopt);
    EXPECT_THROW(CryptoUtil::DecryptString(""), DataError);
    // Decrypting with the wrong phrase usually throws an error. It can succeed by chance, but never returns the
    // original text.
    try {
        EXPECT_NE(CryptoUtil::Decrypt(good, "another phrase"), "abc");
    } catch (const DataError&) {
    }
}

TEST_F(CipherTest, ConvertsBase64AndHexadecimal) {
    for (const char* text : {"", "a", "ab", "abc", "\xff\xfe\xfd\xfc"})
        EXPECT_EQ(DecodeBase64(EncodeBase64(text)), text);
    EXPECT_EQ(EncodeBase64("light w"), "bGlnaHQgdw==");
    EXPECT_TRUE(CryptoUtil::IsBase64("bGln"));
    for (const char* text : {"", "bGlna", "bGl aHQg", "bG=n", "b===", "bGln\n"})
        EXPECT_FALSE(CryptoUtil::IsBase64(text)) << text;
    EXPECT_EQ(CryptoUtil::ByteToHex("\x0a\xff"), "0AFF");
    EXPECT_EQ(CryptoUtil::HexToByte("0aFF1"), "\x0a\xff");
    EXPECT_THROW(CryptoUtil::HexToByte("0g"), DataError);
}

TEST_F(CipherTest, NamesAreHashedWithTheSalt) {
    EXPECT_EQ(MD5Util::Hash("assets"), MD5Util::Hash("assets"));
    EXPECT_THAT(MD5Util::Hash("assets"), testing::MatchesRegex("[0-9A-F]{32}"));
    const std::string before = MD5Util::Hash("assets");
    BuildSettings other = BuildSettings::Current();
    other.nameSalt = "another";
    BuildSettings::SetCurrent(other);
    EXPECT_NE(MD5Util::Hash("assets"), before);
}

TEST_F(CipherTest, HashesNamesAndScramblesTextsOfShippedFiles) {
    const auto hashed = [](const char* name) { return MyBundleStream::GetHashedName(name, ".bytes"); };
    Platform::WriteFile(folder / "arena", "1");
    Platform::WriteFile(folder / "arena.manifest", "2");
    Platform::WriteFile(folder / "old.bytes", "3");
    TemporaryFolder elsewhere;
    const auto names = elsewhere / "names.txt";
    MyBundleStream::HashDir(folder.path, names);
    EXPECT_THAT(Names(), UnorderedElementsAre(hashed("arena")));
    EXPECT_EQ(Platform::ReadFile(names), hashed("arena") + " \t=> arena");
    MyBundleStream::HashDir(folder.path, names);
    EXPECT_THAT(Names(), UnorderedElementsAre(hashed("arena"))) << "without new files, nothing is deleted";

    Platform::WriteFile(folder / "en-US.json", "{}");
    MyBundleStream::HashLocalization(folder.path, names);
    EXPECT_THAT(Names(), UnorderedElementsAre(hashed("arena"), hashed("en-US.json")));
    const std::string scrambled = Platform::ReadFile(folder / hashed("en-US.json"));
    EXPECT_NE(scrambled, "{}");
    EXPECT_EQ(MyBundleStream::EncryptData(scrambled), "{}");

    // This text is larger than the buffers of files and streams.
    const std::string text(100'000, 'x');
    MyBundleStream::Stream(folder / "file", std::ios::out) << text;
    EXPECT_EQ(MyBundleStream::EncryptData(Platform::ReadFile(folder / "file")), text);
    std::ostringstream plain;
    plain << MyBundleStream::Stream(folder / "file").rdbuf();
    EXPECT_EQ(plain.str(), text);
    EXPECT_EQ(CryptoUtil::Reverse("aé네"), "네éa");
}

}  // namespace
