#include "app/client/LanguageDownload.h"
#include "tests/core/HttpTestServer.h"
#include "tests/modules/DeviceTest.h"

namespace Marrowvale {
namespace {

struct Reports final : Analytics::ISessionAnalytics {
    void DownloadLanguageTimeoutError(int32_t count, int64_t) override { timeouts = count; }
    void DownloadLanguageUnexpectedError(int64_t) override { hasUnexpectedError = true; }

    int32_t timeouts = 0;
    bool hasUnexpectedError = false;
};

class LanguageDownloadTest : public DeviceTest {
protected:
    // Restores the build settings that DeviceTest has replaced, because later tests need them to load asset bundles.
    ~LanguageDownloadTest() override {
        BuildSettings::SetCurrent(BuildSettings::LoadDevelopmentSet(Platform::LocalFolder() / "settings.json"));
    }

    Reports Download(const std::string& url) {
        Reports reports;
        const RemoteAssetsClient client(engine, url, "tennis", 7);
        auto downloading = DownloadLocalization(texts, client, reports, 3);
        downloading.Start();
        EXPECT_TRUE(Until([&] { return downloading.IsDone(); }));
        return reports;
    }

    LocalizationManager& texts = engine.scenes.Create("texts").Add<LocalizationManager>();
};

TEST_F(LanguageDownloadTest, DownloadIsRetriedOnlyAfterNetworkErrors) {
    const Reports lost = Download("http://127.0.0.1:1");
    EXPECT_EQ(lost.timeouts, 3);
    EXPECT_FALSE(lost.hasUnexpectedError);

    HttpTestServer server([](const auto&) { return HttpTestServer::Response{500}; });
    const Reports refused = Download(server.Url(""));
    EXPECT_EQ(refused.timeouts, 0);
    EXPECT_TRUE(refused.hasUnexpectedError);
    EXPECT_EQ(server.Requests().size(), 1u);
}

}  // namespace
}  // namespace Marrowvale
