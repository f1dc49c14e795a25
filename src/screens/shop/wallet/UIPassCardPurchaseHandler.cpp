#include "screens/shop/wallet/UIPassCardPurchaseHandler.h"

#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/UIViewControllerFactory.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

UIPassCardPurchaseHandler::UIPassCardPurchaseHandler(UIViewControllerFactory& screens, std::string productId)
    : screens(screens), shop(screens.services.clients.CreateMetagameShopClient()), productId(std::move(productId)) {}

UIPassCardPurchaseHandler::~UIPassCardPurchaseHandler() = default;

void UIPassCardPurchaseHandler::RequestPurchase() {
    const auto fail = [this] {
        Failed();
        ShowPurchaseError();
    };
    shop->BuyItemAtLocation(productId, WhileAlive(this, [this](const auto&) { Succeeded(); }), WhileAlive(this, fail));
    Requested();
}

void UIPassCardPurchaseHandler::ShowPurchaseError() const {
    screens.services.wireframe.ShowMessage(screens.Say("popup_iap_error_description"));
}

}  // namespace Marrowvale
