#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/config/BuildInfo.h"
#include "core/device/MailUtil.h"
#include "core/device/PlayerProfile.h"
#include "core/device/Region.h"
#include "platform/data/Files.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/core/TestSettings.h"

using namespace Marrowvale;
using testing::ElementsAre;
using testing::EndsWith;
using testing::StartsWith;

namespace {

class DeviceTest : public testing::Test {
protected:
    DeviceTest() { UseTestSettings(); }
    std::unique_ptr<Platform::Engine> Start() {
        auto engine = std::make_unique<Platform::Engine>();
        engine->application.shippedPath = folder / "shipped";
        engine->application.dataPath = folder / "data";
        return engine;
    }
    TemporaryFolder folder;
};

TEST_F(DeviceTest, DetectsThatTheBuildNumberHasChanged) {
    auto engine = Start();
    EXPECT_EQ(BuildInfo::Instance(*engine)->BuildNumber(), "1") << "the default without BuildInfo.txt";
    EXPECT_FALSE(BuildInfo::Instance(*engine)->HasBuildNumberChanged());

    Platform::WriteFile(folder / "shipped/resources/BuildInfo.txt",
                        "[BuildInfo]\r\nAppVersion: 1.2.3\n\nno colon\nBuildNumber : 45 \nBuildDate: 2024-01-02 "
                        "10:11:12\nIsRetail: TRUE");
    engine = Start();
    EXPECT_EQ(BuildInfo::Instance(*engine)->AppVersion(), "1.2.3");
    EXPECT_EQ(BuildInfo::Instance(*engine)->BuildNumber(), "45");
    EXPECT_TRUE(BuildInfo::Instance(*engine)->HasBuildNumberChanged());
    engine = Start();
    EXPECT_FALSE(BuildInfo::Instance(*engine)->HasBuildNumberChanged());

    const auto data = BuildInfoData::Load(Platform::ReadFile(folder / "shipped/resources/BuildInfo.txt"));
    EXPECT_EQ(data.BuildDate, "2024-01-02 10:11:12");
    EXPECT_TRUE(data.IsRetail);
    EXPECT_EQ(BuildInfoData::Load(data.ToString()).ToString(), data.ToString());
    EXPECT_THROW(BuildInfoData::Load("AppVersion: 1"), Platform::DataError);
    EXPECT_THROW(BuildInfoData::Load("[BuildInfo]\nIsRetail: perhaps"), Platform::DataError);
}

TEST_F(DeviceTest, ReadsTheShippedDeviceProfile) {
    std::filesystem::create_directories(folder / "shipped");
    std::filesystem::copy("assets/resources", folder / "shipped/resources");
    auto engine = Start();
    EXPECT_EQ(Region::Instance(*engine)->Id(), "GB");

    const auto path = folder / "shipped/resources/DeviceProfile.json";
    std::string text = Platform::ReadFile(path);
    Platform::WriteFile(path, text.replace(text.find("\"GB\""), 4, "\"FR\""));
    engine->Pause(false);
    EXPECT_EQ(Region::Instance(*engine)->Id(), "FR");
}

TEST_F(DeviceTest, RegionFollowsTheDesktopsLocale) {
    std::filesystem::create_directories(folder / "shipped");
    std::filesystem::copy("assets/resources", folder / "shipped/resources");
    auto engine = Start();
    Region& region = *Region::Instance(*engine);
    constexpr const char* Cases[][3] = {{"de_AT.UTF-8@euro", "de", "AT"}, {"de", "de", "GB"}, {"zh_TW", "zh", "TW"},
                                        {"C.UTF-8", "en", "GB"},          {"", "en", "GB"},   {"POSIX", "en", "GB"}};
    for (const auto& [name, language, country] : Cases) {
        region.SetDesktopLocale(name);
        engine->Pause(false);
        EXPECT_EQ(region.Locale(), language) << name;
        EXPECT_EQ(region.Id(), country) << name;
    }
}

TEST_F(DeviceTest, ReportsChangesOfThePlayerId) {
    auto engine = Start();
    auto& profile = ServiceOf<PlayerProfile>(*engine);
    std::vector<std::string> heard;
    const auto subscription = profile.PlayerIdChanged.Add([&] { heard.push_back(profile.PlayerId()); });
    for (const char* id : {"", "a", "a", "b"}) profile.SetPlayerId(id);
    EXPECT_THAT(heard, ElementsAre("a", "b"));
    engine = Start();
    EXPECT_EQ(ServiceOf<PlayerProfile>(*engine).PlayerId(), "b");
}

TEST_F(DeviceTest, SupportMailDescribesDeviceAndPlayer) {
    DeviceProfile device;
    device.Model = "M+1";
    const std::string link = Utils::MailUtil::SupportMailLink({}, device, "Help me", "Tell", "id");
    EXPECT_THAT(link, StartsWith("mailto:support@localhost?subject=%5BTennis%5D%20Help%20me&body=Tell%0D%0A"));
    EXPECT_THAT(link, testing::HasSubstr("Device%3A%20M%2B1%20%28%29"));
    EXPECT_THAT(link, EndsWith("UserID%3A%20id%0D%0A%0D%0A"));
}

}  // namespace
