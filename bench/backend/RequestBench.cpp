// Measures how long the local back-end takes to answer typical requests, for example for a profile, a ranking or a
// club. Its database contains 5,000 players, 50 full clubs and long match histories.
#include <benchmark/benchmark.h>

#include "backend/storage/Script.h"
#include "bench/Times.h"
#include "tests/backend/BackendFixture.h"

namespace Backend {
namespace {

using Clock = std::chrono::steady_clock;

// Creates 4,999 copies of the only player. All players are in full clubs and have a match history. Some clubs have
// 1,000 chat messages, and the first player has 200 friends. The number of matches per player is appended to this
// script.
constexpr const char* Crowd = R"(
    CREATE TEMP TABLE n (i INTEGER PRIMARY KEY);
    WITH RECURSIVE counted(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM counted WHERE i < 4998)
        INSERT INTO n SELECT i FROM counted;
    CREATE TEMP TABLE first AS SELECT * FROM players;
    INSERT INTO players (publicId, privateId, name, avatarName, regionFlag, trophies, inventory, tours, createdAt,
                         updatedAt)
        SELECT 'p' || i, 'p' || i, 'Player ' || i, 'tiger', 'FR', i % 1000, inventory, tours, createdAt, updatedAt
        FROM n, first;
    INSERT INTO guilds (guildId, creatorId, name, description, avatar, open, min, createdAt, searchName, livelyAt)
        SELECT 'g' || i, 'p' || i, 'Club ' || i, 'We play every evening at seven, come and join us!', 'star_red', 1, 0,
               i, 'club' || i, i
        FROM n WHERE i < 60;
    INSERT INTO guildMembers (guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
        SELECT 'g' || (i / 100), 'p' || i, iif(i % 100 = 0, 0, 2), i, 0, 0, '', '[]' FROM n;
    INSERT INTO guildMembers (guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
        SELECT 'g49', publicId, 1, 0, 0, 0, '', '[]' FROM first;
    UPDATE players SET guildId = (SELECT guildId FROM guildMembers WHERE player = publicId), guildName = 'Club';
    INSERT INTO posts (feed, sentAt, id, news, sender, content)
        SELECT 'g' || (i / 1000), i, i, 0, 'p' || i, '{"MessageContent": "Shall we play again tonight at seven?"}'
        FROM n;
    INSERT INTO friends (player, friend) SELECT publicId, 'p' || i FROM n, first WHERE i < 200;
    INSERT INTO matches (matchId, serverId, room, kind, state, playerA, playerB, tourId, event, rematchCount, startedAt,
                         endedAt, invitation, winnerId, loserId, winnerPoints, loserPoints, hasForfeited, replayUrl,
                         answer, history)
        SELECT publicId || '-' || i, '', 0, 0, 1, publicId, 'p0', 'Tour1', '', 0, i, i, '{}', publicId, 'p0', 7, 5, 0,
               '', '', json_object('winnerTeam', json_array(json(inventory)), 'loserTeam', json_array(json(inventory)))
        FROM players, n WHERE i < )";

struct Question {
    const char* route;
    object body;
};

const std::vector<Question>& Questions() {
    static const std::vector<Question> questions = {
        {"playerHandler.authenticate", {}},
        {"playerHandler.getPlayer", {}},
        {"playerHandler.getPublicProfile", {{"playerPublicId", "p7"}}},
        {"playerHandler.changeAvatar", {{"avatarName", "tiger"}}},
        {"gemStoreHandler.getPlayerStore", {}},
        {"promotionsHandler.getPromotions", {}},
        {"playerRechargeHandler.get", {}},
        {"eventsHandler.getPlayerBullseye", {}},
        {"eventsHandler.getPlayerTournament", {}},
        {"leagueHandler.getTopnLeague", {}},
        {"tourRankHandler.getTopnTourRank", {}},
        {"rankingHandler.getTopnGlobal", {}},
        {"rankingHandler.getPlayersAroundPlayerGlobal", {}},
        {"rankingHandler.getPlayersAroundPlayerGlobal", {{"withCompany", true}}},
        {"matchHandler.matchHistory", {}},
        {"friendsHandler.listFriends", {}},
        {"friendsHandler.createFriendMatch", {{"friendPublicId", "p7"}}},
        {"guildHandler.listUserGuilds", {{"has_recommended", true}}},
        {"guildHandler.searchGuilds", {{"name", "club%"}}},
        {"guildHandler.guildInfo", {{"guild_id", "g49"}}},
        {"guildHandler.guildNotifications", {{"guild_id", "g49"}}},
    };
    return questions;
}

class CrowdedBackend : public BackendTest {
public:
    CrowdedBackend() {
        ann.Create();
        backend.reset();
        RunScript(folder.path, Crowd + std::to_string(Bench::Times(50)));
        Restart();
        ann.ComeBack();
        for (int i = 0; i < 100; ++i) others.emplace_back(backend->ConnectorPort()).Create();
    }
    void TestBody() override {}

    double Ask(const Question& question) {
        object body = question.body;
        body["accessToken"] = ann.accessToken;
        const auto begin = Clock::now();
        const object reply = ann.Request(std::string("metagame.") + question.route, body);
        const std::chrono::duration<double> time = Clock::now() - begin;
        code = Get<std::string>(reply, "code");
        return time.count();
    }
    std::string code;  // response code of the last request

private:
    Client ann{backend->ConnectorPort()};
    std::deque<Client> others;  // connected, but don't send anything
};

void Request(benchmark::State& state) {
    // Destroy the fixture after the last benchmark. Otherwise, the back-end's thread would still be running when the
    // program ends.
    static std::unique_ptr<CrowdedBackend> town;
    if (!town) town = std::make_unique<CrowdedBackend>();
    const Question& question = Questions().at(static_cast<size_t>(state.range(0)));
    for (auto _ : state) state.SetIterationTime(town->Ask(question));
    state.SetLabel(question.route + (" " + town->code));
    if (&question == &Questions().back()) town.reset();
}
BENCHMARK(Request)
    ->Unit(benchmark::kMicrosecond)
    ->DenseRange(0, static_cast<int64_t>(Questions().size()) - 1)
    ->Iterations(Bench::Times(10))  // the back-end refuses more than ten challenges of friends per minute
    ->UseManualTime();

}  // namespace
}  // namespace Backend
