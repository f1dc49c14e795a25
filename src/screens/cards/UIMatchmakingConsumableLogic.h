#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/shop/ShopClient.h"
#include "screens/cards/StringOffers.h"
#include "screens/cards/UIMatchmakingEquipConsumableView.h"
#include "screens/shop/promotions/PriceWatch.h"

namespace Marrowvale {

// Lets a player choose the string that he plays with, and buy more. Some cards are always there; a panel has all of
// them.
class UIMatchmakingConsumableLogic final : public Platform::Tracked {
public:
    using Card = UIMatchmakingConsumableCardView;
    struct Cards {
        Platform::Ref<Card> equipped, recommended, secondRecommended;  // the last one may be missing
        Platform::Ref<UIMatchmakingEquipConsumableView> list;
    };
    struct Host {
        std::string location;  // for the analytics
        std::function<void(const std::string& itemId, const Metagame::PurchaseBroker::CurrencyValues&)> onMissingCoins;
        std::function<void(int32_t price)> onPaid = {};
        std::function<void()> onBought = {};  // and plays with it now
        bool areStringsUsedUp = true;         // by the match that he goes to, so that he may want more of them
        std::string purchase = {};            // what the analytics call one here, instead of after the location
    };

    // The services must outlive it.
    UIMatchmakingConsumableLogic(const ScreenServices& services, Cards cards, Host host);

    // A string that has just run out is shown in place of the one that he plays with now: he may want it back.
    void SetupConsumableMenu(const std::string& replacedString = {});
    void ConsumableButtonClick();
    // Also while it is not open.
    void ConsumableViewClose();
    bool ConsumablesShown() const { return consumablesShown; }

    // From now on cards stay as they are.
    void SetStarting() { starting = true; }
    // While something is being paid.
    void NotifyConsumableBuyObservers(bool blocked);
    void Refresh();

    const std::string& StringEquipped() const { return stringEquipped; }
    const std::string& StringRecommended() const { return stringRecommended; }

private:
    void ConsumableCardClick(Card& card);
    void Equip(const std::string& itemId, const std::string& location);
    void Buy(const std::string& itemId);
    void Confirm(const std::string& itemId);
    void OnBought(const std::string& itemId, bool isNew, const std::string& suffix, int32_t price);
    void Show(Card& card, const std::string& itemId, bool confirm = false);
    void ShowAll(const std::string& confirmed = {});
    std::vector<Card*> AllCards() const;
    bool IsRecommended(const std::string& itemId) const {
        return itemId == stringRecommended || itemId == secondStringRecommended;
    }
    // Nothing when a recommended card shows it already.
    std::string GetEquippedStringId(const std::string& replacedString = {}) const;

    const ScreenServices& services;
    const Cards cards;
    const Host host;
    const StringOffers offers;
    const std::unique_ptr<Metagame::PlayerClient> player;
    const std::unique_ptr<Metagame::ShopClient> shop;
    PriceWatch prices;
    std::vector<Platform::Subscription> clicks;
    std::string stringEquipped;  // of the first card, which is hidden without one
    std::string stringRecommended, secondStringRecommended;
    bool consumablesShown = false;
    bool starting = false;
};

}  // namespace Marrowvale
