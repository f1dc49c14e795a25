#include "screens/settings/UIExchangeCdkeyViewController.h"

#include "core/net/PitayaCodes.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "screens/UIViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;
namespace Codes = Server::PitayaCodes;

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
    Subscribe(view.input->onChanged, [&view](const std::string&) { view.SetLoading(view.loading->IsActive()); });
    Subscribe(view.exchangedButton->onClick, [this] { ExChangeClick(); });
    Subscribe(view.input->onSubmitted, [&view](const std::string&) { view.exchangedButton->Click(); });
    Subscribe(view.close->onClick, [this] { Leave(); });
}

void UIExchangeCdkeyViewController::Present() {
    PopupViewController::Present();
    wallet.AddStaticOnView(GetView());
}

void UIExchangeCdkeyViewController::ExChangeClick() {
    TView().SetLoading(true);
    const auto take = [this](const Metagame::PurchaseReward& reward) { ClaimRewardAnimation(reward.PackReward); };
    const auto fail = [this](const std::string& code, const auto&) {
        TView().SetLoading(false);
        const char* reason = code == Codes::AlreadyClaimed    ? "claim_reward_already_claimed"
                             : code == Codes::TooManyRequests ? "redemption_code_later"
                             : code.starts_with("TEN-4")      ? "redemption_code_invalid"
                                                              : "build_connection_error_message";
        screens.services.wireframe.ShowMessage(screens.Say(reason));
    };
    shop->ClaimCDKReward(TView().input->GetText(), WhileAlive(this, take), WhileAlive(this, fail));
}

// Lets the gems or coins fly into the wallet. The player already owns them, so the wallet counts up to the current
// balance. For cards and outfits, only shows a message.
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
