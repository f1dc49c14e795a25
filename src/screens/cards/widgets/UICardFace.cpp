#include "screens/cards/widgets/UICardFace.h"

#include "screens/cards/widgets/CardTexts.h"

namespace Marrowvale {

using Metagame::ItemRarity;

void LazyCardPart::Show(Platform::SceneObject& card, bool shown) {
    if (!made && shown && look) made = &look->Create(card);
    if (made) made->SetActive(shown);
}

void UICardFace::SetRarity(ItemRarity rarity) {
    const auto* frame = rarity == ItemRarity::Unique ? unique
                        : rarity == ItemRarity::Epic ? epic
                        : rarity == ItemRarity::Rare ? rare
                                                     : common;
    if (std::exchange(shownFrame, frame) == frame) return;
    for (const auto& former : frameHolder->Children()) former->Destroy();
    frame->Create(*frameHolder);
}

void UICardFace::SetPicture(const Sprite& sprite) {
    image->SetSprite(sprite);
    image->Object().SetActive(sprite != nullptr);
}

void UICardFace::SetNumber(const std::string& text) {
    numberHolder->SetActive(!text.empty());
    number->SetText(numberKey.empty() ? text : SayOnCard(GetEngine(), numberKey, {text}));
}

}  // namespace Marrowvale
