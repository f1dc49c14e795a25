#include "screens/shop/wallet/UITooltipWalletView.h"

#include "screens/leagues/UILeagueRankingPopupView.h"

namespace Marrowvale {

void UITooltipWalletView::SetupLeague(const Metagame::PlayerLeagueInfo& league, const std::string& name,
                                      std::function<void()> openRanking) {
    Setup(name);
    ShowCrest(*leagueImage, league.Type);
    leagueClick = Lead(*leagueButton, std::move(openRanking));
}

void UITooltipWalletView::SetupSettings(std::function<void()> openSettings) {
    settingsButton->Object().SetActive(static_cast<bool>(openSettings));
    settingsClick = Lead(*settingsButton, std::move(openSettings));
}

// Makes the button run this action. The tooltip is destroyed before that, without a closing animation, because the
// action might hide the wallet and interrupt the animation.
Platform::Subscription UITooltipWalletView::Lead(Platform::Button& button, std::function<void()> action) {
    return button.onClick.Add([this, action = std::move(action)] {
        Destroy();
        if (action) action();
    });
}

}  // namespace Marrowvale
