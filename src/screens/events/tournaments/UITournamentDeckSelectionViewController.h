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

// One of the player's teams.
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

// The player's teams as they count in a tournament, where no card is better than the league allows. The one that he
// picks plays from then on.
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
