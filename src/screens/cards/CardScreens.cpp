#include "screens/cards/CardScreens.h"

#include "model/cards/attributes/UIItemAttributeFactory.h"
#include "model/download/ConfigCollection.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/UICardGalleryViewController.h"
#include "screens/cards/UIOutOfStringsPopupViewController.h"
#include "screens/cards/UIStringInfoView.h"
#include "screens/cards/compare/UIComparePlayerViewController.h"
#include "screens/cards/compare/UIItemCompareViewController.h"
#include "screens/cards/popup/UIUpgradeCardViewController.h"
#include "screens/cards/popup/UIUpgradeItemViewController.h"
#include "screens/cards/strings/UIConsumableInfoViewController.h"
#include "screens/cards/widgets/CardWidgets.h"

namespace Marrowvale {

namespace {

UI::ViewController& ShowCardInfo(UIViewControllerFactory& screens, const CardInfoRequest& request) {
    const ScreenServices& services = screens.services;
    const Metagame::ItemConfig& item = services.configs.ItemsConfig.GetItemConfig(request.itemId);
    const auto attributes = services.attributes.GetItemRelevantAttributes(item, request.level);
    auto& popup = screens.Create(UpgradeCardRequest{});
    popup.SetupInfoOnlyCard(ItemCardData::Of(services, {request.itemId, request.level}), item.GetDisplayMaxLevel());
    popup.SetupAttributes(attributes, attributes,
                          services.attributes.GetItemRelevantAttributes(item, item.GetMaxLevel()));
    return popup;
}

}  // namespace

std::function<void()> StringInfoOpener(UIViewControllerFactory& screens, UI::ViewController& screen,
                                       const std::string& itemId) {
    const auto& items = screens.services.configs.ItemsConfig;
    if (!items.HasItem(itemId) || !items.GetItemConfig(itemId).IsString()) return {};
    return [&, itemId] { screen.PresentViewController(screens.Create(ConsumableSimpleInfoRequest{itemId})); };
}

void AddCardScreens(UIViewControllerFactory& screens) {
    AddCardWidgets(UI::Framework::Of(screens.services.engine).Views().types);
    screens.AddBehaviours<UIStringInfoView>();
    screens.Add<OutOfStringsRequest, UIOutOfStringsPopupViewController>("OutOfStringsPopupView");
    screens.Add<UpgradeCardRequest>([](UIViewControllerFactory& screens, const auto&) -> UIUpgradeCardViewController& {
        return UI::Framework::Of(screens.services.engine).Create<UIUpgradeCardViewController>("UpgradeCardView");
    });
    screens.Add<CardInfoRequest>(ShowCardInfo);
    screens.Add<UpgradeItemRequest, UIUpgradeItemViewController>("UpgradeItemView");
    screens.Add<ItemCompareRequest, UIItemCompareViewController>("ItemCompareView");
    screens.Add<ConsumableInfoRequest, UIConsumableInfoViewController>("ConsumableInfoView");
    screens.Add<ConsumableSimpleInfoRequest>([](auto& screens, const auto& request) -> UI::ViewController& {
        static NullWalletViewController none;
        return screens.Create(ConsumableInfoRequest{.stringId = request.stringId, .wallet = none, .isInfoOnly = true});
    });
    screens.Add<MatchLogCompareRequest, UIComparePlayerViewController>("MatchLogCompareView");
    screens.Add<CardGalleryRequest, UICardGalleryViewController>("CardGalleryView");
}

}  // namespace Marrowvale
