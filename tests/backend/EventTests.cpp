#include "GameServer/tennis-protos/bullseye_match_ended.pb.h"
#include "GameServer/tennis-protos/bullseye_match_ended_result.pb.h"
#include "tests/backend/Device.h"

using Metagame::PlayerTournamentState;

namespace Backend {
namespace {

constexpr std::chrono::hours Hour{1};

TEST_F(BackendTest, LeadPlayersThroughATournament) {
    ReportRoom();
    Client ann(backend->ConnectorPort()), bob(backend->ConnectorPort());
    ann.Create();
    bob.Create();
    const object league = {{"league", "beginner"}, {"forceGems", false}};
    const char* signUp = "metagame.eventsHandler.tournamentSignUp";
    Pass(1 * Hour);  // between two rounds
    EXPECT_EQ(Device(ann, Now()).Caches().TournamentCache.NextTournament()->State(), Metagame::TournamentState::Teaser);
    Pass(24 * Hour);  // Wednesday
    EXPECT_EQ(ann.CodeOf(signUp, league), "TEN-409") << "who has not come so far";
    Promote();
    EXPECT_EQ(ann.CodeOf(signUp, {{"league", "master"}}), "TEN-409");
    for (Client* client : {&ann, &bob}) client->Ask(signUp, league);
    EXPECT_EQ(ann.CodeOf(signUp, league), "TEN-409") << "twice";

    const auto stateOf = [&](Client& client) {
        return Device(client, Now()).Caches().TournamentCache.SignedTournament()->State();
    };
    EXPECT_EQ(stateOf(ann), PlayerTournamentState::Qualify);
    const auto play = [&](std::vector<Client*> clients) {
        for (Client* client : clients)
            client->Ask("metagame.eventsHandler.findTournamentMatch", {{"burnWorstMatch", false}});
        for (Client* client : clients) {
            while (Get<std::string>(client->Read(), "route") != "metagame.eventsHandler.tournamentMatchFound") {
            }
        }
        return EndMatch("metagame.eventsRemote.tournamentMatchEnded").payload().players();
    };
    const auto outcomes = play({&ann, &bob});
    EXPECT_EQ(askedMethod, "createTournamentMatch");
    EXPECT_EQ(outcomes.at(ann.publicId).softcurrencydelta(), 40);
    EXPECT_EQ(outcomes.at(ann.publicId).trophiesdelta(), 0);
    {
        Device phone(ann, Now());
        const auto& bracket = *phone.Caches().TournamentCache.SignedTournament()->LastBracket();
        EXPECT_EQ(bracket.PlayerEntry().Rank, 1);
        EXPECT_EQ(bracket.PlayerEntry().Score, 7);
        EXPECT_EQ(bracket.ScoreCard.OpponentTotalScore, 3);
    }
    Pass(48 * Hour);  // Friday at noon
    EXPECT_EQ(stateOf(bob), PlayerTournamentState::Disqualified);
    EXPECT_EQ(stateOf(ann), PlayerTournamentState::Final);
    play({&ann});
    EXPECT_EQ(askedMethod, "createTournamentBotMatch");

    const auto claim = [&](Client& client) {
        return client.Request("metagame.eventsHandler.claimTournamentReward",
                              {{"tournamentId", "weekly-cup-2026-12-21"}});
    };
    EXPECT_EQ(Get<std::string>(claim(ann), "code"), "TEN-409") << "the final goes on";
    Pass(49 * Hour);
    EXPECT_EQ(stateOf(ann), PlayerTournamentState::Claim);
    EXPECT_EQ(Get<int32_t>(Get<object>(Client::Payload(claim(ann)), "reward"), "hardCurrency"), 40);
    EXPECT_EQ(Get<std::string>(claim(ann), "code"), "TEN-427");
    EXPECT_EQ(Get<std::string>(claim(bob), "code"), "TEN-409");
    EXPECT_EQ(stateOf(ann), PlayerTournamentState::Finished);
    Pass(24 * Hour);  // the next one
    EXPECT_FALSE(Device(ann, Now()).Caches().TournamentCache.HasSignedTournament());
}

TEST_F(BackendTest, PayForScoresInTargetPractice) {
    ReportRoom();
    Client ann(backend->ConnectorPort());
    ann.Create();
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.activateBullseye"), "TEN-409") << "before it opens";
    Pass(48 * Hour);
    EXPECT_EQ(ann.CodeOf("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}}), "TEN-409") << "without taking part";
    ann.Ask("metagame.eventsHandler.activateBullseye");
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    EXPECT_EQ(Get<std::string>(ann.Read(), "route"), "metagame.eventsHandler.bullseyeMatchFound");
    protos::BullseyeMatchEndedArg report;
    report.set_playerid(asked.teama(0).privateid());
    report.set_matchid(asked.matchid());
    report.set_score(300);
    for (int i = 0; i < 2; ++i) {
        const auto result =
            game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
        EXPECT_EQ(result.rewardindex(), 1);
    }
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Get<std::string>(ann.Read(), "route"), "bullseye.dataupdate");
    Device phone(ann, Now());
    const auto event = *phone.Caches().BullseyeCache.CurrentBullseye();
    EXPECT_EQ(event.TicketsFree, 2);
    EXPECT_EQ(event.MatchCount, 1) << "a report that comes again";
    const auto claim = [&](int32_t index) {
        return ann.CodeOf("metagame.eventsHandler.bullseyeClaimReward", {{"gameMode", 0}, {"rewardIndex", index}});
    };
    EXPECT_EQ(claim(1), "TEN-200");
    EXPECT_EQ(claim(1), "TEN-427");
    EXPECT_EQ(claim(2), "TEN-409");
    EXPECT_EQ(claim(-1), "TEN-409");
    const auto rewards = Device(ann, Now()).Caches().BullseyeCache.GameModes().at(0).Rewards;
    EXPECT_EQ(rewards[0].State + rewards[1].State + rewards[2].State, "unlockedclaimlocked");

    // Each prize is won once, so another try leads to the next.
    ann.Ask("metagame.eventsHandler.bullseyePlay", {{"gameMode", 0}});
    while (Get<std::string>(ann.Read(), "route") != "metagame.eventsHandler.bullseyeMatchFound") {
    }
    report.set_matchid(asked.matchid());
    const auto result =
        game->Call<protos::BullseyeMatchEndedResult>("backend", "metagame.eventsRemote.bullseyeMatchEnded", report);
    EXPECT_EQ(result.rewardindex(), 0);
    EXPECT_EQ(claim(0), "TEN-200");
}

}  // namespace
}  // namespace Backend
