#pragma once

#include <cstdint>
#include <string>

namespace Metagame {

// A price in gems, coins or real money.
struct BuyInfo {
    enum class CurrencyType { Soft, Hard, Iap, None };

    std::string Sku;  // the ID of the product in the store, if it costs real money
    int32_t HardCurrency = 0;
    int32_t SoftCurrency = 0;

    CurrencyType Currency() const {
        if (HardCurrency > 0) return CurrencyType::Hard;
        if (SoftCurrency > 0) return CurrencyType::Soft;
        return Sku.empty() ? CurrencyType::None : CurrencyType::Iap;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("productSku", self.Sku);
        visit("hardCurrency", self.HardCurrency);
        visit("softCurrency", self.SoftCurrency);
    }
    friend bool operator==(const BuyInfo&, const BuyInfo&) = default;
};

}  // namespace Metagame
