// Simulates the careers of clumsy, ordinary and good players: 300 matches each, against the bots that the back-end
// chooses for them. The players play eight matches per evening, always in the highest arena that they can enter. They
// claim all free rewards, and buy copies and upgrades of the cards in their deck as soon as they can afford
// them. The results are in the counters:
//
//   won       share of matches won; should be at least a third for everyone
//   row       most matches lost in a row
//   trophies  trophies after the last match
//   arena     highest arena played in; the ordinary player should reach the third

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ranges>

#include "bench/Times.h"
#include "server/bots/ECSBotPreInputSystems.h"
#include "server/matchmaking/ServerMatchmakingDataManager.h"
#include "tests/backend/BackendFixture.h"
#include "tests/match/SwipedMatch.h"
#include "tests/metagame/ShippedConfigs.h"

namespace Backend {
namespace {

using Gameplay::SwipingSkill;

constexpr int MatchesOfAnEvening = 8;

class Career : public BackendTest {
public:
    explicit Career(const SwipingSkill& skill) : skill(skill) {
        player.Create();
        patience = std::chrono::milliseconds(0);
        Restart();
    }
    void TestBody() override {}

    void Play() {
        if (matches++ % MatchesOfAnEvening == 0) BeginEvening();
        FreeAllSlots();
        arena = std::max(arena, EnterBestArena());
        protos::MatchEndedArg report = Report(asked);
        const bool wins = WinsMatch();
        if (!wins) report.mutable_winnerteam()->Swap(report.mutable_loserteam());
        const auto outcome =
            game->Call<protos::MatchEndedResponse>("backend", "metagame.matchmakingRemote.matchEnded", report)
                .payload()
                .players()
                .at(player.publicId);
        trophies = outcome.trophies();
        won += wins;
        lostInARow = wins ? 0 : lostInARow + 1;
        mostLostInARow = std::max(mostLostInARow, lostInARow);
        Spend(outcome);
    }

    int matches = 0, won = 0, mostLostInARow = 0;
    int32_t trophies = 0, arena = 0;

private:
    // Repeats a request until the back-end refuses it.
    void Repeat(const std::string& request, const object& body) {
        while (player.CodeOf("metagame." + request, body) == Server::PitayaCodes::OK) {
        }
    }

    void BeginEvening() {
        Pass(std::chrono::hours(24));
        player.ComeBack();
        for (const char* tag : {"StoreSoftAds", "StoreHardAds"})
            Repeat("playerHandler.claimCommonReward", {{"rewardsTag", tag}});
        Repeat("gameAdsHandler.videoWatched", {{"adsPlacementType", "freeCoinsVideoAds"}});
        Repeat("gemStoreHandler.buyPack", {{"itemID", "deal-gift"}});
        Repeat("claimsHandler.claimReward", {{"claimId", "welcome"}});
        for (const auto pass : {Metagame::PassCardType::LOGIN, Metagame::PassCardType::QUESTS}) {
            const auto category = static_cast<int32_t>(pass);
            player.Ask("metagame.playerPassCardHandler.get", {{"category", category}});
            for (const auto& step :
                 configs->PassCardConfig.GetPassCardConfigByType(pass)->GetPassCardRewardDatas(true, 0))
                Repeat("playerPassCardHandler.claim",
                       {{"category", category}, {"target", step.Target}, {"rewardType", "all"}});
        }
    }

    // Starts a match in the highest arena that the player is allowed to enter, and returns the arena's number.
    int32_t EnterBestArena() {
        for (const auto& tour : std::views::reverse(configs->TourConfig.GetTours())) {
            if (player.CodeOf("metagame.matchmakingHandler.findMatch", {{"tour", tour.TourId}}) !=
                Server::PitayaCodes::OK)
                continue;
            player.ReadUntil("metagame.matchmakingHandler.matchFound");
            return tour.TourNumber;
        }
        throw std::runtime_error("the player may not enter any arena");
    }

    // Plays the match that the back-end has requested, and returns whether the player has won.
    bool WinsMatch() {
        const auto matchmaking =
            Server::ServerMatchmakingDataManager(configs->BotsConfig, club.items).CreateMatchmakingData(asked);
        const auto addBot = [this](Gameplay::MatchBelongings& belongings, Contexts& contexts,
                                   Gameplay::RowSystems& rows) {
            Gameplay::AddBotSystems({contexts, belongings.assets->Config, belongings.remoteConfig, random}, rows);
        };
        static int32_t seed = 0;  // so that each repetition plays different matches
        Gameplay::SwipedMatch match(
            club,
            Metagame::CreateServerMatchData(matchmaking, Metagame::NumberPlayers(matchmaking), ++seed, 0, "local"),
            skill, {matchmaking.BotProfiles.front(), addBot});
        if (!match.Play(3600)) throw std::runtime_error("the match does not end");
        const auto& scores = match.session.ends.front().scores;
        return scores.at(Gameplay::Team::A) > scores.at(Gameplay::Team::B);
    }

    void Spend(const protos::MatchEndedPlayer& outcome) {
        Repeat("playerHandler.claimLoseMatchAdsReward", {});
        const bool hasStrings =
            std::ranges::any_of(outcome.items(), [](const auto& used) { return used.quantity() > 0; });
        if (!hasStrings) player.Request("metagame.gemStoreHandler.buyPack", {{"itemID", "strings-rookie"}});
        for (const auto& card : asked.teama(0).items()) {
            Repeat("gemStoreHandler.buyPack", {{"itemID", "deal-" + card.id()}});
            Repeat("itemHandler.upgradeItem", {{"itemId", card.id()}});
        }
    }

    const SwipingSkill skill;
    const std::shared_ptr<Metagame::ConfigCollection> configs = ShippedConfigs::Load(Now());
    std::mt19937 draws;
    Platform::UniformRandom random{draws};
    Gameplay::Club club;
    Client player{backend->ConnectorPort()};
    int lostInARow = 0;
};

void Matches(benchmark::State& state, const SwipingSkill& skill) {
    Career career(skill);
    for (auto _ : state) career.Play();
    state.counters["won"] = static_cast<double>(career.won) / career.matches;
    state.counters["row"] = career.mostLostInARow;
    state.counters["trophies"] = career.trophies;
    state.counters["arena"] = career.arena;
}

constexpr SwipingSkill Clumsy{.aimSpread = 1.2f, .wildSwipes = 0.2f, .timingSpread = 0.14f};
constexpr SwipingSkill Good{
    .aimSpread = 0.2f, .wildSwipes = 0.0f, .timingSpread = 0.03f, .fastestSwipe = 0.14f, .slowestSwipe = 0.2f};
BENCHMARK_CAPTURE(Matches, Clumsy, Clumsy)->Iterations(Bench::Times(300))->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Matches, Ordinary, SwipingSkill())->Iterations(Bench::Times(300))->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Matches, Good, Good)->Iterations(Bench::Times(300))->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Backend
