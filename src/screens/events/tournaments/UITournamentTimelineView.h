#pragma once

#include "model/events/TournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// The two stages of a tournament, qualification and final: their dates, which one is current, and how much time has
// passed.
class UITournamentTimelineView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> qualificationRing, qualificationDisc, finalRing, finalDisc;
    Platform::Ref<Platform::Text> qualificationPeriod, finalPeriod;
    Platform::Ref<Platform::RectTransform> passed, ball;

    // Updates the dates and the progress. Call this repeatedly, because the progress depends on the current time.
    void Show(const Metagame::TournamentInfo& tournament);

    FIELDS(qualificationRing, qualificationDisc, finalRing, finalDisc, qualificationPeriod, finalPeriod, passed, ball)

private:
    std::string PeriodOf(const std::vector<Metagame::TournamentRoundInfo>& rounds) const;
};

}  // namespace Marrowvale
