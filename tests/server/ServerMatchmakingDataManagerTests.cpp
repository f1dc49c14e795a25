#include "server/matchmaking/ServerMatchmakingDataManager.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <limits>

#include "model/bots/BotManager.h"
#include "model/bots/BotsConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"
#include "platform/data/JsonRecord.h"
#include "server/tennis-protos/create_match.pb.h"
#include "tests/server/ServerFixture.h"

using namespace Server;

namespace {

class MatchmakingDataTest : public ServerFixture {
protected:
    MatchmakingDataTest() {
        boost::json::object specs;
        for (const Gameplay::BotSkillLevel skill : Gameplay::AllBotSkillLevels) {
            specs[Gameplay::BotSkillText(skill)] = Gameplay::BotManager().CreateBot("", skill).ToJson();
        }
        Metagame::PhysicsAttributes physics = MakePlayer("bot", Gameplay::Team::B)->AttributesWrapper.Physics;
        physics.CharacterSpeed = 3.0f;
        specs["hard"].as_object()["physics"] = Platform::Json::ToJson(physics);
        bots.UpdateConfig({{"hash", "h"}, {"content", boost::json::object{{"botsPerSkill", specs}}}});
    }

    static void Add(protos::TeamPlayer& player, const std::string& name, const std::string& botSkill = "") {
        player.set_publicid(name + "-id");
        player.set_accesstoken(name + "-token");
        player.set_tourid("Tour1");
        player.set_botskill(botSkill);
        player.set_numberofmatches(3);
        for (const char* item : {"character-alma", "racket-club"}) player.add_items()->set_id(item);
    }
    static protos::CreateMatchArg Request(const std::string& opponentSkill = "") {
        protos::CreateMatchArg request;
        request.set_matchid("match-1");
        request.set_slowdownfactor(0.8);
        Add(*request.add_teama(), "ann");
        Add(*request.add_teamb(), "bob", opponentSkill);
        return request;
    }

    Metagame::BotsConfig bots;
    const ServerMatchmakingDataManager matchmaking{bots, items};
};

TEST_F(MatchmakingDataTest, ConvertsRequestsToMatchmakingData) {
    protos::CreateMatchArg request = Request("hard");
    const Metagame::ServerMatchmakingData match = matchmaking.CreateMatchmakingData(request);
    EXPECT_EQ(match.Points, 7);
    EXPECT_EQ(match.TimeScale, 1.25f);
    EXPECT_EQ(match.TourId, "Tour1");
    EXPECT_TRUE(match.ServeType.IsRandom());
    ASSERT_EQ(match.BotProfiles.size(), 1u);
    EXPECT_EQ(match.BotProfiles[0]->BotId, "bob-id");
    // The bot's configuration sets a lower speed than its cards would give. This must also change all attributes that
    // depend on the speed.
    const Metagame::AttributesUtil &person = match.P1->AttributesWrapper, &bot = match.P2->AttributesWrapper;
    EXPECT_EQ(bot.Physics.CharacterSpeed, 3.0f);
    EXPECT_FLOAT_EQ(bot.DeckDependent.ResponseTime * 3.0f,
                    person.DeckDependent.ResponseTime * person.Physics.CharacterSpeed);

    request.mutable_teama(0)->set_numberofmatches(2);
    EXPECT_EQ(matchmaking.CreateMatchmakingData(request).ServeType, Metagame::MatchServeType::Fixed("bob-id"));
    request.mutable_teamb(0)->set_botskill("");
    EXPECT_TRUE(matchmaking.CreateMatchmakingData(request).ServeType.IsRandom());
}

TEST_F(MatchmakingDataTest, RefusesInvalidMatches) {
    EXPECT_THROW(matchmaking.CreateMatchmakingData({}), Platform::DataError);
    EXPECT_THROW(matchmaking.CreateMatchmakingData(Request("unheard of")), Platform::DataError);
    protos::CreateMatchArg request = Request();
    for (const double slowdown : {0.0, -1.0, std::numeric_limits<double>::infinity(), std::nan("")}) {
        request.set_slowdownfactor(slowdown);
        EXPECT_THROW(matchmaking.CreateMatchmakingData(request), Platform::DataError) << slowdown;
    }
}

}  // namespace
