#pragma once

#include "model/events/TournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"

namespace Marrowvale {

// The two steps of a tournament: when they are, which is on, and how far it is between them.
class UITournamentTimelineView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> qualificationRing, qualificationDisc, finalRing, finalDisc;
    Platform::Ref<Platform::Text> qualificationPeriod, finalPeriod;
    Platform::Ref<Platform::RectTransform> passed, ball;

    // To be called again as time goes by.
    void Show(const Metagame::TournamentInfo& tournament);

    FIELDS(qualificationRing, qualificationDisc, finalRing, finalDisc, qualificationPeriod, finalPeriod, passed, ball)

private:
    std::string PeriodOf(const std::vector<Metagame::TournamentRoundInfo>& rounds) const;
};

}  // namespace Marrowvale
