#include "screens/cards/widgets/UIItemCardAttributeView.h"

#include <algorithm>

namespace Marrowvale {

void UIItemCardAttributeView::Setup(const Sprite& sprite, Metagame::ItemRarity rarity, int32_t value) {
    icon->SetSprite(sprite);
    gain->SetText("+" + std::to_string(value));
    gain->Object().SetActive(value > 0);
    Object().Get<Platform::Graphic>()->SetColor(rarity == Metagame::ItemRarity::Epic   ? epic
                                                : rarity == Metagame::ItemRarity::Rare ? rare
                                                                                       : common);
}

void UIItemCardAttributeView::SetUpIconColor(Metagame::AttributeIdentifierType type) {
    using enum Metagame::AttributeIdentifierType;
    constexpr Metagame::AttributeIdentifierType Types[] = {Serve, Volley, Backhand, Forehand, Speed, Stamina};
    const auto found = std::ranges::find(Types, type);
    if (found != std::end(Types)) icon->SetColor(iconColors[static_cast<size_t>(found - Types)]);
}

}  // namespace Marrowvale
