#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/shop/ShopClient.h"
#include "screens/cards/StringOffers.h"
#include "screens/cards/UIMatchmakingEquipConsumableView.h"
#include "screens/shop/promotions/PriceWatch.h"

namespace Marrowvale {

// Lets the player choose a racket string for the next match, and buy more. A few cards are always visible, and a panel
// shows all strings.
class UIMatchmakingConsumableLogic final : public Platform::Tracked {
public:
    using Card = UIMatchmakingConsumableCardView;
    struct Cards {
        Platform::Ref<Card> equipped, recommended, secondRecommended;  // secondRecommended may be null
        Platform::Ref<UIMatchmakingEquipConsumableView> list;
    };
    struct Host {
        std::string location;  // for analytics
        std::function<void(const std::string& itemId, const Metagame::PurchaseBroker::CurrencyValues&)> onMissingCoins;
        std::function<void(int32_t price)> onPaid = {};
        std::function<void()> onBought = {};  // called when the bought string has been equipped
        bool areStringsUsedUp = true;  // whether the match uses up a string, so that the player may want to buy more
        std::string purchase = {};     // replaces the location in the analytics of purchases, if it isn't empty
    };

    // The services must outlive this object.
    UIMatchmakingConsumableLogic(const ScreenServices& services, Cards cards, Host host);

    // Fills the cards. If a string has just run out and was replaced, pass its id: the first card then shows it,
    // because the player may want to buy more.
    void SetupConsumableMenu(const std::string& replacedString = {});
    void ConsumableButtonClick();
    // Does nothing if the panel isn't open.
    void ConsumableViewClose();
    bool ConsumablesShown() const { return consumablesShown; }

    // Stops updating the cards, because the match is about to start.
    void SetStarting() { starting = true; }
    // Blocks the cards while a purchase is in progress, and unblocks them afterwards.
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
    // Returns the string for the first card. Returns an empty id if a recommended card already shows that string.
    std::string GetEquippedStringId(const std::string& replacedString = {}) const;

    const ScreenServices& services;
    const Cards cards;
    const Host host;
    const StringOffers offers;
    const std::unique_ptr<Metagame::PlayerClient> player;
    const std::unique_ptr<Metagame::ShopClient> shop;
    PriceWatch prices;
    std::vector<Platform::Subscription> clicks;
    std::string stringEquipped;  // the string on the first card, which is hidden if this is empty
    std::string stringRecommended, secondStringRecommended;
    bool consumablesShown = false;
    bool starting = false;
};

}  // namespace Marrowvale
