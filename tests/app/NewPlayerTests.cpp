#include "backend/storage/Script.h"
#include "court/presentation/ball/BallVisualController.h"
#include "metagame/caches/CacheCollection.h"
#include "modules/links/ReplayLink.h"
#include "screens/tutorial/UICharacterSelectTutorialViewController.h"
#include "screens/tutorial/UILocalMatchViewController.h"
#include "stage/animation/Animator.h"
#include "stage/animation/AnimatorId.h"
#include "stage/ui/widgets/TextField.h"
#include "tests/app/GameTest.h"

namespace App {
namespace {

using testing::HasSubstr;

class NewPlayerTest : public GameTest {
protected:
    // Plays the tutorial until this text is on the screen. Taps to continue whenever the coach explains something or
    // sets a goal. The game's own script plays the ball.
    bool LearnUntilSeen(const std::string& text, double seconds) {
        const Platform::Vector2 middle{static_cast<float>(stage.width) / 2, static_cast<float>(stage.height) / 2};
        const double end = engine.time.time + seconds;
        while (!Sees(text) && engine.time.time < end) {
            for (const char* screen : {"TutorialDialogView", "TutorialGoalView"}) {
                if (!Sees(screen)) continue;
                Pass(0.5);
                if (Sees(text)) return true;
                Look("lesson-" + std::to_string(++pages));
                Touch(middle);
            }
            Pass(0.1);
        }
        if (!Sees(text)) ADD_FAILURE() << "no " << text << " in\n" << See();
        return Sees(text);
    }

    // Watches the game for this many seconds. Returns the largest number of characters that were bouncing a ball at the
    // same time.
    long CountMostWhoBounceABall(double seconds) {
        long most = 0;
        const auto count = [&] {
            const auto bounces = [](const Platform::Animator* animator) {
                return animator->GetFloat(Platform::AnimatorId("BallSize")) > 0.0f;
            };
            most = std::max<long>(most, std::ranges::count_if(All<Platform::Animator>(), bounces));
            return false;
        };
        PassUntil(count, seconds);
        return most;
    }

    // Returns whether the player has just struck the ball. That is the case if the ball is at the player's end of the
    // court and is flying away.
    bool HasStruck() {
        for (const auto* ball : All<Gameplay::BallVisualController>()) {
            const float depth = ball->Object().transform.Position().z;
            if (std::exchange(ballDepth, depth) < depth && depth < -5.0f) return true;
        }
        return false;
    }

    // Opens a link to a shared replay that no longer exists. The game tries to open the replay as soon as the player is
    // in the hub.
    void FollowLink() {
        Platform::Stage::Of(engine)->device.Open(Marrowvale::ReplayLink{"gone", "somebody"}.Address());
    }
    static constexpr const char* MatchIsGone = "cannot be shown";

