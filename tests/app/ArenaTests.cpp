#include "backend/storage/Script.h"
#include "core/bundles/BundleCache.h"
#include "court/hud/PlayerActions.h"
#include "ecs/generated/components/rules.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/UIMatchViewController.h"
#include "tests/app/ServedGameTest.h"

namespace App {
namespace {

using namespace Marrowvale;

// Two who play each other, and come further than they were.
class ArenaTest : public ServedGameTest {
protected:
    ArenaTest() : ServedGameTest({.patience = std::chrono::minutes(5)}) {}

    void BothBegin(const std::string& accounts) {
        Enter(*this);
        OpenOther();
        ASSERT_TRUE(PassUntilBothAreInTheHub());
        Backend::RunScript(engine.application.dataPath / "servers", "UPDATE players SET " + accounts);
        Restart();
        other->Restart();
        ASSERT_TRUE(PassUntilBothAreInTheHub());
    }
    static const Metagame::CacheCollection& CachesOf(GameWindow& window) {
        return *window.game->Initializer()->Caches();
    }
    static UIMatchViewController* MatchOf(GameWindow& window) {
        return dynamic_cast<UIMatchViewController*>(window.game->Initializer()->Wireframe().CurrentViewController());
    }
    static int PointsOf(GameWindow& window) {
        const auto* match = MatchOf(window);
        if (!match) return 0;
        const auto& score =
            match->World().Contexts().gameState().GetGroup(GameStateMatcher::ECSGameState).SingleEntity()->eCSScore();
        return score.ScoreTeamA + score.ScoreTeamB;
    }
    void BothFindEachOther() {
        Pass(1);
        Tap("PLAY");
        other->Tap("PLAY");
        ASSERT_TRUE(PassUntilBothSee("MatchView", 60));
    }
    // After the first point: before it a victory would bring nothing.
    void LetGiveUp(GameWindow& loser) {
        ASSERT_TRUE(PassUntil([this] { return PointsOf(*this) > 0 && PointsOf(*other) > 0; }, 120));
        Gameplay::GiveUp(MatchOf(loser)->World().Contexts());
        ASSERT_TRUE(PassUntilBothSee("continueButton", 30));
        Pass(1);
    }
    void BothGoBack() {
        Tap("continueButton");
        other->Tap("continueButton");
        ASSERT_TRUE(PassUntilBothAreInTheHub());
    }
    static std::string TourOf(GameWindow& window) {
        const auto& caches = CachesOf(window);
        return caches.PlayerCache.HighestAvailableTour(caches.Configs->TourConfig).TourId;
    }
};

// A download that stands still, as if another window had begun it.
std::shared_ptr<Platform::FolderLock> HoldDownload(const GameWindow& window, const std::string& bundle) {
    const auto& folder = window.engine.application.temporaryCachePath;
    return Gameplay::BundleCache(folder / Gameplay::AssetBundleCollection::DefaultPath).TryLock({.Name = bundle});
}

TEST_F(ArenaTest, IsOpenAtOnceThoughItHasStillToCome) {
    ASSERT_NO_FATAL_FAILURE(BothBegin(
        R"(softCurrency = 9000, trophies = 990, maxTrophies = 990, tours = '{"Tour1": {}, "Tour2": {}, "Tour3": {}}')"));
    auto downloads = std::pair(HoldDownload(*this, "canyonarena"), HoldDownload(*other, "canyonarena"));
    ASSERT_NO_FATAL_FAILURE(BothFindEachOther());
    ASSERT_TRUE(PassUntilMatchHasEnded());
    ASSERT_TRUE(PassUntilBothSee("continueButton", 10));
    const bool hasWon = Sees("VICTORY");
    GameWindow &winner = hasWon ? *this : *other, &loser = hasWon ? *other : *this;
    EXPECT_EQ(TourOf(winner), "Tour4");
    EXPECT_EQ(TourOf(loser), "Tour3");

    for (GameWindow* window : {&winner, &loser}) {
        window->Touch(*window->All<UIEndMatchView>().at(0)->rematchButton);
        Pass(0.5);
    }
    ASSERT_TRUE(PassUntilBothSee("Starts in", 15));
    EXPECT_FALSE(winner.Sees("RemoteDownloadPopupView")) << winner.See();
}

}  // namespace
}  // namespace App
