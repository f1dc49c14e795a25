#include "core/tasks/Singleton.h"
#include "gameplay/court/controls/CourtView.h"
#include "gameplay/court/controls/StageTouchScreen.h"
#include "gameplay/court/plain/PlainCourt.h"
#include "match/client/local/LocalMatchManager.h"
#include "match/client/results/MatchRewardHandlers.h"
#include "match/client/scripted/WindowFinger.h"
#include "tests/metagame/caches/CachesTest.h"

namespace Gameplay {
namespace {

class LocalMatchTest : public Metagame::CachesTest {
protected:
    LocalMatchTest() {
        engine.application.dataPath = folder / "data";
        Platform::Stage::Create(engine, {.display = Platform::StageSettings::Display::None});
        match.touchScreen = &Marrowvale::ServiceOf<StageTouchScreen>(engine);
        match.view = &Marrowvale::ServiceOf<CourtView>(engine);
        caches->UpdatePlayerCache(PlayerPayload());
    }

    // A finger plays it to its end.
    MatchResults Play(LocalMatch& lesson) {
        MatchResults results;
        lesson.Client().OnMatchEnded([&](const Server::MatchEndedMessage& message) { results = message.Result; });
        lesson.Play({AddPlainCamera, [](MatchPresentation& presentation) { AddScriptedFinger(presentation, 3); }}, {});
        for (int frame = 0; frame < 60 * 600 && results.size() == 0; ++frame) {
            clockOfEngine->Advance(1.0 / 60.0);
            engine.RunFrame();
        }
        return results;
    }

    Platform::ManualClock* clockOfEngine = new Platform::ManualClock;
    Platform::Engine engine{std::unique_ptr<Platform::Clock>(clockOfEngine)};
    const Platform::Subscription failures =
        engine.onException.Add([](const std::string& error) { ADD_FAILURE() << error; });
    GameplayParametersManager parameters;
    MatchServices match{engine, parameters, configuration, caches->Configs->ItemsConfig, caches->Configs->TourConfig};
    std::vector<std::string> finished;
    const LocalMatchManager manager{{match, caches->PlayerCache, caches->PlayerInventoryCache, texts,
                                     [this](const std::string& tutorial, int32_t step, const auto& success) {
                                         finished.push_back(tutorial + " " + std::to_string(step));
                                         success(Json(R"({"reward": {"trophies": 7, "softCurrency": 120}})"));
                                     }}};
};

// The bot's points do not count, so the player must win; the back-end says what that is worth.
TEST_F(LocalMatchTest, TheShortMatchIsWonAndRewarded) {
    const auto lesson = manager.CreateOnboardShortLocalMatch(LocalMatchManager::GetShortMatchConfig());
    const MatchResults results = Play(*lesson);
    ASSERT_EQ(results.size(), 2u);
    const auto& own = results.at("ana");
    EXPECT_GE(own.Score, 2);
    EXPECT_EQ(results.at(PlayerMatchmakingProfile::BOT_ID).Score, 0);
    EXPECT_EQ(own.Trophies, 47);
    EXPECT_EQ(own.SoftCurrency, 1120);
    EXPECT_THAT(finished, testing::ElementsAre("gameplay_startup_tutorial 2"));
}

}  // namespace
}  // namespace Gameplay
