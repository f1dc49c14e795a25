#include "match/data/MatchmakingResponse.h"

#include "model/cards/StarterDeck.h"

namespace Metagame {

MatchmakingResponse MatchmakingResponse::Sample(const ItemConfigCollection& items, const std::string& guestId) {
    const std::vector<ServerItem> deck = StarterDeck(items);
    MatchmakingResponse response;
    response.teamA.push_back({.publicId = guestId, .name = "Guest", .items = deck});
    response.teamB.push_back({.items = deck, .botSkill = Gameplay::BotSkillText(Gameplay::BotSkillLevel::Easy)});
    return response;
}

}  // namespace Metagame
