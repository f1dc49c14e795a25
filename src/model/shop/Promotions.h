#pragma once

#include <boost/json/fwd.hpp>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "model/cards/ItemTypes.h"

namespace Metagame {

// The period during which a promotion is running. The exact start and end times aren't part of it.
struct PromotionPeriod {
    Marrowvale::DateTime StartDate;
    Marrowvale::DateTime EndDate;

    bool IsRunning(Marrowvale::DateTime now) const { return StartDate < now && now < EndDate; }
};

// Returns the reduced price, rounded up. Use this function wherever a price is shown, charged or checked, so that the
// prices are always equal.
int32_t DiscountedPrice(float factor, int32_t price);

// A promotion that adds more gems or coins to certain packs.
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

// A promotion that makes packs cheaper.
struct ShopDiscountPromotionInfo : BaseShopDiscountPromotionInfo {
    float Discount = 0.0f;  // factor for the price, such as 0.7 for 30% off
    std::string DescriptionKey;

    static ShopDiscountPromotionInfo FromJson(const boost::json::object& json);
};

// A promotion that gives more items for the same price.
struct ShopGetMorePromotionInfo : BaseShopDiscountPromotionInfo {
    float Multiple = 0.0f;

    static ShopGetMorePromotionInfo FromJson(const boost::json::object& json);
};

// A promotion that makes card upgrades cheaper.
struct LineupDiscountPromotionInfo : PromotionPeriod {
    float Discount = 0.0f;  // factor for the price, such as 0.7 for 30% off
    std::vector<ItemType> ItemTypes;

    bool Covers(ItemType type) const;
    static LineupDiscountPromotionInfo FromJson(const boost::json::object& json);
};

// The kind of promotion that the shop shows on a pack of gems or coins.
enum class UIShopCurrencyPromotionState { None, First_Purchaase, Currency_Promotion };
struct UIShopCurrencyPromotionInfo {
    UIShopCurrencyPromotionState state = UIShopCurrencyPromotionState::None;
    float value = 0.0f;
};

// How a promotion looks: the names of its pictures, and its colours, written like "#FFA72F". A gradient consists of two
// colours.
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

    // Returns the asset with this ID. If there is none, returns the asset with the ID "default", or null if that is
    // missing, too.
    const PromotionAsset* GetPromotionAssetById(const std::string& id) const;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("promotionAssets", self.PromotionAssets);
    }
};

}  // namespace Metagame
