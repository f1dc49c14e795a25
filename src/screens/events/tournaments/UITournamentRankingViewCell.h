#pragma once

#include "metagame/caches/events/PlayerTournamentInfo.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A player's row in the ranking of a tournament.
class UITournamentRankingViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::RectTransform> visual;  // the visible part of the row; moves during animations
    Platform::Ref<Platform::Text> place, playerName, matches, score;
    Platform::Ref<Platform::Picture> medal, picture, regionFlag;
    // The badge that shows how many places the player has climbed.
    Platform::Ref<Platform::SceneObject> climbed;
    Platform::Ref<Platform::Text> climbedPlaces;

    enum class Look { Normal, Out, Player };
    void Setup(const Metagame::TournamentPlayerEntry& entry, Look look, const std::string& matchesText);
    void OnClicked(std::function<void()> callback);

    // Slides the row to its place. The row starts `distance` above this place, or below it if `distance` is negative.
    void SlideFrom(float distance, float delay, float seconds);
    void ShowClimb(int32_t places, float delay);

    FIELDS(visual, place, playerName, matches, score, medal, picture, regionFlag, climbed, climbedPlaces)

private:
    void StandAt(float distance) { visual->SetAnchoredPosition({visual->AnchoredPosition().x, distance}); }

    Platform::Subscription clicks;
};

}  // namespace Marrowvale
