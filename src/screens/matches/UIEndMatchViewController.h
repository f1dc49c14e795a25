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
    // Counts from nothing to what the match has brought, after some seconds.
    void ShowGain(Platform::Text& label, int64_t number, float delay);
    // Lets what was won fly into the purse, which then holds the total.
    void CollectCoins(int64_t total, int32_t won, float delay);
    // Below the sheet, for an offer.
    void MakeRoom();
    void OnDestroyed() override {
        if (flying) flying->Destroy();
    }

    using Part = Platform::Ref<Platform::SceneObject>;

    Text word, labelCoinsPlayer, labelCoinsOpponent, rematchTimerText, matchNumber;
    std::vector<Part> trophies, coins;  // with their labels
    Platform::Ref<Platform::Button> rematchButton;
    Platform::Ref<UIFxActionPlayer> rematch;  // shows the button
    Platform::Ref<Platform::RectTransform> sheet;
    // Comes when there are coins to put into it.
    Part purse;  // and goes again when it holds them
    Text purseCoins;
    Platform::Ref<Platform::Picture> purseCoin;
    const Platform::ViewTemplate* flyingCoins = nullptr;
    // What the players say to a rematch.
    Part playerBalloon, opponentBalloon;
    Part talk;  // keeps a place beside the rematch free
    Text playerBalloonText, opponentBalloonText;

    FIELDS_AFTER(UIMatchResultView, word, labelCoinsPlayer, labelCoinsOpponent, trophies, coins, rematchTimerText,
                 matchNumber, rematchButton, rematch, sheet, purse, purseCoins, purseCoin, flyingCoins, playerBalloon,
                 opponentBalloon, playerBalloonText, opponentBalloonText, talk)

private:
    Part flying;  // the coins that are on their way
};

// Who won, and what it brought. The player may ask the same opponent once more for half a minute.
class UIEndMatchViewController final : public UI::ViewControllerImplementation<UIEndMatchView> {
public:
    // The client is that of the match, and outlives the screen.
    UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens, const MatchKind& kind,
                             const Metagame::MatchData& match, Gameplay::IGameplayClient& gameplay,
                             std::function<void()> exit);

    void SetupResults(const Gameplay::MatchResults& results);
    // Of the match at the end of the first lessons: there is nobody to play against once more.
    void SetupOnboardingResults(const Gameplay::MatchResults& results);

    void Present() override;
    void Dismiss() override;
    // Until then the back-end still counts.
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
    void RemoveRematch();  // before anybody has seen it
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
    bool isOpponentBot = false, hasOpponentLeft = false;  // nobody waits for an answer then
    int32_t ownScore = 0, opponentScore = 0;

    RematchConditions conditions;
    int32_t secondsLeft = 0;
    bool isRematchClosed = false;  // for good
    bool isRematchRequested = false, isRematchFound = false;
    bool isCancelling = false;  // until the answer comes; only that keeps the player here
};

}  // namespace Marrowvale
