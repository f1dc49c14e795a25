// Shows how much a better attribute or card helps: the share of matches that a bot wins with it, against a bot that is
// equal otherwise.
//
// Strength: the bot has 30 more points of one attribute. The goal is that it wins 55 to 65 % of the matches. The actual
// share is between 50 % (serve) and 69 % (speed).
//
// Card: the bot has a more expensive card. It should win at least half of the matches.

#include <benchmark/benchmark.h>

#include "bench/Times.h"
#include "model/cards/attributes/AttributesConfig.h"
#include "tests/server/BotMatch.h"

using Metagame::AttributeIdentifierType;
using Metagame::PhysicsAttributes;
using Server::BotMatch;
using Server::BotSide;

namespace {

// Lets a bot with an advantage play against an ordinary one. The two bots change sides after each match, so that the
// side of the court has no effect on the result.
void Compare(benchmark::State& state, const BotSide& better, const BotSide& usual) {
    static int32_t seed = 0;  // so that each repetition plays different matches
    int matches = 0, won = 0;
    for (auto _ : state) {
        const bool isA = ++matches % 2 == 0;
        BotMatch match(++seed * 7919, isA ? better : usual, isA ? usual : better);
        while (!match.session.end) match.Step();
        const auto& scores = match.session.end->scores;
        won += (scores.at(Gameplay::Team::A) > scores.at(Gameplay::Team::B)) == isA;
    }
    state.counters["won"] = static_cast<double>(won) / matches;
}

// Gives a bot 30 more points of this attribute. For strokes, 15 of them are power and 15 are accuracy.
template <AttributeIdentifierType Attribute>
void Strength(benchmark::State& state) {
    constexpr float Points = 30.0f;
    Metagame::AttributesConfig config;
    config.UpdateConfig(ShippedConfigs::Read("Attributes", {}));
    const auto& shown = config.GetAttributeConfiguration(Attribute);
    const auto power = [&](float points) {
        return points / shown.PowerRatio / static_cast<float>(shown.PowerConstants.at(1));
    };
    const auto train = [&](PhysicsAttributes& physics) {
        if constexpr (Attribute == AttributeIdentifierType::Speed) {
            physics.CharacterSpeed += power(Points);
        } else if constexpr (Attribute == AttributeIdentifierType::Stamina) {
            physics.Stamina += power(Points);
        } else {
            constexpr auto Stroke =
                Attribute == AttributeIdentifierType::Serve      ? &PhysicsAttributes::ServeAttributes
                : Attribute == AttributeIdentifierType::Volley   ? &PhysicsAttributes::VolleyAttributes
                : Attribute == AttributeIdentifierType::Forehand ? &PhysicsAttributes::ForehandAttributes
                                                                 : &PhysicsAttributes::BackhandAttributes;
            (physics.*Stroke).Power += power(Points / 2);
            (physics.*Stroke).Accuracy +=
                Points / 2 / (1.0f - shown.PowerRatio) / static_cast<float>(shown.AccuracyConstants.at(1));
        }
    };
    Compare(state, {.train = train}, {});
}
BENCHMARK(Strength<AttributeIdentifierType::Serve>)->Iterations(Bench::Times(1000));
BENCHMARK(Strength<AttributeIdentifierType::Volley>)->Iterations(Bench::Times(1000));
BENCHMARK(Strength<AttributeIdentifierType::Forehand>)->Iterations(Bench::Times(1000));
BENCHMARK(Strength<AttributeIdentifierType::Backhand>)->Iterations(Bench::Times(1000));
BENCHMARK(Strength<AttributeIdentifierType::Speed>)->Iterations(Bench::Times(1000));
BENCHMARK(Strength<AttributeIdentifierType::Stamina>)->Iterations(Bench::Times(1000));

// Gives one bot a card and the other bot a cheaper card of the same kind. Both cards have the same level.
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

// All cards that are compared. Each kind of card has one list per rarity, and the cheapest rarity comes first.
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

// Racket strings have only one level, and are compared with the standard string, which every player has. Bots don't aim
// at the lines. So, compared with human players, they benefit more from extra reach and less from extra precision.
constexpr const char* Strings[] = {"string-spring", "string-mirror", "string-thunder"};

const bool areCardsRegistered = [] {
    const auto add = [](const std::string& dearer, const std::string& cheaper, std::initializer_list<int32_t> levels) {
        for (const int32_t level : levels) {
            const std::string name = "Card/" + dearer + "/" + cheaper + "/" + std::to_string(level);
            benchmark::RegisterBenchmark(name.c_str(), &Card, dearer, cheaper, level)->Iterations(Bench::Times(1000));
        }
    };
    for (const auto& rarities : Kinds) {
        for (size_t rarity = 1; rarity < rarities.size(); ++rarity) {
            for (const auto& dearer : rarities[rarity]) {
                for (size_t lower = 0; lower < rarity; ++lower) {
                    for (const auto& cheaper : rarities[lower]) add(dearer, cheaper, {1, 10});
                }
            }
        }
    }
    for (const char* string : Strings) add(string, Metagame::ItemConfigCollection::RookieStringId, {1});
    return true;
}();

}  // namespace
