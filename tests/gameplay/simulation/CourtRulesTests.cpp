/*
 * Checks who serves at a given score, which positions and areas belong to each team, how high the
 * net is, and where bots walk and aim. The serve order tests create rule objects directly and
 * question them through Servers, while the other tests take the court data and side rules from a
 * fixture. Players have the ids 1 and 2, so 3 minus an id gives the opponent.
 */
#include <gtest/gtest.h>

#include "gameplay/simulation/court/ECSBotRules.h"
#include "gameplay/simulation/court/ECSRules.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"

using namespace Gameplay;

namespace {

const std::vector<TeamMember> Players = {{1, Team::A}, {2, Team::B}};

// Returns the ids of the players who serve the first seven points, if the two teams win these points alternately.
std::vector<int> Servers(IServeRule& rule) {
    std::vector<int> servers;
    for (int point = 0; point < 7; ++point) {
        // Team A wins the first point of each pair, so the scores run 0-0, 1-0, 1-1, 2-1 and so on
        // up to 3-3.
        const int a = (point + 1) / 2;
        const int b = point / 2;
        servers.push_back(rule.GetServer(a, b));
        // Fails for a rule that moves on to the next server with each question instead of deriving
        // the server from the score.
        EXPECT_EQ(rule.GetServer(a, b), servers.back()) << "asking again gives the same server";
        EXPECT_EQ(rule.GetServerTeam(a, b), servers.back() == 1 ? Team::A : Team::B);
    }
    return servers;
}

TEST(ServeOrder, ServeChangesAfterTheFirstPointAndThenEveryTwo) {
    FixedAlternatedServer rule(0, 0, 0, Players);
    // Player 2 serves at 0-0, player 1 at 1-0 and 1-1, player 2 at 2-1 and 2-2, and player 1 at
    // 3-2 and 3-3.
    EXPECT_EQ(Servers(rule), (std::vector{2, 1, 1, 2, 2, 1, 1}));
}

TEST(ServeOrder, SameSeedGivesSameServeOrder) {
    int firstServers = 0;
    for (int seed = 0; seed < 40; ++seed) {
        RandomAlternatedServer rule(seed, 0, 0, 0, Players);
        RandomAlternatedServer elsewhere(seed, 0, 0, 0, Players);
        const auto servers = Servers(rule);
        EXPECT_EQ(servers, Servers(elsewhere));
        firstServers += servers[0];
        // This rule keeps one server for the whole match, so the score must make no difference.
        EXPECT_EQ(RandomFixedServer(seed, Players).GetServer(0, 0), RandomFixedServer(seed, Players).GetServer(3, 1));
    }
    // Each seed adds 1 or 2, so the sum over 40 seeds lies between 40 and 80. The two limits
    // require that each player serves first in at least 6 matches.
    EXPECT_GT(firstServers, 45) << "both players must serve first in some matches";
    EXPECT_LT(firstServers, 75);
}

// The server simulates the ball's future with a copy of the rules, and may ask the copy about scores that never occur.
// This must not change the original rules.
TEST(ServeOrder, CopyDoesNotAffectTheOriginal) {
    for (const int seed : {1, 2, 3, 4, 5}) {
        RandomAlternatedServer rule(seed, 0, 0, 0, Players);
        const int first = rule.GetServer(0, 0);
        const auto copy = rule.Copy();
        EXPECT_EQ(copy->GetServer(0, 0), first);
        EXPECT_EQ(copy->GetServer(1, 0), 3 - first);
        EXPECT_EQ(copy->GetServer(1, 1), 3 - first);
        // The copy has now advanced to 2-1. The original must still answer for 0-0, and then for
        // 0-1, a score the copy was never asked about.
        EXPECT_EQ(copy->GetServer(2, 1), first);
        EXPECT_EQ(rule.GetServer(0, 0), first);
        EXPECT_EQ(rule.GetServer(0, 1), 3 - first);
    }
}

class CourtRules : public testing::Test {
protected:
    std::unique_ptr<MatchAssets> assets = GameplayParametersManager().CreateMatchAssets();
    // Refers into assets, which must therefore be declared first.
    const TennisCourtPropertiesAsset& court = assets->SinglesCourtProperties;
    std::shared_ptr<const IServeSideRule> sides = std::make_shared<AdDeuceServeSideRule>();
    std::shared_ptr<const IHalfCourtSideRule> halves = std::make_shared<FixedCourtSideRule>();
};

TEST_F(CourtRules, AreasAndPositionsDependOnTeamAndScore) {
    const ECSRules rules(7, std::make_unique<FixedServer>(1, Team::A), sides, halves, court, true);
    using enum HalfCourtSide;
    using enum CourtSide;

    // The side follows from the sum of the points: an even sum such as 0-0 gives the deuce court,
    // an odd sum such as 1-0 or 2-1 the ad court. Team A has the negative half and team B the
    // positive one.
    EXPECT_EQ(rules.GetServerPosition(0, 0, Team::A), court.GetServePosition(DeuceCourt, Negative));
    EXPECT_EQ(rules.GetServeReceiverPosition(1, 0, Team::B), court.GetServeReceivePosition(AdCourt, Positive));
    EXPECT_EQ(rules.GetServeInboundsRect(0, 0, Team::B), court.GetServiceInboundsRect(DeuceCourt, Positive));
    EXPECT_EQ(rules.GetServeInboundsRect(2, 1, Team::A), court.GetServiceInboundsRect(AdCourt, Negative));
    EXPECT_EQ(rules.GetRallyWalkableArea(Team::None), rules.GetRallyWalkableArea(Team::A));

    // Team A plays on the negative half but gets a positive value, so these methods return the
    // line across the net from the team. The same holds for the T position.
    EXPECT_FLOAT_EQ(rules.GetRallyBaseline(Team::A), 11.885f);
    EXPECT_FLOAT_EQ(rules.GetRallyBaseline(Team::B), -11.885f);
    EXPECT_FLOAT_EQ(rules.GetServeBaseline(0, 0, Team::B), -6.4f);
    EXPECT_GT(rules.GetTPosition(Team::A).z, 0);
    EXPECT_LT(rules.GetOpposingTPosition({0, 0, 0}).z, 0);
}

TEST_F(CourtRules, NetHeightDependsOnWhereTheStrokeCrosses) {
    // The first argument is the stroke's direction and the second its starting point. The height
    // is taken where this line crosses the net, here at x = 0.
    EXPECT_FLOAT_EQ(court.GetNetHeight({0, 0, 1}, {0, 1, -5}), 0.914f);
    // This line never crosses the net, so the height at the centre is used although the stroke
    // starts at x = 4.
    EXPECT_FLOAT_EQ(court.GetNetHeight({1, 0, 0}, {4, 1, -5}), 0.914f) << "a stroke along the net";
    EXPECT_FLOAT_EQ(court.GetNetHeight({0, 0, -1}, {-5.029f, 1, 5}), 1.07f) << "at the post, the net is higher";
    EXPECT_EQ(court.GetNetHeight({0, 0, 1}, {5.1f, 1, -5}), 0) << "next to the net";
    // Unlike GetNetHeight, the expanded version keeps the height of the post beyond the end of the
    // net.
    EXPECT_FLOAT_EQ(court.GetExpandedNetHeight(-9), 1.07f);
    // If x isn't a number, the second argument comes back as the result.
    EXPECT_EQ(court.GetNetHeight(std::nanf(""), 3), 3);
}

TEST_F(CourtRules, BotsAimAtTheOppositeHalfAndWalkOnTheirOwn) {
    const ECSBotRules rules(court, assets->BotCourtProperties, sides, halves);
    for (const Team team : {Team::A, Team::B}) {
        // The values are x, y, width and height, with y standing for z in the world. Team A's own
        // half therefore covers z from -18 to 0.
        const Rect own = team == Team::A ? Rect{-9, -18, 18, 18} : Rect{-9, 0, 18, 18};
        const Rect other = team == Team::A ? Rect{-9, 0, 18, 18} : Rect{-9, -18, 18, 18};
        for (const Rect walk : {rules.GetCloseToNetArea(team), rules.GetRandomWalkableArea(team),
                                rules.GetServiceReceiverWalkableArea(1, 0, team)}) {
            // Two opposite corners are enough, because the sides of both rectangles are parallel
            // to the axes.
            EXPECT_TRUE(own.Contains(walk.Min()) && own.Contains(walk.Max()));
        }
        const Rect back = rules.GetBackPerimeterRect(team);
        for (const Rect aim : {rules.GetLeftPerimeterRect(team), rules.GetRightPerimeterRect(team), back,
                               rules.GetFrontPerimeterRect(team), rules.GetLeftStripeRect(team),
                               rules.GetRightStripeRect(team), rules.GetBackStripeRect(team)}) {
            EXPECT_TRUE(other.Contains(aim.Min()) && other.Contains(aim.Max()));
        }
        // The stripe starts at the edge of the back area that is farthest from the net: the upper
        // edge for team A, which aims at positive z, and the lower edge for team B.
        EXPECT_EQ(rules.GetBackStripeRect(team).y, team == Team::A ? back.YMax() : back.YMin());
    }
}

}  // namespace
