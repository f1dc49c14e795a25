#include "match/data/LocalGameplayMatchManager.h"

#include <gtest/gtest.h>

#include <boost/json.hpp>

#include "match/data/LocalSlowdownFactorAttribute.h"
#include "model/bots/BotManager.h"
#include "model/bots/BotsConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/data/JsonRecord.h"
#include "tests/core/TemporaryFolder.h"
#include "tests/metagame/ShippedConfigs.h"

using boost::json::array;
using boost::json::object;

namespace Metagame {
namespace {

constexpr const char* BotId = Gameplay::PlayerMatchmakingProfile::BOT_ID;

class FoundMatchTest : public testing::Test {
protected:
    FoundMatchTest() {
        object slow = Gameplay::BotManager().CreateBot("", Gameplay::BotSkillLevel::Hard).ToJson();
        PhysicsAttributes physics = PhysicsAggregator(items).AggregateItems(deck);
        physics.CharacterSpeed = 3.0f;
        slow["physics"] = Platform::Json::ToJson(physics);
        bots.UpdateConfig({{"hash", "h"}, {"content", object{{"botsPerSkill", object{{"slow", slow}}}}}});
    }

    static object Player(const std::string& id, const std::string& botSkill = "") {
        return {{"publicId", id},
                {"name", id},
                {"trophies", 40},
                {"maxTrophies", 50},
                {"skinId", "skin"},
                {"mu", 1},
                {"sigma", 2},
                {"botSkill", botSkill},
                {"hardCurrency", 3},
                {"consumablePackId", ""},
                {"totalMatches", 2},
                {"items",
                 array{object{{"id", "character-alma"}, {"level", 0}}, object{{"id", "racket-club"}, {"level", 0}}}}};
    }
    static object Match(object teamA, object teamB) {
        return {{"matchId", "m"},    {"slowdownFactor", 1.25},           {"rematchCount", 1},
                {"matchQuality", 0}, {"teamA", array{std::move(teamA)}}, {"teamB", array{std::move(teamB)}}};
    }

    const std::vector<ServerItem> deck{{"character-alma", 0}, {"racket-club", 0}};
    const ItemConfigCollection items = ShippedConfigs::Items();
    BotsConfig bots;
    const LocalGameplayMatchManager matches{items, bots};
};

TEST_F(FoundMatchTest, FoundMatchBecomesMatchmakingData) {
    const MatchmakingData match = matches.CreateMatchmakingData("Tour2", Match(Player("ann"), Player(BotId, "slow")));
    EXPECT_EQ(match.TourId, "Tour2");
    EXPECT_EQ(match.TimeScale, 0.8f);
    EXPECT_EQ(match.P1->Name, "ann");
    EXPECT_EQ(match.P1->AttributesWrapper.Physics, PhysicsAggregator(items).AggregateItems(deck));
    EXPECT_EQ(match.P2->AttributesWrapper.Physics.CharacterSpeed, 3.0f) << "the bot's own attributes are used";
    EXPECT_EQ(match.ServeType, MatchServeType::Fixed(BotId)) << "the bot serves first against a beginner";
    EXPECT_EQ(matches.CreateMatchmakingData("", Match(Player(BotId, "slow"), Player("ann"))).ServeType,
              MatchServeType::Fixed(BotId))
        << "the bot serves first in either team, as on the server";
}

TEST_F(FoundMatchTest, FirstServerIsRandomExceptForBeginnersAgainstBots) {
    object veteran = Player("ann");
    veteran["totalMatches"] = 3;
    EXPECT_TRUE(matches.CreateMatchmakingData("", Match(veteran, Player(BotId, "slow"))).ServeType.IsRandom());
    EXPECT_TRUE(matches.CreateMatchmakingData("", Match(Player("ann"), Player("bob"))).ServeType.IsRandom());
}

TEST_F(FoundMatchTest, IncompleteMatchThrows) {
    object nameless = Player("ann");
    nameless.erase("name");
    object empty = Match(Player("ann"), Player("bob"));
    empty["teamB"] = array();
    object withoutId = Match(Player("ann"), Player("bob")), withNumber = withoutId;
    withoutId.erase("matchId");
    withNumber["matchId"] = 5;
    EXPECT_EQ(matches.CreateMatchmakingData("", withNumber).MatchId, "");
    for (const object& found :
         {object(), empty, withoutId, Match(nameless, Player("bob")), Match(Player("ann"), Player(BotId, "?"))}) {
        EXPECT_THROW(matches.CreateMatchmakingData("", found), Platform::DataError);
    }
}

TEST(LocalSlowdownFactor, SlowdownFactorSurvivesARestart) {
    const TemporaryFolder folder;
    Marrowvale::Preferences preferences(folder / "preferences", "key");
    LocalSlowdownFactorAttribute factor(preferences);
    EXPECT_EQ(factor.Value(), 1.02f);
    factor.SetValue(1.25f);
    Marrowvale::Preferences reopened(folder / "preferences", "key");
    EXPECT_EQ(LocalSlowdownFactorAttribute(reopened).Value(), 1.25f);
}

}  // namespace
}  // namespace Metagame
