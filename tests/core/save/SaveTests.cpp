#include <gtest/gtest.h>
#include <sys/resource.h>

#include <boost/json.hpp>
#include <csignal>

#include "core/save/SaveFiles.h"
#include "core/util/SaveUtils.h"
#include "platform/data/Files.h"
#include "platform/data/JsonText.h"
#include "tests/core/TemporaryFolder.h"

using namespace Marrowvale;
using Platform::DataError;

enum class Surface { Hard, Clay, Grass };
template <>
struct Platform::Json::EnumNames<Surface> {
    static constexpr std::pair<const char*, Surface> Names[] = {
        {"Hard", Surface::Hard}, {"Clay", Surface::Clay}, {"Grass", Surface::Grass}};
};

namespace {

SaveDocument Document(std::string_view json, int32_t version = 3) {
    return {version, Platform::Json::Parse(json).as_object()};
}

TEST(SaveDocument, RoundTripsAndStoresEachKeyOnce) {
    const SaveDocument document =
        Document(R"({"a":{"score":1.5,"gone":null},"b":{"score":-2.0},"list":["x",true,null,{"score":3.0}]})");
    const std::string bytes = document.ToRawBytes();
    EXPECT_EQ(bytes.find("score"), bytes.rfind("score"));
    const SaveDocument read = SaveDocument::FromRawBytes(bytes);
    EXPECT_EQ(read.Version, 3);
    EXPECT_EQ(Platform::Json::Write(read.Root),
              Platform::Json::Write(
                  Document(R"({"a":{"score":1.5},"b":{"score":-2.0},"list":["x",true,{"score":3.0}]})").Root));
    EXPECT_EQ(FromBase64String(ToBase64String(read.Root)), read.Root);
    EXPECT_FALSE(FromBase64String(""));
    SaveDocumentAsset asset;
    asset.SetDocument(document);
    EXPECT_EQ(asset.Document().Version, 3);
    EXPECT_EQ(asset.Document().Root, read.Root);

    for (size_t size = 1; size < bytes.size(); ++size) {
        EXPECT_THROW(SaveDocument::FromRawBytes(bytes.substr(0, size)), DataError) << size;
    }
    EXPECT_THROW(Document(R"({"$5":1})").ToRawBytes(), DataError) << "the key looks like a reference";
    EXPECT_NO_THROW(Document(R"({"$-1":1,"$x":2})").ToRawBytes());
}

TEST(SaveDocument, RoundTripsDatesAndTimeSpans) {
    const DateTime date = *ParseDateTime("2024-02-29T14:07:09.123Z");
    EXPECT_EQ(SaveUtils::LoadDateTime(SaveUtils::SaveDateTime(date), {}), date);
    EXPECT_EQ(SaveUtils::LoadDateTime("text", date), date);
    EXPECT_EQ(SaveUtils::LoadDateTime(864e9, date), *ParseDateTime("0001-01-02T00:00:00Z"));
    for (const double ticks : {-1e30, -1.0, 3155378976e9, 1e30}) {
        EXPECT_EQ(SaveUtils::LoadDateTime(ticks, date), date) << ticks << " is out of range";
    }
    const TimeSpan span = -std::chrono::hours(49) - std::chrono::milliseconds(5);
    EXPECT_EQ(SaveUtils::LoadTimeSpan(SaveUtils::SaveTimeSpan(span)), span);
}

TEST(SaveFiles, DamagedFileIsReplacedByItsBackup) {
    const TemporaryFolder folder;
    const std::filesystem::path path = folder / "game", file = folder / "game.bin";
    for (const std::string_view key : {"", "a key"}) {
        ASSERT_TRUE(SaveFiles::Save(path, Document("{}", 1), key));
        ASSERT_TRUE(SaveFiles::Save(path, Document("{}", 2), key));
        EXPECT_EQ(SaveFiles::Load(path, key)->Version, 2);
        std::string bytes = Platform::ReadFile(file);
        bytes.back() ^= 1;
        Platform::WriteFile(file, bytes);
        EXPECT_EQ(SaveFiles::Load(path, key)->Version, 1);
        std::filesystem::remove(file);
        EXPECT_EQ(SaveFiles::Load(path, key)->Version, 1);
    }
    EXPECT_FALSE(SaveFiles::Load(path)) << "an encrypted file needs its key";
    EXPECT_FALSE(SaveFiles::Save(path, {}, "abc"));
}

TEST(SaveFiles, FullDiskKeepsTheIntactBackup) {
    const TemporaryFolder folder;
    const std::filesystem::path path = folder / "game";
    ASSERT_TRUE(SaveFiles::Save(path, Document("{}", 1)));
    ASSERT_TRUE(SaveFiles::Save(path, Document("{}", 2)));
    Platform::WriteFile(folder / "game.bin", "damaged");

    rlimit limit;
    getrlimit(RLIMIT_FSIZE, &limit);
    const rlimit full{1 << 24, limit.rlim_max};
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    EXPECT_FALSE(SaveFiles::Save(path, {3, {{"text", std::string(full.rlim_cur, 'x')}}}));
    setrlimit(RLIMIT_FSIZE, &limit);
    signal(SIGXFSZ, handler);
    EXPECT_EQ(SaveFiles::Load(path)->Version, 1);
}

TEST(SaveFiles, TextsAreEncryptedWithAKey) {
    const TemporaryFolder folder;
    SaveFiles::WriteText(folder / "text", "secret", "Grüße");
    EXPECT_EQ(SaveFiles::ReadText(folder / "text", "secret"), "Grüße");
    EXPECT_EQ(Platform::ReadFile(folder / "text").size(), 16u);
}

TEST(SaveUtils, EnumValuesAreStoredByName) {
    using namespace Core::SaveUtils;
    EXPECT_EQ(SaveEnum(Surface::Clay), "Clay");
    for (const Surface surface : {Surface::Hard, Surface::Grass, static_cast<Surface>(7)})
        EXPECT_EQ(LoadEnum<Surface>(SaveEnum(surface)), surface);
    EXPECT_EQ(LoadEnum<Surface>(std::nullopt), Surface::Hard);
    EXPECT_THROW(LoadEnum<Surface>("Ice"), DataError);
}

}  // namespace
