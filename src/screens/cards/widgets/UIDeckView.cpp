#include "screens/cards/widgets/UIDeckView.h"

#include "scene/art/ItemAssetsManager.h"
#include "screens/ScreenServices.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;
using Metagame::ItemType;

namespace {

// Returns false if the deck's slot is empty. New decks have empty slots.
bool HasCard(const Metagame::PlayerItem& item) { return item && !item->ItemId.empty(); }

}  // namespace

void UIDeckView::SetupDeckHome(const ScreenServices& services, const Metagame::Deck& deck, const OnClick& onClick) {
    Fill(services, deck, onClick, true);
}

void UIDeckView::SetupProfile(const ScreenServices& services, const Metagame::Deck& deck, const OnClick& onClick) {
    Fill(services, deck, onClick, false);
}

void UIDeckView::Fill(const ScreenServices& services, const Metagame::Deck& deck, const OnClick& onClick, bool isHome) {
    const auto makeTappable = [&](auto& card, ItemType type) {
        if (onClick) card.SetupClickCallback([onClick, type] { onClick(type); });
    };
    for (size_t i = 0; i < std::size(items); ++i) {
        if (!items[i]) continue;
        const auto type = static_cast<ItemType>(i);
        const Metagame::PlayerItem item = deck.TryGetItemInfo(type);
        items[i]->Object().SetActive(HasCard(item));
        if (!HasCard(item)) continue;
        ItemCardData data = ItemCardData::Of(services, {item->ItemId, item->Level});
        if (type == ItemType::Character) {
            using enum ItemAssetsManager::CharacterPose;
            const auto& art = ItemAssetsManager::Of(services.engine);
            data.Image = art.GetCharacterSprite(art.GetVisualItemAssets(deck), Figure);
        }
        isHome ? items[i]->SetupDeckHomeCard(data) : items[i]->SetupProfileCard(data);
        makeTappable(*items[i], type);
    }
    if (!stringCard) return;
    const Metagame::PlayerItem string = deck.TryGetItemInfo(ItemType::String);
    stringCard->Object().SetActive(HasCard(string));
    if (!HasCard(string)) return;
    const auto data = ConsumableCardData::Of(services, *string);
    isHome ? stringCard->SetupDeckHomeCard(data) : stringCard->SetupProfileCard(data);
    makeTappable(*stringCard, ItemType::String);
}

UIItemCardView* UIDeckView::GetItemCardByType(ItemType type) const {
    const auto index = static_cast<size_t>(type);
    return index < std::size(items) ? items[index].Get() : nullptr;
}

IUIBadgeCardView* UIDeckView::GetBadgeCardByType(ItemType type) const {
    if (type == ItemType::String) return stringCard.Get();
    return GetItemCardByType(type);
}

Platform::SceneObject* UIDeckView::GetCard(ItemType type) const {
    if (type == ItemType::String) return stringCard ? &stringCard->Object() : nullptr;
    UIItemCardView* card = GetItemCardByType(type);
    return card ? &card->Object() : nullptr;
}

}  // namespace Marrowvale
