#pragma once

#include "metagame/clients/shop/ShopClient.h"
#include "model/shop/PurchasePackData.h"
#include "platform/data/Fields.h"
#include "screens/events/EventScreens.h"
#include "screens/shop/wallet/PurchasePopup.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIBullseyeBuyTicketPopup final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;

    Text title, onePrice, manyPrice, singleTicketNumber, manyTicketNumber;
    Platform::Ref<Platform::Button> buyOne, buyOneButton, buyMany, buyManyButton, close;
    std::vector<Platform::Ref<Platform::SceneObject>> loadingModal;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, title, onePrice, manyPrice, singleTicketNumber, manyTicketNumber, buyOne, buyOneButton,
                 buyMany, buyManyButton, close, loadingModal, transitionEnter)
};

// The popup that sells tickets for the Bullseye event: one for coins, or several for money. It closes after a purchase.
class UIBullseyeBuyTicketPopupController final : public PurchasePopup<UIBullseyeBuyTicketPopup> {
public:
    UIBullseyeBuyTicketPopupController(UIBullseyeBuyTicketPopup& view, UIViewControllerFactory& screens,
                                       const BullseyeTicketsRequest& request);

private:
    void BuySingleTicket(const Metagame::PurchasePackData& pack);
    void BuyManyTickets(const std::string& sku);
    void ShowLoading(bool shown);
    void Fail(const char* message);

    UIViewControllerFactory& screens;
    IUIWalletViewController& wallet;
    const std::unique_ptr<Metagame::ShopClient> shop;
};

}  // namespace Marrowvale
