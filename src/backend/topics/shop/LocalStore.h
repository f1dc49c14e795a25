#pragma once

#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// Returns the pack that is sold for real money under this product id, or null.
const ShopPack* FindProduct(const DailyConfigs& configs, const std::string& sku);

// Replaces a platform's store on machines without one. Products are free, so the store works only if the back-end was
// started for development. Each receipt is signed, and valid only for the player who made the purchase.
class LocalStore {
public:
    explicit LocalStore(const Services& services);

    enum class Answer { Sold, Unknown, NoStore };
    Answer Check(const Player& player, const std::string& productSku, const std::string& receipt) const;
    // Marks the purchase as finished. Call this when the player has received the product.
    void Finish(const Player& player, const std::string& receipt) const;

private:
    using Body = Routes::Body;

    struct Note {
        static constexpr const char* Topic = "store";
        struct Purchase {
            std::string productSku, receipt;

            FIELDS(productSku, receipt)
        };
        std::vector<Purchase> unfinished;  // paid, but not received yet

        FIELDS(unfinished)
    };

    Reply GetProducts(const Player& player, const Body& body);
    Reply Pay(Player& player, const Body& body);
    Reply GetUnfinished(const Player& player, const Body& body);
    std::string Sign(const Player& player, const std::string& productSku, const std::string& purchaseId) const;

    const Services& services;
};

}  // namespace Backend