    float ballDepth = 0.0f;
    int pages = 10;  // starts with two digits, so that the pictures are sorted correctly by name
};

TEST_F(NewPlayerTest, TutorialContinuesAfterARestart) {
    Open({.seed = 5, .isScripted = true});
    ASSERT_TRUE(PassUntilSeen("Choose your player", 60));
    ASSERT_TRUE(PassUntilLoaded());
    Pass(1);
    Look("new-1-character");
    EXPECT_EQ(CountMostWhoBounceABall(10), 1) << "only one character at a time may bounce a ball";
    Tap("Alma");
    Pass(0.5);
    Touch(*All<Marrowvale::UICharacterSelectCell>().at(1)->card);  // the player chooses another character after all
    Pass(0.5);
    Look("new-2-chosen");
    Tap("CHOOSE");
    ASSERT_TRUE(PassUntilSeen("3 to 10 letters", 10));
    Pass(1);
    Touch(*All<Platform::TextField>().at(0));
    Type("Ana");
    Look("new-3-name");
    Tap("That's me");
    EXPECT_TRUE(PassUntil([this] { return HasStruck(); }, 25)) << "the player must get the first ball soon";

    isLoading = false;
    ASSERT_TRUE(LearnUntilSeen("Always aim", 300));
    isLoading = true;
    Restart();
    ASSERT_TRUE(PassUntilSeen("Always aim", 60)) << "the tutorial must not ask for the character and name again";
    ASSERT_TRUE(PassUntilSeen("Hit the colored areas", 10)) << "the page must turn automatically";
    Touch({static_cast<float>(stage.width) / 2, static_cast<float>(stage.height) / 2});
    EXPECT_TRUE(Sees("Hit the colored areas")) << "a tap on a page that has just opened must be ignored";
    FollowLink();

    isLoading = false;
    ASSERT_TRUE(LearnUntilSeen("continueButton", 600));
    Pass(1);
    Look("new-8-end");
    const auto& caches = *game->Initializer()->Caches();
    EXPECT_TRUE(caches.TutorialCache.HasFinishedTutorial());
    const int32_t trophies = caches.PlayerCache.Trophies();
    EXPECT_GT(trophies, 0);
    const std::string chosen = caches.PlayerInventoryCache.GetEquippedCharacter()->ItemId;
    EXPECT_FALSE(caches.PlayerInventoryCache.GetPlayerItemInfo(chosen)->IsNew)
        << "the player must not be told of a new card: " << chosen;
    isLoading = true;
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_TRUE(PassUntilSeen(MatchIsGone, 10));
    Pass(2);
    Look("new-9-hub");
    EXPECT_THAT(See(), HasSubstr("Ana"));

    Restart();
    ASSERT_TRUE(PassUntilSeen("[PLAY]", 60));
    EXPECT_EQ(game->Initializer()->Caches()->PlayerCache.Trophies(), trophies)
        << "the back-end must have saved the trophies";
}

// The coach is always available, so the match starts without a search for an opponent.
TEST_F(NewPlayerTest, PlayerCanPlayAMatchAgainstTheCoach) {
    Open();
    ASSERT_TRUE(PassUntilInHub());
    Marrowvale::StartLocalMatch(*game->Initializer()->Screens(), Gameplay::Team::B);
    ASSERT_TRUE(PassUntilSeen("MatchView", 60));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    Pass(20);
    Look("coach-1-match");
    Platform::Stage::Of(engine)->screen.Set(1280, 800, Platform::Screen::UsualDpi);  // turns the window to landscape
    Pass(1);
    ASSERT_TRUE(PassUntilSeen("continueButton", 900));
    Pass(1);
    Look("coach-2-end");
    FollowLink();
    isLoading = true;
    Tap("continueButton");
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_FALSE(Sees("MatchView"));
    EXPECT_TRUE(PassUntilSeen(MatchIsGone, 10));
}

// A player who hasn't unlocked a tour yet gets a practice game when tapping PLAY.
TEST_F(NewPlayerTest, PlayerCanPractiseAndReturnToTheHub) {
    Open();
    ASSERT_TRUE(PassUntilSeen("[PLAY]", 60));
    Backend::RunScript(engine.application.dataPath / "backend", "UPDATE players SET tours = '{\"Practice\": {}}'");
    Restart(true);
    ASSERT_TRUE(PassUntilInHub());

    Tap("PLAY");
    ASSERT_TRUE(PassUntilSeen("60s", 60));
    ASSERT_TRUE(PassUntilLoaded());
    isLoading = false;
    ASSERT_TRUE(PassUntilSeen("45s", 30));
    Look("trial-1");
    ASSERT_TRUE(PassUntilSeen("Time's up!", 60));
    Pass(1);
    Look("trial-2-end");
    isLoading = true;
    Tap("Home");
    ASSERT_TRUE(PassUntilInHub());
    EXPECT_FALSE(Sees("PracticeTimeTrialView"));
}

}  // namespace
}  // namespace App
