#include "screens/settings/UIExchangeCdkeyViewController.h"

#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

void UIExchangeCdkeyView::SetLoading(bool isLoading) {
    loading->SetActive(isLoading);
    exchangedButton->SetInteractable(!isLoading && !input->GetText().empty());
}

UIExchangeCdkeyViewController::UIExchangeCdkeyViewController(UIExchangeCdkeyView& view,
                                                             UIViewControllerFactory& screens,
                                                             const ExchangeCdkeyRequest& request)
    : PopupViewController(view),
      screens(screens),
      wallet(request.wallet),
      shop(screens.services.clients.CreateMetagameShopClient()) {
    view.SetLoading(false);
    Subscribe(view.input->onChanged, [&view](const std::string&) { view.SetLoading(false); });
    Subscribe(view.exchangedButton->onClick, [this] { ExChangeClick(); });
    Subscribe(view.close->onClick, [this] { Leave(); });
}

void UIExchangeCdkeyViewController::Present() {
    PopupViewController::Present();
    wallet.AddStaticOnView(GetView());
}

void UIExchangeCdkeyViewController::ExChangeClick() {
    TView().SetLoading(true);
    const auto take = [this](const Metagame::PurchaseReward& reward) { ClaimRewardAnimation(reward.PackReward); };
    const auto fail = [this](const auto&...) {
        TView().SetLoading(false);
        screens.services.wireframe.ShowMessage(screens.Say("redemption_code_invalid"));
    };
    shop->ClaimCDKReward(TView().input->GetText(), WhileAlive(this, take), WhileAlive(this, fail));
}

// The purse knows the new amount already, and counts up to it. Nothing flies for cards and outfits.
void UIExchangeCdkeyViewController::ClaimRewardAnimation(const Metagame::PackRewardInfo& reward) {
    const Platform::Vector3 middle = GetView().Object().transform.Position();
    const Platform::Vector2 origin{middle.x, middle.y};
    const auto leave = WhileAlive(this, [this] { LeaveNow(); });
    if (reward.HasHardCurrency()) return wallet.RunGemsAnimation(reward.HardCurrency, origin, leave);
    if (reward.HasSoftCurrency()) return wallet.RunCoinsAnimation(reward.SoftCurrency, origin, leave);
    screens.services.wireframe.ShowMessage(screens.Say("claim_reward_claimed"));
    LeaveNow();
}

}  // namespace Marrowvale
