#include "screens/events/bullseye/UIBullseyePrizeViewController.h"

#include <ranges>

#include "metagame/caches/CacheCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/CardScreens.h"

namespace Marrowvale {

void UIBullseyePrizeCell::SetUp(const Metagame::BullseyeRewards& reward, const TapHandlerFactory& tapHandlerOf) {
    score->SetText(std::to_string(reward.Score));
    points->SetText(UI::Framework::Of(GetEngine()).localize("bullseye_pts"));
    for (const BullseyePrize& won : PrizesOf(GetEngine(), reward))
        item->Create<UIBullseyeMainMenuPrize>(*prizes).SetUp(won, tapHandlerOf);
}

UIBullseyePrizeViewController::UIBullseyePrizeViewController(UIBullseyePrizeView& view,
                                                             UIViewControllerFactory& screens,
                                                             const BullseyePrizesRequest&)
    : PopupViewController(view) {
    view.title->SetText(screens.Say("bullseye_prize_title"));
    view.subtitle->SetText(screens.Say("bullseye_prize_subtitle"));
    Subscribe(view.close->onClick, [this] { Leave(); });
    const auto tapHandlerOf = [&](const std::string& itemId) { return StringInfoOpener(screens, *this, itemId); };
    const auto& modes = screens.services.caches.BullseyeCache.GameModes();
    if (modes.empty()) return;
    for (const Metagame::BullseyeRewards& reward : std::views::reverse(modes.front().Rewards))
        view.prize->Create<UIBullseyePrizeCell>(*view.prizeContainer).SetUp(reward, tapHandlerOf);
}

}  // namespace Marrowvale
