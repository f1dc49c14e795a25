#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// A match on a score card, or the sum of all.
class UIScorecardCellView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> number, points, opponentPoints;

    // "-" for a match that is still to be played.
    void Setup(const std::string& title, const std::string& own, const std::string& other);

    FIELDS(number, points, opponentPoints)
};

// The matches that somebody has played in a round of a tournament, and how far they have brought him.
class UITournamentScorecardView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Text> cardTitle, dates;
    Platform::Ref<Platform::SceneObject> qualifiedTag, disqualifiedTag, soonTag, fade;
    std::vector<Platform::Ref<Platform::SceneObject>> line;  // two
    // A match; the next one; the one that another try replaces; the sum.
    const Platform::ViewTemplate *match = nullptr, *nextMatch = nullptr, *replacedMatch = nullptr, *total = nullptr;

    // The active card is that of the round that is played. Of a round that the player himself has not reached there is
    // no bracket.
    void ShowState(const Metagame::TournamentRoundInfo& round, const Metagame::TournamentBracketInfo* bracket,
                   const std::string& playerId, bool active);
    void ShowMatches(const Metagame::TournamentRoundScoreCardInfo& card, const Metagame::TournamentRoundInfo& round,
                     int32_t replaced = -1);

    FIELDS(cardTitle, dates, qualifiedTag, disqualifiedTag, soonTag, fade, line, match, nextMatch, replacedMatch, total)

private:
    bool isActive = false;
};

}  // namespace Marrowvale
