/*
 * Completes the card data in place, so that each card has its upgrade prices and, where only two
 * sets of attributes are given, one set for each level.
 */
#include "model/cards/CardLevels.h"

#include <cmath>

#include "core/util/SimpleJson.h"

namespace Metagame {

using boost::json::array;
using boost::json::object;
using Utils::Get;

namespace {

// The keys come from the first level, and each must exist in the last level, too. Values are
// rounded to three decimals.
object Between(const object& first, const object& last, double way) {
    object level;
    for (const auto& strength : first) {
        const auto from = Utils::Convert<double>(strength.value()), to = Get<double>(last, strength.key());
        level[strength.key()] = std::round(std::lerp(from, to, way) * 1000.0) / 1000.0;
    }
    return level;
}

// A card with n upgrades has n + 1 levels. With 4 upgrades and a strength that goes from 10 to 20,
// the levels are 10, 12.5, 15, 17.5 and 20. With a single upgrade, the two ends are already all
// levels.
array AllLevels(const array& ends, size_t upgrades) {
    if (ends.size() != 2 || upgrades < 2) return ends;
    const object &first = Utils::Convert<object>(ends.front()), &last = Utils::Convert<object>(ends.back());
    array levels{first};
    for (size_t level = 1; level < upgrades; ++level) {
        levels.push_back(Between(first, last, static_cast<double>(level) / static_cast<double>(upgrades)));
    }
    levels.push_back(last);
    return levels;
}

}  // namespace

void FillInLevels(object& items) {
    const array upgrades = Get<array>(items, "upgrades");
    object cards = Get<object>(items, "content");
    for (auto& member : cards) {
        Utils::Within(member.key(), [&] {
            object card = Utils::Convert<object>(member.value());
            object metagame = Get<object>(card, "metagame");
            // emplace does nothing if the key exists, so a card's own prices are kept. The number
            // of levels must be determined after this step.
            metagame.emplace("upgrades", upgrades);
            card["physics"] = AllLevels(Get<array>(card, "physics"), Get<array>(metagame, "upgrades").size());
            card["metagame"] = std::move(metagame);
            member.value() = std::move(card);
        });
    }
    items["content"] = std::move(cards);
}

}  // namespace Metagame
