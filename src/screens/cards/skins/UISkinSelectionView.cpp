#include "screens/cards/skins/UISkinSelectionView.h"

#include "core/util/NumberText.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/widgets/UIItemCardAttributeView.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;
using enum SkinsCellState;

void UISkinSelectionViewCell::Setup(const std::string& characterId, const std::string& skinId) {
    const auto& art = ItemAssetsManager::Of(GetEngine());
    image->SetSprite(art.GetCharacterSpriteBySkin(characterId, "", ItemAssetsManager::CharacterPose::Bust));
    if (skinId.empty()) return;
    sprite.emplace(GetEngine(), skinId);
    pictures = sprite->EventSpriteChanged.Add([this](const auto& picture) { image->SetSprite(picture); });
    sprite->LoadSprite();
}

void UISkinSelectionViewCell::SetupState(SkinsCellState state, const std::string& text) {
    const bool isSoon = state == ComingSoon;
    const bool isFree = state == Simple || state == Buyable || state == Equipped || state == Owned;
    equipMark->SetActive(state == Equipped);
    ownedMark->SetActive(state == Owned);
    soonMark->SetActive(isSoon);
    lockMark->SetActive(!isSoon && !isFree);
    gem->SetActive(state == Buyable);
    word->SetText(text);
    image->SetColor(Platform::Color{1.0f, 1.0f, 1.0f, isFree ? 1.0f : 0.5f});
}

void UISkinSelectionViewCell::SetSelected(bool selected) {
    constexpr float Larger = 1.14f;
    frame->SetActive(selected);
    pickedGround->SetActive(selected);
    Object().transform.localScale = Platform::Vector3::One * (selected ? Larger : 1.0f);
}

void UISkinTurntableView::Place(Platform::Vector2 feet, float height) {
    // The character's height on a phone, in canvas units. At this height, the turntable has its original size.
    constexpr float Usual = 1240.0f;
    disc->SetAnchoredPosition(Canvas().ToLocal(feet, Canvas().GetRect()));
    const float scale = height / Canvas().ScaleFactor() / Usual;
    disc->Object().transform.localScale = {scale, scale, 1.0f};
}

void UISkinSelectionView::SetupCommon(const std::string& name) {
    nameLabel->SetText(name);
    buyButton->Object().SetActive(false);
    wayButton->Object().SetActive(false);
}

void UISkinSelectionView::SetupBuyableSkin(const std::string& name, int32_t price) {
    SetupCommon(name);
    buyButton->Object().SetActive(true);
    priceLabel->SetText(Utils::FormatNumber(static_cast<double>(price), {.isGrouped = true}));
}

void UISkinSelectionView::SetupWay(const std::string& name, const std::string& description, bool hasEnd) {
    SetupCommon(name);
    wayButton->Object().SetActive(true);
    descriptionLabel->SetText(description);
    timeLeft->SetActive(hasEnd);
}

void UISkinSelectionView::SetupAttributes(const Metagame::AttributeList& gains) {
    for (const auto& child : attributes->Children()) child->Destroy();
    for (const auto& gain : gains) {
        attribute->Create<UIItemCardAttributeView>(*attributes)
            .Setup(ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(gain.AttributeIconName()),
                   Metagame::ItemRarity::Common, Platform::Mathf::TruncateToInt(gain.StartValue()));
    }
}

}  // namespace Marrowvale
