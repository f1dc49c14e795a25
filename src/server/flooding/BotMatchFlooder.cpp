/*
 * Fills the server with matches between two bots until the router runs `max` of them. Each match
 * gets a free room, a new id and two easy bots with the same starter deck, and goes to the router
 * like a requested tour match.
 */
#include "server/flooding/BotMatchFlooder.h"

#include <stdexcept>

#include "core/net/PitayaCodes.h"
#include "core/net/UniqueIdUtil.h"
#include "model/bots/BotManager.h"
#include "model/cards/StarterDeck.h"
#include "server/tennis-protos/create_match.pb.h"

namespace Server {

namespace {

// Returns the lowest room index that no match occupies.
int32_t FreeIndex(const MatchMapState& mapState) {
    int32_t index = 0;
    // A room missing from the map counts as free. If "0" and "1" are occupied and "2" is missing,
    // the result is 2.
    const auto isOccupied = [&] {
        const auto* slot = mapState.GetMapState().if_contains(std::to_string(index));
        return slot && *slot == "occupied";
    };
    while (isOccupied()) ++index;
    return index;
}

}  // namespace

// Ends when the running count reaches `max`, or when CreateMatch throws.
void BotMatchFlooder::StartFlooding() {
    while (router.GetRunningCount() < max) CreateMatch();
}

void BotMatchFlooder::CreateMatch() {
    protos::CreateMatchArg match;
    match.set_roomindex(FreeIndex(mapState));
    match.set_slowdownfactor(1.0);
    match.set_matchid(Utils::UniqueIdUtil::Generate().ToString());
    const std::vector<Metagame::ServerItem> deck = Metagame::StarterDeck(items);
    // The pairs hold pointers into `match`, so the loop fills in the request itself. The ids
    // differ to keep the two bots apart.
    for (const auto& [bot, id] : {std::pair(match.add_teama(), "00000000-0000-0000-0000-000000000001"),
                                  std::pair(match.add_teamb(), "00000000-0000-0000-0000-000000000000")}) {
        bot->set_publicid(id);
        bot->set_accesstoken(id);
        bot->set_name("opponent");
        bot->set_tourid(Metagame::TourConfig::kFirstNonPracticeTour);
        bot->set_botskill(Gameplay::BotSkillText(Gameplay::BotSkillLevel::Easy));
        for (const Metagame::ServerItem& item : deck) {
            protos::TeamPlayerItem& written = *bot->add_items();
            written.set_id(item.Id);
            written.set_level(item.Level);
        }
    }
    const auto response = router.ReceivedCreateMatch(MatchKind::Tour, matchmaking.CreateMatchmakingData(match));
    // Without this exception, StartFlooding could repeat a failing request endlessly, as the count
    // wouldn't grow.
    if (response.code() != PitayaCodes::OK)
        throw std::runtime_error("could not create another match: " + response.code());
}

}  // namespace Server
