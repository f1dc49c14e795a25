#include "app/home/HomeServers.h"
#include "net/transport/KcpTransport.h"
#include "tests/app/GameTest.h"

namespace App {
namespace {

using testing::HasSubstr;

constexpr double Frame = 1.0 / 60.0;

// Matches that run on a server of their own, which goes on whatever happens to a window.
class OnlineMatchTest : public GameTest {
protected:
    OnlineMatchTest() {
        meanwhile = [this] {
            servers.Pass(Frame);
            if (other) other->PassFrame();
        };
    }
    void Enter(GameWindow& window) {
        window.Open({.seed = 5, .servers = &servers, .knowsHowToPlay = true});
    }
    // The other window's clock goes along with this one's.
    bool PassUntilBothSee(const std::string& text, double seconds) {
        const bool isSeen = PassUntil([&] { return Sees(*this, text) && Sees(*other, text); }, seconds);
        if (!isSeen) ADD_FAILURE() << "no " << text << " in\n" << See() << "or\n" << other->See();
        return isSeen;
    }
    static bool Sees(GameWindow& window, const std::string& text) { return window.See().find(text) != std::string::npos; }
    void TakePictures(const std::string& name) {
        TakePicture(name + "-a");
        if (other) other->TakePicture(name + "-b");
    }

    HomeServers servers{{.matchSeed = 5, .privateFolder = engine.application.dataPath / "servers", .patience = std::chrono::seconds(5)}};
    std::unique_ptr<GameWindow> other;
};

TEST_F(OnlineMatchTest, GoesOnAfterTheNetworkWasAway) {
    Enter(*this);
    ASSERT_TRUE(PassUntilSeen("[PLAY]", 60));
    ASSERT_TRUE(PassUntilLoaded());
    auto& network = Net::KcpTransport::Instance(engine)->settings.conditions;
    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("Looking for an opponent", 5));
    network.outageBegin = engine.time.unscaledTime + 40;
    network.outageSeconds = 5;
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    ASSERT_TRUE(PassUntil([&] { return engine.time.unscaledTime > network.outageBegin; }, 60));
    Pass(4);
    TakePicture("away-1-without");
    std::cout << See();
    Pass(3);
    TakePicture("away-2-again");
    std::cout << See();
    ASSERT_TRUE(PassUntilSeen("[CONTINUE]", 1200));
    std::cout << See();
}

TEST_F(OnlineMatchTest, BringsTwoTogetherAndOneOfThemBack) {
    other = std::make_unique<GameWindow>("other-game-data");
    std::filesystem::remove_all(other->engine.application.dataPath);
    Enter(*this);
    Enter(*other);
    ASSERT_TRUE(PassUntilBothSee("[PLAY]", 60));
    ASSERT_TRUE(PassUntil([&] { return !Sees(*this, "LoadingView") && !Sees(*other, "LoadingView"); }, 60));
    Tap("PLAY");
    other->Tap("PLAY");
    ASSERT_TRUE(PassUntilBothSee("Starts in", 30));
    TakePictures("two-1-versus");
    ASSERT_TRUE(PassUntilBothSee("MatchView", 60));
    Pass(20);
    TakePictures("two-2-match");
    std::cout << See() << other->See();

    // Killed: nobody says goodbye.
    const std::unique_ptr<GameWindow> killed = std::move(other);
    Pass(2);
    other = std::make_unique<GameWindow>("other-game-data");
    Enter(*other);
    ASSERT_TRUE(PassUntil([&] { return Sees(*other, "MatchView"); }, 60)) << other->See();
    Pass(5);
    TakePictures("two-3-back");
    std::cout << See() << other->See();
    isLoading = false;
    ASSERT_TRUE(PassUntilBothSee("[CONTINUE]", 1200));
    TakePictures("two-4-end");
    std::cout << See() << other->See();
}

}  // namespace
}  // namespace App
