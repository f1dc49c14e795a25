#pragma once

#include <cstdio>
#include <string>

#include "model/cards/ItemTypes.h"
#include "platform/math/Gradient.h"
#include "ui/data/UIConstants.h"

// Functions that return the colours of a card, depending on its rarity. Unique cards have the same colours as epic
// ones. If the rarity is unknown, the colours are black.
namespace Metagame::ItemRarityExtensions {

constexpr Platform::Color ColorOf(ItemRarity rarity, Platform::Color common, Platform::Color rare,
                                  Platform::Color epic) {
    switch (rarity) {
        case ItemRarity::Common: return common;
        case ItemRarity::Rare: return rare;
        case ItemRarity::Epic:
        case ItemRarity::Unique: return epic;
        default: return Platform::Color::Black;
    }
}

constexpr Platform::Color GetUIBorderColor(ItemRarity rarity) {
    return ColorOf(rarity, UIConstants::CommonRarityColor, UIConstants::RareRarityColor, UIConstants::EpicRarityColor);
}
constexpr Platform::Color GetUIColor(ItemRarity rarity) {
    return ColorOf(rarity, UIConstants::CommonRarityColor, UIConstants::RareRarityColor,
                   UIConstants::EpicLabelRarityColor);
}
constexpr Platform::Color GetUIStrongColor(ItemRarity rarity) {
    return ColorOf(rarity, UIConstants::CommonRarityStrongColor, UIConstants::RareRarityStrongColor,
                   UIConstants::EpicRarityStrongColor);
}
constexpr Platform::Color GetUiTagColor(ItemRarity rarity) {
    return ColorOf(rarity, UIConstants::CommonRarityTagColor, UIConstants::RareRarityTagColor,
                   UIConstants::EpicRarityTagColor);
}
inline Platform::Gradient GetUiGradient(ItemRarity rarity) {
    const bool isKnown = rarity >= ItemRarity::Common && rarity < ItemRarity::Unknown;
    return {GetUIBorderColor(rarity), isKnown ? GetUIStrongColor(rarity) : Platform::Color::White};
}

// Returns a colour in hexadecimal form, such as "#1761a5ff".
inline std::string ColorToHex(Platform::Color32 color) {
    char text[10];
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", color.r, color.g, color.b, color.a);
    return text;
}

}  // namespace Metagame::ItemRarityExtensions
