#include "screens/events/tournaments/UITournamentDeckSelectionViewController.h"

#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "scene/art/ItemAssetsManager.h"
#include "screens/UIViewControllerFactory.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

void UITournamentCharacterDeckCard::Setup(const ScreenServices& services, const Metagame::Deck& deck,
                                          const std::string& name) {
    using Items = Metagame::ItemAssetsManager;
    const auto& items = Items::Of(GetEngine());
    characterImage->SetSprite(items.GetCharacterSprite(items.GetVisualItemAssets(deck), Items::CharacterPose::Bust));
    const Metagame::PlayerItem string = deck.TryGetItemInfo(Metagame::ItemType::String);
    consumableImage->Object().SetActive(string && !string->ItemId.empty());
    if (consumableImage->Object().IsActive()) consumableImage->SetSprite(items.GetItemSprite(string->ItemId));
    deckNumber->SetText(name);
    auto& stats = *Object().Get<UIDeckStatsView>();
    stats.SetAttributesPower(deck.GetDeckPower(services.attributes));
    stats.SetupAttributes(deck.GetDeckAttributes(services.attributes), Object());
}

void UITournamentCharacterDeckCard::SetupSelected(bool selected) {
    Platform::Ui::Of(GetEngine()).views.Repaint(Object(), selected ? "Standing.own" : "Standing");
    selectedTag->SetActive(selected);
}

UITournamentDeckSelectionViewController::UITournamentDeckSelectionViewController(UITournamentDeckSelectionView& view,
                                                                                 UIViewControllerFactory& screens,
                                                                                 const TournamentDeckRequest& request)
    : PopupViewController(view), player(screens.services.clients.CreateMetagamePlayerClient()) {
    view.title->SetText(screens.Say("tournaments_deck_title"));
    view.openDeckLabel->SetText(screens.Say("tournaments_open_decks"));
    view.tournamentCap->Object().Parent()->SetActive(request.capLevel > 0);
    view.tournamentCap->SetText(screens.Say("tournaments_deck_cap", {std::to_string(request.capLevel)}));
    Subscribe(view.close->onClick, [this] { Leave(); });
    Subscribe(view.openDeck->onClick, [this, open = request.onOpenDecks] { Leave(open); });

    const auto& inventory = screens.services.caches.PlayerInventoryCache;
    for (const Metagame::Deck& deck : inventory.Decks()) {
        const auto index = static_cast<int32_t>(cards.size());
        auto& card = view.deckCard->Create<UITournamentCharacterDeckCard>(*view.decks);
        card.Setup(screens.services, deck.Cap(request.capLevel),
                   deck.Name.empty() ? screens.Say("tournament_deck_number", {std::to_string(index + 1)})
                                     : Platform::RichText::Escape(deck.Name));
        card.SetupSelected(index == inventory.ActiveDeckId());
        Subscribe(card.Object().Get<Platform::Button>()->onClick, [this, index] { Select(index); });
        cards.push_back(&card);
    }
}

void UITournamentDeckSelectionViewController::Select(int32_t deck) {
    for (size_t i = 0; i < cards.size(); ++i) cards[i]->SetupSelected(std::cmp_equal(i, deck));
    player->EquipDeck(deck);
}

}  // namespace Marrowvale
