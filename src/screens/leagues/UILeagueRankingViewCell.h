#pragma once

#include "model/leagues/LeaguesConfig.h"
#include "model/leagues/PlayerLeague.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/templates/FieldReader.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A player's row in a ranking.
class UILeagueRankingViewCell final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> profilePicture, regionFlag;
    Platform::Ref<Platform::Picture> unitImage;  // icon next to the score: coins or trophies
    Platform::Ref<Platform::Text> placeLabel, usernameLabel, softCurrencyLabel;
    // The gems that the player gets for this rank, if any.
    Platform::Ref<Platform::SceneObject> reward;
    Platform::Ref<Platform::Text> hardCurrencyLabel;

    // The visible part of the row. Animations move only this part within the row.
    Platform::Ref<Platform::RectTransform> visual;

    void Setup(const Metagame::LeaguePlayerEntry& entry, const Metagame::LeagueInfoHolder& league);
    // Sets what a tap on the row does. If `callback` is null, the row doesn't react to taps.
    void SetupCellClickedCallback(std::function<void()> callback);
    // Slides the row to its place. The row starts `distance` canvas units above this place, or below it if `distance`
    // is negative.
    void SlideFrom(float distance);

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("visual", self.visual);
        visit("profilePicture", self.profilePicture);
        visit("regionFlag", self.regionFlag);
        visit("unitImage", self.unitImage, Platform::MayBeMissing);
        visit("placeLabel", self.placeLabel, Platform::MayBeMissing);  // the first three rows have medals instead
        visit("usernameLabel", self.usernameLabel);
        visit("softCurrencyLabel", self.softCurrencyLabel);
        visit("reward", self.reward);
        visit("hardCurrencyLabel", self.hardCurrencyLabel);
    }

private:
    void Place() { visual->SetAnchoredPosition({visual->AnchoredPosition().x, offset}); }

    float offset = 0.0f;
    Platform::Subscription clicks;
};

}  // namespace Marrowvale
