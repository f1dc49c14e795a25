#pragma once

#include "model/events/TournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"

namespace Marrowvale {

// The place where a tournament is played, fading out into its colour.
class UITournamentGroundView final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> place;
    std::vector<Platform::Ref<Platform::RectTransform>> shade;

    void Show(const Metagame::TournamentInfo& tournament) { Show(tournament.CustomizationAsset.Name); }
    void Show(const std::string& name);  // the garden in place of one that the game does not know

    FIELDS(place, shade)
};

}  // namespace Marrowvale
