#include <condition_variable>
#include <mutex>
#include <set>

#include "backend/storage/Script.h"
#include "core/bundles/BundleCache.h"
#include "core/config/EnvironmentData.h"
#include "court/hud/PlayerActions.h"
#include "ecs/generated/components/rules.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "metagame/clients/probe/AccountText.h"
#include "modules/links/ReplayLink.h"
#include "net/transport/KcpTransport.h"
#include "platform/data/Files.h"
#include "scene/art/OutfitDownloads.h"
#include "screens/download/UIRemoteDownloadPopupViewController.h"
#include "screens/matches/UIEndMatchViewController.h"
#include "screens/matches/UIMatchViewController.h"
#include "screens/matches/log/UIMatchLogViewCell.h"
#include "screens/services/TourArenas.h"
#include "tests/app/DayOfWeek.h"
#include "tests/app/ServedGameTest.h"
#include "tests/backend/Assets.h"
#include "tests/core/HttpTestServer.h"
#include "tests/core/logging/HeardReports.h"

namespace App {
namespace {

using namespace Marrowvale;

// Tests how players unlock new arenas by winning matches against each other.
class ArenaTest : public ServedGameTest {
protected:
    explicit ArenaTest(HomeServers::Settings settings = {.patience = std::chrono::minutes(5)})
        : ServedGameTest(std::move(settings)) {}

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
    // Makes the loser forfeit after the match's first point. If they forfeited earlier, the winner would get no reward.
    void LetGiveUp(GameWindow& loser) {
        ASSERT_TRUE(PassUntil([this] { return PointsOf(*this) > 0 && PointsOf(*other) > 0; }, 300));
        Gameplay::ForfeitMatch(MatchOf(loser)->World().Contexts());
        ASSERT_TRUE(PassUntilBothHaveTheirResult(30));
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

// Blocks the download of an asset bundle until the returned lock is released, as if another window were downloading the
// same bundle.
std::shared_ptr<Platform::FolderLock> HoldDownload(const GameWindow& window, const std::string& bundle) {
    const auto& folder = window.engine.application.temporaryCachePath;
    return Gameplay::BundleCache(folder / Gameplay::AssetBundleCollection::DefaultPath).TryLock({.Name = bundle});
}

TEST_F(ArenaTest, WinnerUnlocksAnArenaBeforeItIsDownloaded) {
    ASSERT_NO_FATAL_FAILURE(BothBegin(
        R"(softCurrency = 9000, trophies = 990, maxTrophies = 990, tours = '{"Tour1": {}, "Tour2": {}, "Tour3": {}}')"));
    auto downloads = std::pair(HoldDownload(*this, "canyonarena"), HoldDownload(*other, "canyonarena"));
    ASSERT_NO_FATAL_FAILURE(BothFindEachOther());
    ASSERT_TRUE(PassUntilMatchHasEnded());
    ASSERT_TRUE(PassUntilBothHaveTheirResult(10));
    const bool hasWon = Sees("VICTORY");
    GameWindow &winner = hasWon ? *this : *other, &loser = hasWon ? *other : *this;
    EXPECT_EQ(TourOf(winner), "Tour4");
    EXPECT_EQ(TourOf(loser), "Tour3");

    // Both players agree on a rematch, but the loser's device can't reach the match server.
    auto& network = Net::KcpTransport::Instance(loser.engine)->settings.conditions;
    network.outageBegin = loser.engine.time.unscaledTime + 0.5;
    network.outageSeconds = 60;
    for (GameWindow* window : {&loser, &winner}) {
        window->Touch(*window->All<UIEndMatchView>().at(0)->rematchButton);
        Pass(0.5);
    }
    ASSERT_TRUE(PassUntil([&] { return winner.Sees("MatchmakingView"); }, 10)) << winner.See();
    Pass(4);
    EXPECT_FALSE(winner.Sees("RemoteDownloadPopupView")) << "the download must not delay the rematch";
    winner.Look("arena-1-rematch");
    ASSERT_TRUE(PassUntil([&] { return winner.IsInHub() && winner.Sees("RemoteDownloadPopupView"); }, 60))
        << winner.See();
    winner.Look("arena-2-download");
    winner.Touch(*winner.All<UIRemoteDownloadPopupView>().at(0)->close);
    Pass(1);
    EXPECT_TRUE(winner.engine.scenes.FindWithTag("GameplayArena"))
        << "the hub must show another arena until the download is complete";
    winner.Look("arena-3-hub");
    downloads = {};
    winner.Tap("PLAY");
    ASSERT_TRUE(PassUntil([&] { return winner.Sees("Looking for an opponent"); }, 20)) << winner.See();
    EXPECT_TRUE(winner.engine.scenes.Find("Canyon"));
    winner.Look("arena-4-search");
}

TEST_F(ArenaTest, ArenaDownloadDoesNotInterruptAReplay) {
    ASSERT_NO_FATAL_FAILURE(BothBegin(
        R"(softCurrency = 9000, trophies = 990, maxTrophies = 990, tours = '{"Tour1": {}, "Tour2": {}, "Tour3": {}}')"));
    auto download = HoldDownload(*this, "canyonarena");
    ASSERT_NO_FATAL_FAILURE(BothFindEachOther());
    ASSERT_NO_FATAL_FAILURE(LetGiveUp(*other));
    Tap("continueButton");
    ASSERT_TRUE(PassUntilSeen("RemoteDownloadPopupView", 60));

    const auto replay = std::filesystem::directory_iterator(engine.application.dataPath / "servers/replays")->path();
    Platform::Stage::Of(engine)->device.Open(
        ReplayLink{replay.stem(), CachesOf(*this).PlayerCache.PublicId()}.Address());
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    const Platform::Ref<Platform::SceneObject> court = engine.scenes.FindWithTag("GameplayArena");
    download.reset();
    const TourArenas& arenas = game->Initializer()->Screens()->services.arenas;
    ASSERT_TRUE(PassUntil([&] { return !arenas.WillNeedDownload("Tour4").needsDownload; }, 60));
    ASSERT_TRUE(PassUntilSeen("continueButton", 120));
    ASSERT_TRUE(court);

    Pass(1);
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_TRUE(engine.scenes.Find("Canyon"));
}

// Tests links to shared replays. The same match has three replays: the original, and two copies that are set in other
// arenas. In all three, the players wear an outfit whose download is blocked, so the game waits a few seconds before it
// starts the replay.
class SharedMatchTest : public ArenaTest {
protected:
    void SetUp() override {
        ASSERT_NO_FATAL_FAILURE(BothBegin("softCurrency = 9000"));
        ASSERT_NO_FATAL_FAILURE(BothFindEachOther());
        ASSERT_NO_FATAL_FAILURE(LetGiveUp(*other));
        ASSERT_NO_FATAL_FAILURE(BothGoBack());
        const std::string outfit = "skin-bruno-sunset";
        held = HoldDownload(*this, ServiceOf<OutfitDownloads>(engine).ModelBundle(outfit));
        own = std::filesystem::directory_iterator(replays)->path().stem();
        for (const std::string& copy : {std::string("Tour2"), std::string("Tour3"), own}) {
            CopyReplay(own, copy, [&](auto& match) {
                if (copy != own) match.tourId = copy;
                for (auto& player : match.profiles) player.equippedSkin = outfit;
            });
        }
    }
    void Follow(const std::string& replay) {
        Platform::Stage::Of(engine)->device.Open(ReplayLink{replay, CachesOf(*this).PlayerCache.PublicId()}.Address());
    }
    void ExpectMatchIn(const std::string& arena) {
        ASSERT_TRUE(PassUntilSeen("MatchView", 60));
        ASSERT_TRUE(PassUntilLoaded()) << See();
        EXPECT_TRUE(engine.scenes.Find(arena)) << arena;
    }
    void Skip() {
        Tap("skip");
        Pass(1);
    }

    const std::filesystem::path replays = engine.application.dataPath / "servers/replays";
    std::shared_ptr<Platform::FolderLock> held;
    std::string own;
};

TEST_F(SharedMatchTest, SharedReplaysPlayOneAfterAnother) {
    Follow("Tour2");
    Pass(1);
    Follow("Tour3");
    ASSERT_NO_FATAL_FAILURE(ExpectMatchIn("OldTown"));
    Skip();
    ASSERT_NO_FATAL_FAILURE(ExpectMatchIn("Garden"));
    Follow("Tour3");
    Skip();
    ASSERT_TRUE(PassUntilInHub());
    Pass(2);
    EXPECT_FALSE(Sees("MatchView")) << "a replay must not start again after the player has seen it";
}

// A replay server that holds back each replay until the test calls Bring() with the replay's name.
class SlowLine {
public:
    SlowLine(GameWindow& window, std::filesystem::path replays) : window(window), replays(std::move(replays)) {
        const auto& environment = window.game->Initializer()->Screens()->services.environment;
        const_cast<EnvironmentData&>(environment).ReplayUrl = server.Url("/replay");
        window.areDownloadsHeld = true;
    }
    SlowLine(const SlowLine&) = delete;
    ~SlowLine() { Bring(""); }

    // Lets the game download this replay, or all replays if the name is empty.
    void Bring(const std::string& replay) {
        const std::lock_guard lock(mutex);
        brought.insert(replay);
        window.areDownloadsHeld = !brought.contains("");
        change.notify_all();
    }

private:
    HttpTestServer::Response Answer(const HttpTestServer::Request& request) {
        const auto file = replays / std::filesystem::path(request.target).filename();
        std::unique_lock lock(mutex);
        change.wait(lock, [&] { return brought.contains("") || brought.contains(file.stem()); });
        if (!std::filesystem::exists(file)) return {.status = 404, .body = ""};
        return {.body = Platform::ReadFile(file)};
    }

    GameWindow& window;
    const std::filesystem::path replays;
    std::mutex mutex;
    std::condition_variable change;
    std::set<std::string> brought;
    HttpTestServer server{[this](const auto& request) { return Answer(request); }};
};

TEST_F(SharedMatchTest, SlowSharedReplayStartsAfterTheCurrentOne) {
    SlowLine line(*this, replays);
    const auto touchOwn = [this] {
        Hub().PresentViewController(
            game->Initializer()->Screens()->Create(ProfileRequest{.hub = Hub(), .publicId = "", .initialTab = 1}));
        ASSERT_TRUE(PassUntil([this] { return !All<UIMatchLogViewCell>().empty(); }, 10)) << See();
        Pass(1);
        Touch(*All<UIMatchLogViewCell>().front()->replay);
    };
    // The player opens a link to a shared replay, and then a replay from the match log. The shared replay arrives while
    // the court for the other one is still loading.
    Follow("Tour2");
    ASSERT_NO_FATAL_FAILURE(touchOwn());
    Touch(*All<UIMatchLogViewCell>().front()->replay);  // a second tap, while the replay is still loading
    line.Bring(own);
    Pass(1);
    line.Bring("Tour2");
    ASSERT_NO_FATAL_FAILURE(ExpectMatchIn("Seaside"));
    Skip();
    ASSERT_NO_FATAL_FAILURE(ExpectMatchIn("OldTown"));
    Skip();
    ASSERT_TRUE(PassUntilInHub());

    // The shared replay arrives while the player is already watching the replay from the match log.
    Follow("Tour3");
    ASSERT_NO_FATAL_FAILURE(touchOwn());
    ASSERT_NO_FATAL_FAILURE(ExpectMatchIn("Seaside"));
    line.Bring("Tour3");
    Skip();
    ASSERT_NO_FATAL_FAILURE(ExpectMatchIn("Garden"));
    Skip();
    ASSERT_TRUE(PassUntilInHub());
}

TEST_F(SharedMatchTest, BrokenLinkDoesNotBlockTheNextSharedReplay) {
    SlowLine line(*this, replays);
    Follow("gone");
    Pass(0.5);
    Follow("Tour2");
    line.Bring("");
    ASSERT_TRUE(PassUntilSeen("cannot be shown", 10));
    ExpectMatchIn("OldTown");
}

TEST_F(SharedMatchTest, ReplayOfAnotherVersionIsRefused) {
    std::string replay = Platform::ReadFile(replays / (own + ".dkr"));
    constexpr size_t Version = 2;  // position of the version number in the file
    replay.at(Version) = '0';
    Platform::WriteFile(replays / "older.dkr", replay, Platform::Readers::Everybody);
    Follow("older");
    EXPECT_TRUE(PassUntilSeen("played in another version of the game", 10)) << See();
}

TEST_F(SharedMatchTest, BrokenReplayIsReported) {
    const HeardReports reports;
    CopyReplay(own, "broken", [](auto& match) { match.profiles.pop_back(); });
    Follow("broken");
    ASSERT_TRUE(PassUntil([&] { return !reports.texts.empty(); }, 10)) << See();
    EXPECT_THAT(reports.texts, testing::ElementsAre("Could not set up the court for a replay"));
    EXPECT_TRUE(PassUntilInHub());
}

// Acts as the operator of the game, who replaces one arena with another in the configuration files. Replace() also
// moves the servers' clock to the next day, because the servers read these files at midnight.
struct Operator {
    void Replace(const std::string& tour, const std::string& other) const {
        assets.Replace(tour, other);
        lead = lead.load() + std::chrono::days(1);
    }

    const Backend::Assets assets;
    mutable std::atomic<TimeSpan> lead = LeadToNoon(NextMonday);
};

// Tests what happens when the operator replaces an arena. At first, the highest arena is Tour7, which this version of
// the game doesn't know. The test later replaces it with Tour6, which the game knows.
class ReplacedArenaTest : protected Operator, public ArenaTest {
protected:
    ReplacedArenaTest()
        : ArenaTest({.patience = std::chrono::minutes(5),
                     .clock = [this] { return DeviceUtcNow() + lead.load(); },
                     .assetsFolder = assets.folder.path}) {
        Replace("Tour6", "Tour7");
    }
};

TEST_F(ReplacedArenaTest, PlayersCanContinueWhenTheirArenaIsReplaced) {
    ASSERT_NO_FATAL_FAILURE(BothBegin(
        R"(softCurrency = 9000, trophies = 3500, maxTrophies = 3500,
           tours = '{"Tour1": {}, "Tour2": {}, "Tour3": {}, "Tour4": {}, "Tour5": {}, "Tour7": {}}')"));
    ASSERT_TRUE(PassUntil([this] { return engine.scenes.Find("Night") && other->engine.scenes.Find("Night"); }, 20));
    ASSERT_NO_FATAL_FAILURE(BothFindEachOther());
    Replace("Tour7", "Tour6");
    ASSERT_NO_FATAL_FAILURE(LetGiveUp(*other));
    ASSERT_NO_FATAL_FAILURE(BothGoBack());
    EXPECT_EQ(CachesOf(*this).PlayerCache.Trophies(), 3534);
    EXPECT_EQ(CachesOf(*other).PlayerCache.Trophies(), 3466);
    ASSERT_TRUE(PassUntil([this] { return TourOf(*this) == "Tour6" && TourOf(*other) == "Tour6"; }, 5));

    const std::string account = Metagame::DescribeAccount(CachesOf(*other));
    other->Restart();
    ASSERT_TRUE(PassUntilBothAreInTheHub());
    EXPECT_EQ(Metagame::DescribeAccount(CachesOf(*other)), account)
        << "the game must have known the account's state before the restart";

    // Replace the arena again while one player is already searching for an opponent. The other player starts to search
    // before their game has learned of the change.
    Pass(1);
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("MatchmakingView", 10));
    Replace("Tour6", "Tour7");
    other->Tap("PLAY");
    EXPECT_TRUE(PassUntilBothSee("Starts in", 30));
}

}  // namespace
}  // namespace App
