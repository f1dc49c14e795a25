#include "screens/people/profile/UIProfileTeamStatsViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "scene/art/ItemAssetsManager.h"
#include "scene/art/PeopleArt.h"
#include "screens/UIViewControllerFactory.h"
#include "stage/ui/text/RichText.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;

UIProfileTeamStatsViewController::UIProfileTeamStatsViewController(UIProfileTeamStatsView& view,
                                                                   UIViewControllerFactory& screens,
                                                                   const ProfileTeamStatsRequest& request)
    : PopupViewController(view) {
    const auto& caches = screens.services.caches;
    const bool isOwn = !request.deck;
    const Metagame::Deck deck = isOwn ? caches.PlayerInventoryCache.ActiveDeck() : *request.deck;
    const auto& items = ItemAssetsManager::Of(GetEngine());
    ServiceOf<PeopleArt>(GetEngine())
        .ShowFace(*view.playerAvatar, isOwn ? caches.PlayerCache.AvatarName() : request.avatar);
    view.playerCharacter->SetSprite(
        items.GetCharacterSprite(items.GetVisualItemAssets(deck), ItemAssetsManager::CharacterPose::Bust));
    if (const auto character = deck.TryGetItemInfo(Metagame::ItemType::Character))
        view.characterColor->SetGradient(items.GetCharacterColor(character->ItemId));
    view.playerName->SetText(Platform::RichText::Escape(isOwn ? caches.PlayerCache.Name() : request.name));
    view.deckStats->SetAttributesPower(deck.GetDeckPower(screens.services.attributes));
    view.deckStats->SetupAttributes(deck.GetDeckAttributes(screens.services.attributes), view.Object());
    Subscribe(view.close->onClick, [this] { Leave(); });
}

}  // namespace Marrowvale
