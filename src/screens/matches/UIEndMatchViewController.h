#pragma once

#include "court/match/results/MatchRewardHandlers.h"
#include "match/data/MatchData.h"
#include "metagame/caches/shop/PurchaseBroker.h"
#include "metagame/clients/matches/IMatchmakingClient.h"
#include "net/client/IGameplayClient.h"
#include "platform/data/Fields.h"
#include "screens/matches/MatchKind.h"
#include "screens/matches/RematchConditions.h"
#include "screens/matches/UIMatchResultView.h"
#include "screens/matches/UIRematchUiRequestDispatcher.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/views/ViewController.h"

namespace Gameplay {
struct GameRemoteConfig;
}

namespace Marrowvale {

class UIEndMatchView final : public UIMatchResultView {
public:
    // Animates the label from 0 to the number of coins or trophies that a player has won or lost. The animation starts
    // after the delay, which is in seconds.
    void ShowGain(Platform::Text& label, int64_t number, float delay);
    // Makes the won coins fly into the purse. The purse's number grows with each coin until it shows the player's
    // total.
    void CollectCoins(int64_t total, int32_t won, float delay);
    // Moves the result sheet up to make room for an offer below it.
    void MakeRoom();
    void OnDestroyed() override {
        if (flying) flying->Destroy();
    }

    using Part = Platform::Ref<Platform::SceneObject>;

    Text word, labelCoinsPlayer, labelCoinsOpponent, rematchTimerText, matchNumber;
    std::vector<Part> trophies, coins;  // icons together with their labels
    Platform::Ref<Platform::Button> rematchButton;
    Platform::Ref<UIFxActionPlayer> rematch;  // shows and hides the rematch button
    Platform::Ref<Platform::RectTransform> sheet;
    // The player's purse. It appears shortly before the won coins fly into it, and disappears afterwards.
    Part purse;
    Text purseCoins;
    Platform::Ref<Platform::Picture> purseCoin;
    const Platform::ViewTemplate* flyingCoins = nullptr;
    // The speech balloons in which the players ask for a rematch or decline it.
    Part playerBalloon, opponentBalloon;
    Part talk;  // keeps space for the talk button beside the rematch button
    Text playerBalloonText, opponentBalloonText;

    FIELDS_AFTER(UIMatchResultView, word, labelCoinsPlayer, labelCoinsOpponent, trophies, coins, rematchTimerText,
                 matchNumber, rematchButton, rematch, sheet, purse, purseCoins, purseCoin, flyingCoins, playerBalloon,
                 opponentBalloon, playerBalloonText, opponentBalloonText, talk)

private:
    Part flying;  // the coins that are flying to the purse
};

// The end screen of a match. It shows the winner, and what both players have won and lost. For half a minute, the
// player can ask the opponent for a rematch.
class UIEndMatchViewController final : public UI::ViewControllerImplementation<UIEndMatchView> {
public:
    // "gameplay" is the connection of the match that has ended. It must outlive the screen.
    UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens, const MatchKind& kind,
                             const Metagame::MatchData& match, Gameplay::IGameplayClient& gameplay,
                             std::function<void()> exit);

    void SetupResults(const Gameplay::MatchResults& results);
    // Shows the results of the match at the end of the tutorial, after which no rematch is possible.
    void SetupOnboardingResults(const Gameplay::MatchResults& results);

    void Present() override;
    void Dismiss() override;
    // Shows the button that leaves the screen. Called once the back-end has processed the match's results.
    void ShowTapToContinue() { TView().continueButton->Object().SetActive(true); }
    void Back() override;

private:
    void SetupKind();
    void SetupConditions();
    void OfferVideoForDefeat();
    void Listen();
    Platform::Task<> CountDown();

    void ShowBalloon(bool isPlayer, UIRematchUiRequestDispatcher::Answer answer);
    void PressRematchButton();
    void OfferGems(const Metagame::PurchaseBroker::CurrencyValues& missing);
    void RequestRematch();
    void OpenRematch(const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                     const Gameplay::GameRemoteConfig& remoteConfig);
    void CancelRematch(std::function<void()> exitAction);
    bool IsDisconnected() const;
    void WithdrawRematch();
    void HideRematch();
    void RemoveRematch();  // moves other buttons, so call this only in Present(), before the player can tap them
    void UpdateRematchButton();
    void OnPlayerLeft(const std::string& publicId);
    void UnsubscribeAndExit();

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    const MatchKind& kind;
    Metagame::MatchData match;
    const Metagame::UITourInfoHolder tour;
    Gameplay::IGameplayClient& gameplay;
    const std::function<void()> exit;
    const std::unique_ptr<Metagame::IMatchmakingClient> matchmaking;
    std::string opponentId;
    std::optional<UIRematchUiRequestDispatcher> answers;
    bool won = false;
    bool isOpponentBot = false, hasOpponentLeft = false;  // in both cases, nobody waits for an answer about a rematch
    int32_t ownScore = 0, opponentScore = 0;

    RematchConditions conditions;
    int32_t secondsLeft = 0;
    bool isRematchClosed = false;  // whether a rematch is no longer possible; once true, stays true
    bool isRematchRequested = false, isRematchFound = false;
    bool isCancelling = false;  // true until the back-end responds; the player can't leave before that
};

}  // namespace Marrowvale
