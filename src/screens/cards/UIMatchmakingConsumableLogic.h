#pragma once

#include "metagame/caches/shop/PurchaseBroker.h"
#include "metagame/clients/account/PlayerClient.h"
#include "metagame/clients/shop/ShopClient.h"
#include "screens/cards/StringOffers.h"
#include "screens/cards/UIMatchmakingEquipConsumableView.h"
#include "screens/shop/promotions/PriceWatch.h"

namespace Marrowvale {

// Lets the player choose a racket string for the next match, and buy more strings. A few cards show the equipped string
// and the recommended ones, and a panel lists all strings.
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
        std::function<void()> onBought = {};  // called when the bought racket string has been equipped
        bool areStringsUsedUp = true;         // whether the match uses up a racket string; if not, none are for sale
        std::string purchase = {};            // if not empty, replaces `location` in the analytics of purchases
    };

    // The services must outlive this object.
    UIMatchmakingConsumableLogic(const ScreenServices& services, Cards cards, Host host);

    // Fills the cards. If a racket string has run out and was replaced automatically, pass its id as `replacedString`,
    // so that the player can buy more of it. If none of the recommended cards shows this string, the `equipped` card
    // shows it.
    void SetupConsumableMenu(const std::string& replacedString = {});
    void ConsumableButtonClick();
    // Closes the panel with all racket strings, if it's open.
    void ConsumableViewClose();
    bool ConsumablesShown() const { return consumablesShown; }

    // Call this when the match is about to start. From then on, the cards don't change or react to taps.
    void SetStarting() { starting = true; }
    // Blocks or unblocks all cards. They are blocked while a purchase is in progress.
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
    // Returns the id of the racket string for the `equipped` card. Returns an empty id if one of the recommended cards
    // already shows that string.
    std::string GetEquippedStringId(const std::string& replacedString = {}) const;

    const ScreenServices& services;
    const Cards cards;
    const Host host;
    const StringOffers offers;
    const std::unique_ptr<Metagame::PlayerClient> player;
    const std::unique_ptr<Metagame::ShopClient> shop;
    PriceWatch prices;
    std::vector<Platform::Subscription> clicks;
    std::string stringEquipped;  // the racket string on the `equipped` card; if empty, the card is hidden
    std::string stringRecommended, secondStringRecommended;
    bool consumablesShown = false;
    bool starting = false;
};

}  // namespace Marrowvale
