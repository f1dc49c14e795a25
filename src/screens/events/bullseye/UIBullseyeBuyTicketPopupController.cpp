#include "screens/events/bullseye/UIBullseyeBuyTicketPopupController.h"

#include "core/util/NumberText.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/shop/wallet/Payments.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

namespace {

constexpr const char* TicketLocation = "Bullseye";

}  // namespace

UIBullseyeBuyTicketPopupController::UIBullseyeBuyTicketPopupController(UIBullseyeBuyTicketPopup& view,
                                                                       UIViewControllerFactory& screens,
                                                                       const BullseyeTicketsRequest& request)
    : PurchasePopup(view, &request.wallet),
      screens(screens),
      wallet(request.wallet),
      shop(screens.services.clients.CreateMetagameShopClient()) {
    view.title->SetText(screens.Say("bullseye_tickets_title"));
    Subscribe(view.close->onClick, [this] { Leave(); });
    ShowLoading(false);

    const auto& caches = screens.services.caches;
    const auto& offered = caches.BullseyeCache.TicketPacks();
    const std::string sku = offered.size() > 1 ? offered[1].SKU : "";
    view.buyOne->Object().SetActive(false);
    view.buyMany->Object().SetActive(false);
    for (const auto& [id, pack] : caches.PlayerShopCache.BullseyeTickets()) {
        const std::string number = "×" + std::to_string(pack.Reward.BullseyeTickets);
        if (pack.BuyInfo.Sku.empty()) {
            view.buyOne->Object().SetActive(true);
            view.singleTicketNumber->SetText(number);
            view.onePrice->SetText(Utils::FormatNumber(static_cast<double>(pack.BuyInfo.SoftCurrency), {0, 0, true}));
            for (const auto& button : {view.buyOne, view.buyOneButton})
                Subscribe(button->onClick, [this, bought = pack] { BuySingleTicket(bought); });
        } else if (pack.BuyInfo.Sku == sku) {
            view.buyMany->Object().SetActive(true);
            view.manyTicketNumber->SetText(number);
            view.manyPrice->SetText(caches.PlayerShopCache.GetIapPrice(sku, screens.Say("get")));
            for (const auto& button : {view.buyMany, view.buyManyButton})
                Subscribe(button->onClick, [this, sku] { BuyManyTickets(sku); });
        }
    }
}

void UIBullseyeBuyTicketPopupController::ShowLoading(bool shown) {
    const UIBullseyeBuyTicketPopup& view = TView();
    for (const auto& cover : view.loadingModal) cover->SetActive(shown);
    for (const auto& button : {view.buyOne, view.buyOneButton, view.buyMany, view.buyManyButton})
        button->SetInteractable(!shown);
}

void UIBullseyeBuyTicketPopupController::Fail(const char* message) {
    screens.services.wireframe.ShowMessage(screens.Say(message));
    ShowLoading(false);
}

void UIBullseyeBuyTicketPopupController::BuySingleTicket(const Metagame::PurchasePackData& pack) {
    if (!IsReady()) return;
    const int32_t price = pack.BuyInfo.SoftCurrency;
    const auto buy = [this, price, id = pack.Id] {
        ShowLoading(true);
        const auto bought = [this, price] {
            screens.services.analytics.CoinsVariation(-price, std::string("ConsumablePackOn") + TicketLocation);
            LeaveNow();
        };
        shop->BuyBullseyeTicket(id, WhileAlive(this, bought),
                                WhileAlive(this, [this](const auto&...) { Fail("popup_iap_error_description"); }));
    };
    PayWithCoins(screens, *this, wallet,
                 {.cost = price, .location = TicketLocation, .pay = buy, .conversionLocation = TicketLocation});
}

void UIBullseyeBuyTicketPopupController::BuyManyTickets(const std::string& sku) {
    if (!IsReady()) return;
    if (shop->WaitingForIapResponse()) return Fail("popup_iap_response_error_description");
    ShowLoading(true);
    shop->BuyItemAtLocation(sku, WhileAlive(this, [this](const auto&) { LeaveNow(); }),
                            WhileAlive(this, [this] { Fail("popup_iap_error_description"); }),
                            WhileAlive(this, [this] { ShowLoading(false); }));
}

}  // namespace Marrowvale
