// What strengths and cards decide: the share of matches that a bot wins against its equal who lacks them.
// Strength: with 30 points more on its card; 55 to 65 % are meant. Card: no dearer one should lose.

#include <benchmark/benchmark.h>

#include "tests/server/BotMatch.h"

using Metagame::PhysicsAttributes;
using Server::BotMatch;
using Server::BotSide;

namespace {

// Who wins does not hang on the side that he begins on.
void Compare(benchmark::State& state, const BotSide& better, const BotSide& usual) {
    int matches = 0, won = 0;
    for (auto _ : state) {
        const bool isA = matches % 2 == 0;
        BotMatch match(++matches * 7919, isA ? better : usual, isA ? usual : better);
        while (!match.session.end) match.Step();
        const auto& scores = match.session.end->scores;
        won += (scores.at(Gameplay::Team::A) > scores.at(Gameplay::Team::B)) == isA;
    }
    state.counters["won"] = static_cast<double>(won) / matches;
}

void Strength(benchmark::State& state, const std::function<void(PhysicsAttributes&)>& train) {
    Compare(state, {.train = train}, {});
}

// Half of the points by power, half by accuracy.
template <Metagame::StrokeAttributes PhysicsAttributes::*Stroke>
void TrainStroke(PhysicsAttributes& physics) {
    (physics.*Stroke).Power += 0.1f;
    (physics.*Stroke).Accuracy += Stroke == &PhysicsAttributes::ServeAttributes ? 7.5f : 0.15f;
}

BENCHMARK_CAPTURE(Strength, Serve, &TrainStroke<&PhysicsAttributes::ServeAttributes>)->Iterations(1000);
BENCHMARK_CAPTURE(Strength, Volley, &TrainStroke<&PhysicsAttributes::VolleyAttributes>)->Iterations(1000);
BENCHMARK_CAPTURE(Strength, Forehand, &TrainStroke<&PhysicsAttributes::ForehandAttributes>)->Iterations(1000);
BENCHMARK_CAPTURE(Strength, Backhand, &TrainStroke<&PhysicsAttributes::BackhandAttributes>)->Iterations(1000);
BENCHMARK_CAPTURE(Strength, Speed, [](PhysicsAttributes& physics) {
    physics.CharacterSpeed += 0.3f;
})->Iterations(1000);
BENCHMARK_CAPTURE(Strength, Stamina, [](PhysicsAttributes& physics) { physics.Stamina += 30.0f; })->Iterations(1000);

// A card against a cheaper one of its kind, both at one level.
void Card(benchmark::State& state, const std::string& dearer, const std::string& cheaper, int32_t level) {
    const auto with = [&](const std::string& card) {
        BotSide side;
        const std::string kind = card.substr(0, card.find('-'));
        std::erase_if(side.cards, [&](const auto& owned) { return owned.Id.starts_with(kind); });
        side.cards.push_back({card, 0});
        for (auto& owned : side.cards) owned.Level = level - 1;
        return side;
    };
    Compare(state, with(dearer), with(cheaper));
}

// Of each kind, from the cheapest rarity on.
const std::vector<std::vector<std::vector<std::string>>> Kinds = {
    {{"character-alma"},
     {"character-bruno", "character-chiara", "character-dario", "character-emi", "character-farid"}},
    {{"racket-club"}, {"racket-cannon"}, {"racket-feather", "racket-anvil"}},
    {{"shoes-canvas"}, {"shoes-sprint"}, {"shoes-glide"}},
    {{"grip-cotton"}, {"grip-leather"}, {"grip-carbon"}},
    {{"wristband-plain"}, {"wristband-weighted"}, {"wristband-silk"}},
    {{"trainer-school"}, {"trainer-olympia"}, {"trainer-academy"}},
    {{"workout-jogging"}, {"workout-intervals"}, {"workout-summit"}},
};

const bool areCardsRegistered = [] {
    const auto add = [](const std::string& dearer, const std::string& cheaper) {
        for (const int32_t level : {1, 10}) {
            const std::string name = "Card/" + dearer + "/" + cheaper + "/" + std::to_string(level);
            benchmark::RegisterBenchmark(name.c_str(), &Card, dearer, cheaper, level)->Iterations(1000);
        }
    };
    for (const auto& rarities : Kinds) {
        for (size_t rarity = 1; rarity < rarities.size(); ++rarity) {
            for (const auto& dearer : rarities[rarity]) {
                for (size_t lower = 0; lower < rarity; ++lower) {
                    for (const auto& cheaper : rarities[lower]) add(dearer, cheaper);
                }
            }
        }
    }
    return true;
}();

}  // namespace
