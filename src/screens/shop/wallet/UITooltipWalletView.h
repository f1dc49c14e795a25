#pragma once

#include "model/leagues/PlayerLeague.h"
#include "platform/data/Fields.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/widgets/Button.h"
#include "ui/widgets/UITooltipView.h"

namespace Marrowvale {

// The tooltip that shows the player's current league. Its buttons open the league's ranking and the settings.
class UITooltipWalletView final : public UITooltipView {
public:
    Platform::Ref<Platform::Picture> leagueImage;
    Platform::Ref<Platform::Button> leagueButton, settingsButton;

    void SetupLeague(const Metagame::PlayerLeagueInfo& league, const std::string& name,
                     std::function<void()> openRanking);
    // Sets the action of the settings button. Hides the button if the action is empty.
    void SetupSettings(std::function<void()> openSettings);

    FIELDS_AFTER(UITooltipView, leagueImage, leagueButton, settingsButton)

private:
    Platform::Subscription Lead(Platform::Button& button, std::function<void()> action);

    Platform::Subscription leagueClick, settingsClick;
};

}  // namespace Marrowvale
