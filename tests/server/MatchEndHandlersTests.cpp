#include "server/matchend/MatchServerEndHandlers.h"

#include <gmock/gmock.h>

#include "net/messages/MatchResultMessages.h"
#include "platform/data/DataError.h"
#include "server/matchend/OnboardServerMatchEndHandler.h"
#include "server/tennis-protos/match_ended.pb.h"
#include "tests/server/ServerFixture.h"

using namespace Server;
using Gameplay::Team;

namespace {

class MatchResultsTest : public ServerFixture {
protected:
    const Metagame::ServerMatchData match = [] {
        const Metagame::ServerMatchmakingData matchmaking = MakeMatchmaking();
        return Metagame::CreateServerMatchData(matchmaking, Metagame::NumberPlayers(matchmaking), 7, 0, "eu");
    }();
    const std::map<Team, int32_t> scores{{Team::A, 7}, {Team::B, 3}};
    Gameplay::OnlineMatchServerEndHandler handler{match, uploader};
};

TEST_F(MatchResultsTest, ContainPrizesAndOffersOfBothPlayers) {
    protos::MatchEndedResponse response;
    auto& players = *response.mutable_payload()->mutable_players();
    protos::MatchEndedPlayer& ann = players["ann-id"];
    ann.set_softcurrency(5000000000);
    ann.mutable_matchchest()->set_subtype("silver");
    ann.mutable_matchchest()->set_position(2);
    (*ann.mutable_tourinfo())["Tour1"].set_trophies(12);
    protos::PurchasePack& tourPack = *ann.mutable_newtourpack();
    tourPack.set_packid("pack");
    tourPack.set_metadata(R"({"tour": "Tour2"})");
    for (const auto& [chest, count] : std::map<std::string, int>{{"a", 1}, {"b", 2}, {"c", 1}, {"d", 3}}) {
        (*tourPack.mutable_reward()->mutable_chests())[chest] = count;
    }
    protos::MatchEndedPlayer& bob = players["bob-id"];
    bob.set_forfeited(true);
    bob.mutable_newtourpack()->set_metadata("no JSON");

    const auto result = handler.Parse(response, scores).Result;
    const EndMatchPlayerResult& first = result.at("ann-id");
    EXPECT_EQ(first.PlayerName, "ann");
    EXPECT_EQ(first.PlayerId, 1);
    EXPECT_EQ(first.Score, 7);
    EXPECT_EQ(first.SoftCurrency, 5000000000);
    EXPECT_EQ(first.Prize.BagSlot, 2);
    EXPECT_EQ(first.Prize.BagType, "silver");
    EXPECT_EQ(first.TourInfo.at("Tour1").Trophies, 12);
    EXPECT_EQ(first.ArenaOffer.TourID, "Tour2");
    EXPECT_EQ(first.ArenaOffer.OfferValue, 5);
    EXPECT_EQ(first.ArenaOffer.ChestRewardType, "c");
    EXPECT_FALSE(first.Offer.HasOffer());

    const EndMatchPlayerResult& second = result.at("bob-id");
    EXPECT_EQ(second.PlayerId, 2);
    EXPECT_TRUE(second.Forfeited);
    EXPECT_EQ(second.Prize.BagType, std::nullopt);
    EXPECT_EQ(second.ArenaOffer.TourID, "");
    EXPECT_EQ(second.ArenaOffer.OfferValue, 5);

    players.erase("bob-id");
    EXPECT_THROW(handler.Parse(response, scores), Platform::DataError);
}

TEST_F(MatchResultsTest, TutorialCalculatesItsOwnResult) {
    Gameplay::OnboardServerMatchEndHandler onboard(match, [] { return Gameplay::OnboardPlayer{"bob-id", 20, 300, 7}; });
    protos::MatchEndedResponse nothing, reward;
    protos::MatchEndedPlayer& player = (*reward.mutable_payload()->mutable_players())["bob-id"];
    player.set_trophiesdelta(2);
    player.set_softcurrencydelta(40);

    const auto lost = onboard.Parse(nothing, scores).Result;
    EXPECT_EQ(lost.at("bob-id").SoftCurrency, 0);
    EXPECT_EQ(lost.at("bob-id").SoftCurrencyDelta, -500);
    EXPECT_EQ(lost.at("bob-id").Trophies, 20);
    EXPECT_EQ(lost.at("ann-id").TrophiesDelta, 5);
    EXPECT_EQ(lost.at("ann-id").SoftCurrency, 500);

    const auto won = onboard.Parse(reward, {{Team::A, 1}, {Team::B, 3}}).Result;
    EXPECT_EQ(won.at("bob-id").SoftCurrency, 340);
    EXPECT_EQ(won.at("bob-id").Trophies, 22);
    EXPECT_EQ(won.at("ann-id").TrophiesDelta, 0);
}

TEST_F(MatchResultsTest, RefusesUnsafeMatchIdsAsFileNames) {
    EXPECT_EQ(handler.UploadReplay("Match_1-a", {}), "replays/Match_1-a.dkr");
    for (const char* id : {"", "../match", "a/b", "a b", "a%2e"}) {
        EXPECT_THROW(handler.UploadReplay(id, {}), Platform::DataError) << id;
    }
    EXPECT_EQ(uploader.files.size(), 1u);
}

}  // namespace
