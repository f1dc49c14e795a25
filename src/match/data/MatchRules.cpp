#include "match/data/MatchRules.h"

#include "core/util/SimpleJson.h"
#include "model/bots/BotsConfig.h"
#include "model/cards/attributes/PhysicsAggregator.h"

namespace Metagame {

using Gameplay::PlayerMatchmakingProfile;

AttributesUtil AttributesOf(const PlayerMatchmakingProfile& player, const ItemConfigCollection& items,
                            const BotsConfig& bots) {
    const auto* botPhysics =
        player.BotSkill.empty() ? nullptr : Utils::FindObject(bots.GetBotSpec(player.BotSkill), "physics");
    return PhysicsAggregator(items).GetAttributes(player.EquippedItems, botPhysics);
}

MatchServeType ServeTypeOf(const PlayerMatchmakingProfile& first, const PlayerMatchmakingProfile& second) {
    // A bot serves first if its opponent has played at most this many matches.
    constexpr int32_t BeginnersMatches = 2;
    const PlayerMatchmakingProfile& bot = first.BotSkill.empty() ? second : first;
    const bool botServes = !bot.BotSkill.empty() && first.NumberOfMatches <= BeginnersMatches;
    return botServes ? MatchServeType::Fixed(bot.PlayerId) : MatchServeType::Random();
}

}  // namespace Metagame
