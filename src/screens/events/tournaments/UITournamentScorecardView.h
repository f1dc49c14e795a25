#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A match on a score card, or the total of all matches.
class UIScorecardCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> number, points, opponentPoints;

    // Pass "-" as the player's points for a match that hasn't been played yet.
    void Setup(const std::string& title, const std::string& own, const std::string& other);

    FIELDS(number, points, opponentPoints)
};

// A player's matches in one round of a tournament, and whether the player has qualified.
class UITournamentScorecardView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> cardTitle, dates;
    Platform::Ref<Platform::SceneObject> qualifiedTag, disqualifiedTag, soonTag, fade;
    std::vector<Platform::Ref<Platform::SceneObject>> line;  // the two rows of matches
    // Templates for the entries of a score card: a match, the next match to play, the match that an extra match would
    // replace, and the total.
    const Platform::ViewTemplate *match = nullptr, *nextMatch = nullptr, *replacedMatch = nullptr, *total = nullptr;

    // Shows the round, and whether the player has qualified. `active` means that this is the current round. `bracket`
    // must be null if the local player hasn't reached this round.
    void ShowState(const Metagame::TournamentRoundInfo& round, const Metagame::TournamentBracketInfo* bracket,
                   const std::string& playerId, bool active);
    void ShowMatches(const Metagame::TournamentRoundScoreCardInfo& card, const Metagame::TournamentRoundInfo& round,
                     int32_t replaced = -1);

    FIELDS(cardTitle, dates, qualifiedTag, disqualifiedTag, soonTag, fade, line, match, nextMatch, replacedMatch, total)

private:
    bool isActive = false;
};

}  // namespace Marrowvale
