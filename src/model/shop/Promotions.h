#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "model/cards/ItemTypes.h"

namespace Metagame {

// Runs between two moments, neither of which counts.
struct PromotionPeriod {
    Marrowvale::DateTime StartDate;
    Marrowvale::DateTime EndDate;

    bool IsRunning(Marrowvale::DateTime now) const { return StartDate < now && now < EndDate; }
};

// What is left of a price: the one calculation for what is shown, charged and checked.
int32_t DiscountedPrice(float factor, int32_t price);

// Gives more gems or coins with some of their packs.
struct CurrencyPromotionInfo : PromotionPeriod {
    float RewardMultiplier = 0.0f;
    std::vector<std::string> Packs;

    static CurrencyPromotionInfo FromJson(const boost::json::object& json);
};

enum class ShopPromotionType : int32_t { Discount, GetMore };
enum class PromotionPackType : int32_t { Consumables };

struct BaseShopDiscountPromotionInfo : PromotionPeriod {
    std::vector<PromotionPackType> PackTypes;

    bool Covers(PromotionPackType type) const;
};

// Takes less for packs.
struct ShopDiscountPromotionInfo : BaseShopDiscountPromotionInfo {
    float Discount = 0.0f;  // the share of the price that is paid
    std::string DescriptionKey;

    static ShopDiscountPromotionInfo FromJson(const boost::json::object& json);
};

// Gives more for the same price.
struct ShopGetMorePromotionInfo : BaseShopDiscountPromotionInfo {
    float Multiple = 0.0f;

    static ShopGetMorePromotionInfo FromJson(const boost::json::object& json);
};

// Takes less for upgrades of cards.
struct LineupDiscountPromotionInfo : PromotionPeriod {
    float Discount = 0.0f;  // the share of the price that is paid
    std::vector<ItemType> ItemTypes;

    bool Covers(ItemType type) const;
    static LineupDiscountPromotionInfo FromJson(const boost::json::object& json);
};

// How the shop presents a pack of gems or coins.
enum class UIShopCurrencyPromotionState { None, First_Purchaase, Currency_Promotion };
struct UIShopCurrencyPromotionInfo {
    UIShopCurrencyPromotionState state = UIShopCurrencyPromotionState::None;
    float value = 0.0f;
};

// The look of a promotion: names of pictures, and colours such as "#FFA72F" or, for gradients, two of them.
struct PromotionAsset {
    std::string ID;
    std::string IconSprite, PopupSprite, ScrollSprite;
    std::string PopupTimeBaseColor, ScrollTimeBaseColor, ScrollDescriptLabelColor;
    std::vector<std::string> IconBaseGradient, IconBackgroundGradient;
    std::string IconActivityBanner, IconActivityBaseColor, IconMainActivity;
    bool HaveSkin = false;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("id", self.ID);
        visit("iconSprite", self.IconSprite);
        visit("popupSprite", self.PopupSprite);
        visit("scrollSprite", self.ScrollSprite);
        visit("popupTimeBaseColor", self.PopupTimeBaseColor);
        visit("scrollTimeBaseColor", self.ScrollTimeBaseColor);
        visit("scrollDescriptLabelColor", self.ScrollDescriptLabelColor);
        visit("iconBaseGradient", self.IconBaseGradient);
        visit("iconBackgroundGradient", self.IconBackgroundGradient);
        visit("iconActivityBanner", self.IconActivityBanner);
        visit("iconActivityBaseColor", self.IconActivityBaseColor);
        visit("iconMainActivity", self.IconMainActivity);
        visit("haveSkin", self.HaveSkin);
    }
};

struct PromotionAssetsCollection {
    std::vector<PromotionAsset> PromotionAssets;

    // The one with the id "default" for an unknown id; nothing when that is missing too.
    const PromotionAsset* GetPromotionAssetById(const std::string& id) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("promotionAssets", self.PromotionAssets);
    }
};

}  // namespace Metagame
