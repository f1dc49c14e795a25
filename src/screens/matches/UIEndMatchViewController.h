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
    // Counts from 0 up or down to what the match has brought. Starts after the delay, in seconds.
    void ShowGain(Platform::Text& label, int64_t number, float delay);
    // Makes the coins that were won fly into the purse, which then shows the total.
    void CollectCoins(int64_t total, int32_t won, float delay);
    // Moves the sheet up to make room for an offer below it.
    void MakeRoom();
    void OnDestroyed() override {
        if (flying) flying->Destroy();
    }

    using Part = Platform::Ref<Platform::SceneObject>;

    Text word, labelCoinsPlayer, labelCoinsOpponent, rematchTimerText, matchNumber;
    std::vector<Part> trophies, coins;  // including their labels
    Platform::Ref<Platform::Button> rematchButton;
    Platform::Ref<UIFxActionPlayer> rematch;  // shows and hides the rematch button
    Platform::Ref<Platform::RectTransform> sheet;
    // The purse appears when there are coins to put into it, and disappears once it holds them.
    Part purse;
    Text purseCoins;
    Platform::Ref<Platform::Picture> purseCoin;
    const Platform::ViewTemplate* flyingCoins = nullptr;
    // The players' answers to a rematch.
    Part playerBalloon, opponentBalloon;
    Part talk;  // reserves the place of the talk button beside the rematch button
    Text playerBalloonText, opponentBalloonText;

    FIELDS_AFTER(UIMatchResultView, word, labelCoinsPlayer, labelCoinsOpponent, trophies, coins, rematchTimerText,
                 matchNumber, rematchButton, rematch, sheet, purse, purseCoins, purseCoin, flyingCoins, playerBalloon,
                 opponentBalloon, playerBalloonText, opponentBalloonText, talk)

private:
    Part flying;  // the coins on their way to the purse
};

// Shows who won and what the match brought. For half a minute, the player may ask the opponent for a rematch.
class UIEndMatchViewController final : public UI::ViewControllerImplementation<UIEndMatchView> {
public:
    // The client is the one of the match, and must outlive the screen.
    UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens, const MatchKind& kind,
                             const Metagame::MatchData& match, Gameplay::IGameplayClient& gameplay,
                             std::function<void()> exit);

    void SetupResults(const Gameplay::MatchResults& results);
    // Shows the results of the match at the end of the tutorial, which has no opponent for a rematch.
    void SetupOnboardingResults(const Gameplay::MatchResults& results);

    void Present() override;
    void Dismiss() override;
    // Called once the back-end has processed the results. The player can't leave before that.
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
    bool IsLineBroken() const;
    void WithdrawRematch();
    void HideRematch();
    void RemoveRematch();  // frees the button's place, so call it only before the screen is visible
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
    bool isOpponentBot = false, hasOpponentLeft = false;  // nobody waits for an answer in either case
    int32_t ownScore = 0, opponentScore = 0;

    RematchConditions conditions;
    int32_t secondsLeft = 0;
    bool isRematchClosed = false;  // never opens again
    bool isRematchRequested = false, isRematchFound = false;
    bool isCancelling = false;  // until the back-end answers; the player can't leave before that
};

}  // namespace Marrowvale
