#include "screens/cards/UIMatchmakingConsumableLogic.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/Layers.h"
#include "platform/scene/WhileAlive.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

using Audio::ButtonAudioType;
using Metagame::PurchaseBroker;

UIMatchmakingConsumableLogic::UIMatchmakingConsumableLogic(const ScreenServices& services, Cards cards, Host host)
    : services(services),
      cards(std::move(cards)),
      host(std::move(host)),
      offers(services),
      player(services.clients.CreateMetagamePlayerClient()),
      shop(services.clients.CreateMetagameShopClient()),
      prices(services, [this] { Refresh(); }) {}

void UIMatchmakingConsumableLogic::SetupConsumableMenu(const std::string& replacedString) {
    stringRecommended = offers.GetRecommendedStringId();
    if (cards.secondRecommended) secondStringRecommended = offers.GetRecommendedStringId(stringRecommended);
    stringEquipped = GetEquippedStringId(replacedString);
    for (const std::string& itemId : offers.Listed()) cards.list->CardAdd(itemId);
    for (Card* card : AllCards())
        clicks.push_back(card->Clicked.Add([this](Card& clicked) { ConsumableCardClick(clicked); }));
    clicks.push_back(cards.list->close->onClick.Add([this] { ConsumableViewClose(); }));
    cards.list->Close();
    ShowAll();
}

std::vector<UIMatchmakingConsumableCardView*> UIMatchmakingConsumableLogic::AllCards() const {
    std::vector<Card*> all = {cards.equipped.Get(), cards.recommended.Get()};
    if (cards.secondRecommended) all.push_back(cards.secondRecommended.Get());
    for (const auto& [itemId, card] : cards.list->CardsList()) all.push_back(card.Get());
    return all;
}

std::string UIMatchmakingConsumableLogic::GetEquippedStringId(const std::string& replacedString) const {
    const auto active = services.caches.PlayerInventoryCache.ActiveString();
    std::string shown = active ? active->ItemId : "";
    if (!replacedString.empty() && !IsRecommended(replacedString)) shown = replacedString;
    return IsRecommended(shown) ? "" : shown;
}

// Shows a racket string on the card, or hides the card if the id is empty.
void UIMatchmakingConsumableLogic::Show(Card& card, const std::string& itemId, bool confirm) {
    card.Object().SetActive(!itemId.empty());
    if (itemId.empty()) return;
    auto data = offers.GetConsumableViewData(itemId);
    data.IsConsumable = data.IsConsumable && host.areStringsUsedUp;
    data.IsRecommended = IsRecommended(itemId);
    data.Confirm = confirm;
    card.Setup(data, services.caches.PromotionsCache, services.texts);
}

void UIMatchmakingConsumableLogic::ShowAll(const std::string& confirmed) {
    const auto show = [&](Card& card, const std::string& itemId) { Show(card, itemId, itemId == confirmed); };
    show(*cards.equipped, stringEquipped);
    show(*cards.recommended, stringRecommended);
    if (cards.secondRecommended) {
        show(*cards.secondRecommended, secondStringRecommended == stringRecommended ? "" : secondStringRecommended);
    }
    for (const auto& [itemId, card] : cards.list->CardsList()) show(*card, itemId);
}

void UIMatchmakingConsumableLogic::Refresh() {
    if (!starting && cards.list) ShowAll();
}

void UIMatchmakingConsumableLogic::ConsumableButtonClick() {
    consumablesShown = true;
    cards.list->Open();
    Refresh();
}

void UIMatchmakingConsumableLogic::ConsumableViewClose() {
    if (!std::exchange(consumablesShown, false)) return;
    cards.list->Close();
    Refresh();
}

void UIMatchmakingConsumableLogic::NotifyConsumableBuyObservers(bool blocked) {
    if (starting || !cards.list) return;
    for (Card* card : AllCards()) card->SetLoadingModal(blocked);
}

void UIMatchmakingConsumableLogic::ConsumableCardClick(Card& card) {
    const std::string itemId = card.ItemId();
    if (itemId.empty() || starting || !prices.HaveSettled()) return;
    // Buy() doesn't pay yet. It changes the card's action to Confirm, so that the player has to tap again.
    switch (card.Action()) {
        case Card::CardClickAction::None: return;
        case Card::CardClickAction::Equip: return Equip(itemId, host.location);
        case Card::CardClickAction::Buy: return Buy(itemId);
        case Card::CardClickAction::Confirm: return Confirm(itemId);
    }
}

void UIMatchmakingConsumableLogic::Equip(const std::string& itemId, const std::string& location) {
    const UI::Framework& framework = UI::Framework::Of(services.engine);
    framework.playButtonSound(ButtonAudioType::Default);
    player->EquipItem(itemId, services.caches.PlayerInventoryCache.ActiveDeckId(), location);
    // If the player equips a recommended racket string, `cards.equipped` keeps showing the previously equipped string,
    // so that the player can switch back.
    if (stringEquipped.empty() || !IsRecommended(itemId)) stringEquipped = GetEquippedStringId();
    ConsumableViewClose();
    Refresh();
}

void UIMatchmakingConsumableLogic::Buy(const std::string& itemId) {
    const UI::Framework& framework = UI::Framework::Of(services.engine);
    PurchaseBroker(services.caches.PlayerCache, services.caches.PlayerShopCache)
        .ShopPurchaseWithSoftCurrency(
            offers.PriceOf(itemId),
            [&] {
                framework.playButtonSound(ButtonAudioType::ShopSelect);
                ShowAll(itemId);
            },
            [&](const PurchaseBroker::CurrencyValues& missing) {
                framework.playButtonSound(ButtonAudioType::Default);
                ShowAll();
                host.onMissingCoins(itemId, missing);
            });
}

void UIMatchmakingConsumableLogic::Confirm(const std::string& itemId) {
    const auto* pack = services.caches.PlayerShopCache.GetConsumablePack(itemId);
    if (!pack) return;
    // Check before the purchase whether the racket string is new to the player, because BuyConsumableWithId() adds the
    // string to the inventory without waiting for the back-end.
    const bool isNew = services.caches.PlayerInventoryCache.GetCopiesOwned(itemId) == 0;
    PurchaseBroker(services.caches.PlayerCache, services.caches.PlayerShopCache)
        .ShopPurchaseWithSoftCurrency(
            offers.PriceOf(itemId),
            [&] {
                NotifyConsumableBuyObservers(true);
                shop->BuyConsumableWithId(
                    pack->Id,
                    Platform::WhileAlive(this, [this, itemId, isNew](const std::string& suffix, int32_t price) {
                        OnBought(itemId, isNew, suffix, price);
                    }));
            },
            [&](const PurchaseBroker::CurrencyValues& missing) {
                ShowAll();
                host.onMissingCoins(itemId, missing);
            });
}

void UIMatchmakingConsumableLogic::OnBought(const std::string& itemId, bool isNew, const std::string& suffix,
                                            int32_t price) {
    UI::Framework::Of(services.engine).playButtonSound(ButtonAudioType::ShopConfirm);
    if (host.onPaid) host.onPaid(price);
    const bool hasName = !host.purchase.empty();
    services.analytics.BuyConsumable(itemId, price, hasName ? host.purchase : host.location, isNew);
    services.analytics.CoinsVariation(-price, (hasName ? host.purchase : "ConsumablePackOn " + host.location) + suffix);
    if (starting || !cards.list) return;
    NotifyConsumableBuyObservers(false);
    Equip(itemId, hasName ? host.purchase + suffix : host.location);
    if (host.onBought) host.onBought();
}

}  // namespace Marrowvale
