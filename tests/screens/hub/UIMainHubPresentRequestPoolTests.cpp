#include "screens/hub/UIMainHubPresentRequestPool.h"

#include <gmock/gmock.h>

#include "tests/core/TemporaryFolder.h"

namespace Marrowvale {
namespace {

using enum UIMainHubTrigger;
using testing::ElementsAre;

class PresentRequestPoolTest : public testing::Test {
protected:
    PresentRequestPoolTest() {
        for (const auto trigger : {Rating, DoubleLossOffers}) {
            pool.AddStep(trigger, {[=, this] { return pool.IsRequested(trigger); }, Tell(trigger)});
        }
        pool.AddStep(LeagueRankUp, {[this] { return pool.RankUp().has_value(); }, Tell(LeagueRankUp)});
        pool.AddStep(LeagueChange, {[this] { return isLeagueOver; }, Tell(LeagueChange)});
    }
    std::function<void(UIMainHubViewController&)> Tell(UIMainHubTrigger trigger) {
        return [=, this](auto&) { presented.push_back(trigger); };
    }
    bool Show(std::vector<UIMainHubTrigger> triggers = {LeagueChange, LeagueRankUp, TournamentEvent, Rating,
                                                        DoubleLossOffers}) {
        return pool.PresentAny(triggers);
    }

    UIMainHubPresentRequestPool pool;
    // These aren't real hubs. The pool only compares their addresses, so any two different addresses are enough.
    UIMainHubViewController& hub = reinterpret_cast<UIMainHubViewController&>(pool);
    UIMainHubViewController& successor = reinterpret_cast<UIMainHubViewController&>(presented);
    std::vector<UIMainHubTrigger> presented;
    bool isLeagueOver = false;
};

TEST_F(PresentRequestPoolTest, PresentsOnePopupAtATime) {
    pool.Setup(hub);
    pool.RequestPresentDoubleOfferLoss();
    pool.RequestPresentRating();
    EXPECT_TRUE(Show());
    EXPECT_TRUE(Show());
    EXPECT_FALSE(Show());
    EXPECT_THAT(presented, ElementsAre(Rating, DoubleLossOffers));
}

TEST_F(PresentRequestPoolTest, ChangeOfLeagueDropsThePendingRankUp) {
    pool.Setup(hub);
    pool.RequestPresentLeagueRankUp({{}, 9, 7});
    isLeagueOver = true;
    EXPECT_TRUE(Show());
    isLeagueOver = false;
    EXPECT_FALSE(Show());
    EXPECT_THAT(presented, ElementsAre(LeagueChange));
}

TEST_F(PresentRequestPoolTest, PresentAllShowsPendingPopupsInOrder) {
    const std::vector triggers{Rating, LeagueChange, TournamentEvent, LeagueRankUp, DoubleLossOffers};
    pool.RequestPresentRating();
    pool.RequestPresentDoubleOfferLoss();
    pool.RequestPresentLeagueRankUp({{}, 9, 7});
    pool.PresentAll(triggers);
    EXPECT_THAT(presented, ElementsAre()) << "without a hub, nothing can be presented";
    pool.Setup(hub);
    pool.PresentAll(triggers);
    pool.PresentAll(triggers);
    EXPECT_THAT(presented, ElementsAre(Rating, LeagueRankUp, DoubleLossOffers)) << "each popup must be presented once";
}

TEST_F(PresentRequestPoolTest, KeepsRequestsUntilThereIsAHub) {
    pool.RequestPresentRating();
    EXPECT_TRUE(Show());
    pool.Setup(hub);
    pool.Setup(successor);
    pool.Clear(hub);  // the old hub is removed after the new one was added
    EXPECT_TRUE(Show());
    EXPECT_THAT(presented, ElementsAre(Rating));
    pool.Clear(successor);
    EXPECT_TRUE(Show());
}

TEST(MatchWarningTest, IsShownOnceEvenAfterARestart) {
    const TemporaryFolder folder;
    Preferences preferences{folder / "preferences", "key"};
    const Metagame::Player player(preferences, "test", "token", "ana");
    MatchWarning(preferences, player).Remember("The match was called off.");
    EXPECT_EQ(MatchWarning(preferences, player).Take(), "The match was called off.");
    EXPECT_EQ(MatchWarning(preferences, player).Take(), "");
}

}  // namespace
}  // namespace Marrowvale
