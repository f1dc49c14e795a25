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
    Platform::Ref<Platform::Picture> unitImage;  // what is counted
    Platform::Ref<Platform::Text> placeLabel, usernameLabel, softCurrencyLabel;
    // The gems that the place brings, if any.
    Platform::Ref<Platform::SceneObject> reward;
    Platform::Ref<Platform::Text> hardCurrencyLabel;

    // What is seen; it may be on its way to its place.
    Platform::Ref<Platform::RectTransform> visual;

    void Setup(const Metagame::LeaguePlayerEntry& entry, const Metagame::LeagueInfoHolder& league);
    // Without a callback it is no button.
    void SetupCellClickedCallback(std::function<void()> callback);
    // Comes from so far above its place, or from below it.
    void SlideFrom(float distance);

    void OnFrame() override;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("visual", self.visual);
        visit("profilePicture", self.profilePicture);
        visit("regionFlag", self.regionFlag);
        visit("unitImage", self.unitImage, Platform::MayBeMissing);
        visit("placeLabel", self.placeLabel, Platform::MayBeMissing);  // the first three wear medals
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
