#pragma once

#include "model/events/TournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"

namespace Marrowvale {

// A picture of the place where a tournament is played, tinted with a colour that is different for each place. On
// phones, a gradient blends the picture's lower edge into this colour.
class UITournamentGroundView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> place;
    std::vector<Platform::Ref<Platform::RectTransform>> shade;

    void Show(const Metagame::TournamentInfo& tournament) { Show(tournament.CustomizationAsset.Name); }
    void Show(const std::string& name);  // shows the garden if the name is unknown

    FIELDS(place, shade)
};

}  // namespace Marrowvale
