#include "GameServer/router/MatchRequests.h"

#include <gmock/gmock.h>

#include <boost/json.hpp>
#include <limits>

#include "GameServer/router/MatchMapState.h"
#include "GameServer/tennis-protos/PitayaCodes.h"
#include "GameServer/tennis-protos/create_match.pb.h"
#include "metagame/model/PhysicsAggregator.h"
#include "metagame/model/bots/BotManager.h"
#include "metagame/model/bots/BotsConfig.h"
#include "platform/data/JsonRecord.h"
#include "tests/GameServer/ServerFixture.h"

using namespace Server;
using testing::ElementsAre;

namespace {

class MatchRequestsTest : public ServerFixture {
protected:
    MatchRequestsTest() {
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

TEST_F(MatchRequestsTest, TellsTheMatchmakingData) {
    protos::CreateMatchArg request = Request("hard");
    const Metagame::ServerMatchmakingData match = matchmaking.CreateMatchmakingData(request);
    EXPECT_EQ(match.Points, 7);
    EXPECT_EQ(match.TimeScale, 1.25f);
    EXPECT_EQ(match.TourId, "Tour1");
    EXPECT_TRUE(match.ServeType.IsRandom());
    ASSERT_EQ(match.BotProfiles.size(), 1u);
    EXPECT_EQ(match.BotProfiles[0]->BotId, "bob-id");
    // His specification makes him slower than his items, and so all that follows from his speed.
    const Metagame::AttributesUtil &person = match.P1->AttributesWrapper, &bot = match.P2->AttributesWrapper;
    EXPECT_EQ(bot.Physics.CharacterSpeed, 3.0f);
    EXPECT_FLOAT_EQ(bot.DeckDependent.ResponseTime * 3.0f, person.DeckDependent.ResponseTime * person.Physics.CharacterSpeed);

    request.mutable_teama(0)->set_numberofmatches(2);
    EXPECT_EQ(matchmaking.CreateMatchmakingData(request).ServeType, Metagame::MatchServeType::Fixed("bob-id"));
    request.mutable_teamb(0)->set_botskill("");
    EXPECT_TRUE(matchmaking.CreateMatchmakingData(request).ServeType.IsRandom());
}

TEST_F(MatchRequestsTest, AnswersEveryRequest) {
    Platform::Scene& scene = engine.scenes.Add("ServerScene");
    MatchRouter router({services, settings, server, remote, endHandlers, scene});
    const auto answer = [&](std::string_view request, const protos::CreateMatchArg& arguments) {
        return AnswerMatchRequest(request, arguments, router, matchmaking).code();
    };
    protos::CreateMatchArg request = Request();
    for (const std::string_view name : MatchRequests) {
        request.set_matchid(std::string(name));
        EXPECT_EQ(answer(name, request), name == "createBullseyeMatch" ? PitayaCodes::Internal : PitayaCodes::OK) << name;
    }
    EXPECT_EQ(answer("createMatch", protos::CreateMatchArg()), PitayaCodes::BadRequest);
    for (const double slowdown : {0.0, -1.0, std::numeric_limits<double>::infinity(), std::nan("")}) {
        request.set_slowdownfactor(slowdown);
        EXPECT_EQ(answer("createMatch", request), PitayaCodes::BadRequest) << slowdown;
    }
    EXPECT_EQ(answer("createBotMatch", Request("unheard of")), PitayaCodes::Internal);
    EXPECT_THROW(answer("createWar", request), std::invalid_argument);
}

TEST(MatchMapState, KnowsWhichPlacesAreFree) {
    MatchMapState map;
    int changes = 0;
    const auto starts = map.OnStart.Add([&] { ++changes; });
    const auto ends = map.OnFinish.Add([&] { ++changes; });
    map.Start(4);
    map.Start(2);
    EXPECT_THAT(map.GetFreeIndexes(), ElementsAre());
    map.Finish(4);
    EXPECT_THAT(map.GetFreeIndexes(), ElementsAre(4));
    EXPECT_EQ(boost::json::serialize(map.GetMapState()), R"({"4":"ready","2":"occupied"})");
    EXPECT_EQ(changes, 3);
}

}  // namespace
