#pragma once

#include "backend/topics/Services.h"
#include "platform/data/Fields.h"

namespace Backend {

// What is sold for money under this name; nothing without one.
const ShopPack* FindProduct(const DailyConfigs& configs, const std::string& sku);

// Plays the store in which players pay for products, where there is none. Nobody pays there, so only a back-end for
// development has it. Its receipts are signed for the one who has bought.
class LocalStore {
public:
    explicit LocalStore(const Services& services);

    enum class Answer { Sold, Unknown, NoStore };
    Answer Check(const Player& player, const std::string& productSku, const std::string& receipt) const;
    // The player has received what he paid for.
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
