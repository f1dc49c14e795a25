#pragma once

#include "metagame/clients/account/PlayerClient.h"
#include "model/cards/Deck.h"
#include "screens/cards/widgets/UIDeckStatsView.h"
#include "screens/events/EventScreens.h"
#include "stage/ui/drawing/Picture.h"
#include "stage/ui/widgets/Button.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

struct ScreenServices;

// A card that shows one of the player's decks.
class UITournamentCharacterDeckCard final : public Platform::Behaviour {
public:
    Platform::Ref<Platform::Picture> characterImage, consumableImage;
    Platform::Ref<Platform::Text> deckNumber;
    Platform::Ref<Platform::SceneObject> selectedTag;

    void Setup(const ScreenServices& services, const Metagame::Deck& deck, const std::string& name);
    void SetupSelected(bool selected);

    FIELDS(characterImage, consumableImage, deckNumber, selectedTag)
};

class UITournamentDeckSelectionView final : public UI::CanvasView {
public:
    Platform::Ref<Platform::Text> title, tournamentCap, openDeckLabel;
    Platform::Ref<Platform::SceneObject> decks;
    const Platform::ViewTemplate* deckCard = nullptr;
    Platform::Ref<Platform::Button> openDeck, close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    FIELDS_AFTER(CanvasView, title, tournamentCap, openDeckLabel, decks, deckCard, openDeck, close, transitionEnter)
};

// The popup in which the player chooses the deck for their next matches. A tournament limits the levels of all cards to
// the league's maximum, so the decks are shown with these limited levels.
class UITournamentDeckSelectionViewController final : public UI::PopupViewController<UITournamentDeckSelectionView> {
public:
    UITournamentDeckSelectionViewController(UITournamentDeckSelectionView& view, UIViewControllerFactory& screens,
                                            const TournamentDeckRequest& request);

private:
    void Select(int32_t deck);

    const std::unique_ptr<Metagame::PlayerClient> player;
    std::vector<Platform::Ref<UITournamentCharacterDeckCard>> cards;
};

}  // namespace Marrowvale
