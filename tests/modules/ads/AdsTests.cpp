#include "core/device/PlayerProfile.h"
#include "metagame/caches/CacheCollection.h"
#include "modules/ads/AdsManager.h"
#include "modules/ads/SimulatedAdNetwork.h"
#include "net/metagame/NullMetagameClient.h"
#include "tests/metagame/caches/CachesTest.h"

using namespace Marrowvale;
using testing::ElementsAre;

namespace Metagame {
namespace {

// A fake connection to the back-end that answers every request immediately.
class PromptConnection final : public Gameplay::NullMetagameClient {
public:
    bool IsConnected() const override { return true; }
    void Request(const std::string& route, const boost::json::object& body, Success success, Failure,
                 std::optional<int>) override {
        requests.push_back(route + " " + std::string(body.at("adsPlacementType").as_string()));
        success(reply);
    }

    boost::json::object reply;
    std::vector<std::string> requests;
};

class AdsTest : public CachesTest {
protected:
    AdsTest() {
        caches->UpdatePlayerCache(PlayerPayload());
        services->caches = caches;
        provider = GoogleAdMobManager::Instance(engine);
        network->seconds = 0.0f;
    }
    void Pass(int frames = 20) {
        for (int i = 0; i < frames; ++i) {
            clock->Advance(0.1);
            engine.RunFrame();
        }
    }
    auto Note() {
        return [this](const std::string& key, const std::string& code) { told.push_back(key + code); };
    }

    Platform::ManualClock* clock = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clock)};
    PromptConnection connection;
    ClientQueue queue{connection, [](auto, auto then) { then(); }};
    const std::shared_ptr<ClientServices> services{
        new ClientServices{engine, connection, queue, configuration, texts, account}};
    const std::shared_ptr<SimulatedAdNetwork> network = std::make_shared<SimulatedAdNetwork>(engine);
    GoogleAdMobManager* provider = nullptr;
    std::vector<std::string> told;
};

TEST_F(AdsTest, RewardsOnlyVideosWatchedToTheEnd) {
    using Outcome = SimulatedAdNetwork::Outcome;
    AdsManager ads(services);
    const auto watch = [&] {
        ads.StoreAdReward([this] { told.push_back("reward"); }, Note());
        Pass();
        return std::exchange(told, {});
    };
    EXPECT_THAT(watch(), ElementsAre("failed_to_load_video_ad")) << "reported only once";
    provider->Init(network);
    Pass();
    EXPECT_TRUE(ads.CanWatchVideo());
    EXPECT_THAT(watch(), ElementsAre("reward"));

    // The next video is already loaded, so it still plays to the end. Only later videos get the new outcome.
    network->outcome = Outcome::ClosedEarly;
    watch();
    EXPECT_THAT(watch(), ElementsAre("failed_to_complete_video_ad"));
    network->outcome = Outcome::FailsToShow;
    watch();
    watch();
    EXPECT_THAT(watch(), ElementsAre("failed_to_complete_video_ad"));
    EXPECT_FALSE(ServiceOf<VolatilePreferences>(engine).WaitingForVideoResponse);
}

TEST_F(AdsTest, ShowsOneVideoAtATime) {
    AdsManager ads(services);
    network->seconds = 1.0f;
    provider->Init(network);
    Pass();
    ads.WatchAdsPassCard([this] { told.push_back("first"); }, Note());
    ads.StoreAdReward([this] { told.push_back("second"); }, Note());
    EXPECT_THAT(told, ElementsAre("waiting_for_video_response"));
    Pass();
    EXPECT_THAT(told, ElementsAre("waiting_for_video_response", "first"));
}

TEST_F(AdsTest, IgnoresVideosStartedBeforeARestart) {
    network->seconds = 1.0f;
    provider->Init(network);
    Pass();
    std::optional<AdsManager> ads(std::in_place, services);
    ads->LoseMatchAdsReward([this] { told.push_back("reward"); }, Note());
    ads.emplace(services);
    Pass();
    EXPECT_THAT(told, ElementsAre());
    ads->LoseMatchAdsReward([this] { told.push_back("next"); }, Note());
    Pass();
    EXPECT_THAT(told, ElementsAre("next"));
}

TEST_F(AdsTest, GivesFreeStringsWithoutAVideo) {
    AdsManager ads(services);
    connection.reply = {{"stringId", "string-spring"}, {"stringQuantity", 3}, {"remainingVideos", 4}};
    ads.GetFreeStrings(
        [this](const std::string& id, int32_t quantity, int32_t) { told.push_back(id + std::to_string(quantity)); },
        Note());
    Pass();
    EXPECT_THAT(told, ElementsAre("string-spring3"));
    EXPECT_THAT(connection.requests, ElementsAre("metagame.gameAdsHandler.videoWatched freeStringsVideoAds"));
    EXPECT_EQ(caches->PlayerInventoryCache.GetCopiesOwned("string-spring"), 3);
    EXPECT_EQ(caches->PlayerCache.RemainingAdsVideos(), 4);
}

TEST_F(AdsTest, ShowsNoVideosWithoutConsent) {
    network->consent = AdConsent::Required;
    provider->Init(network);
    Pass();
    EXPECT_FALSE(provider->IsReady());
}

}  // namespace
}  // namespace Metagame
