#pragma once

#include "model/cards/ItemAssets.h"
#include "screens/UIViewControllerFactory.h"
#include "screens/cards/compare/MatchLogCompare.h"
#include "screens/cards/compare/UIAttributeCompareView.h"
#include "screens/cards/widgets/UIDeckView.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"
#include "ui/widgets/SmallViews.h"

namespace Marrowvale {

// Shows one of the two players, in one half of the comparison screen.
class UIComparePlayerSide final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Picture> figure;
    Platform::Ref<Platform::Picture> string, stringBlock;  // the racket string, on a background in its colours
    Platform::Ref<Platform::Text> nameLabel, trophiesLabel;
    Platform::Ref<UIRegionView> region;
    Platform::Ref<Platform::SceneObject> winner, loser, forfeit;  // labels; only one of them is visible

    FIELDS(figure, string, stringBlock, nameLabel, trophiesLabel, region, winner, loser, forfeit)
};

class UIComparePlayerView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Text> resultLabel, scoreLabel, playerPower, opponentPower;
    Platform::Ref<Platform::SceneObject> tournamentCap, rows, tooltipLayer;
    Platform::Ref<UIComparePlayerSide> player, opponent;
    Platform::Ref<UIDeckView> playerDeck, opponentDeck;
    const Platform::ViewTemplate* row = nullptr;
    Platform::Ref<Platform::Button> replayButton, shareButton, close;

    FIELDS_AFTER(CanvasView, transitionEnter, resultLabel, scoreLabel, playerPower, opponentPower, tournamentCap, rows,
                 tooltipLayer, player, opponent, playerDeck, opponentDeck, row, replayButton, shareButton, close)
};

// The screen that compares the two players of a finished match. A tap on a card shows it in a popup.
class UIComparePlayerViewController final : public UI::PopupViewController<UIComparePlayerView> {
public:
    UIComparePlayerViewController(UIComparePlayerView& view, UIViewControllerFactory& screens,
                                  MatchLogCompareRequest request);

    void Back() override {}  // ignore the back key; only the close button closes this screen

private:
    Metagame::Deck BuildDeck(const Metagame::BattleLogPlayer& player) const;
    void ShowSide(UIComparePlayerSide& side, const Metagame::BattleLogPlayer& player, const Metagame::Deck& deck,
                  const Metagame::CharacterEquippedAssets& look, bool hasWon, bool isForfeit);
    void ShowDeck(UIDeckView& view, const Metagame::Deck& deck);
    void ShowAttributes(const Metagame::Deck& player, const Metagame::Deck& opponent);
    void ShowCard(const Metagame::PlayerItem& item, Metagame::ItemType type);

    UIViewControllerFactory& screens;
    const MatchLogCompareRequest request;
};

}  // namespace Marrowvale
