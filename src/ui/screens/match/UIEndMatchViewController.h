#pragma once

#include "gameplay/hud/emoji/UIExpressionHandler.h"
#include "match/client/results/MatchRewardHandlers.h"
#include "net/client/IGameplayClient.h"
#include "platform/stage/ui/drawing/Picture.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/views/CanvasView.h"
#include "ui/screens/UIViewControllerFactory.h"
#include "ui/screens/match/RematchConditions.h"
#include "ui/screens/match/UIRematchUiRequestDispatcher.h"

namespace Marrowvale {

class UIEndMatchView final : public UI::CanvasView {
public:
    using Text = Platform::Ref<Platform::Text>;
    using Picture = Platform::Ref<Platform::Picture>;
    using Part = Platform::Ref<Platform::SceneObject>;

    Text word, labelScore, labelPlayerName, labelOpponentName, labelTrophiesPlayer, labelTrophiesOpponent, labelCoinsPlayer,
        labelCoinsOpponent, labelPlayerStringName, labelOpponentStringName, rematchTimerText, continueText;
    std::vector<Text> winnerText, loserText;
    Picture labelPlayerAvatarIcon, labelOpponentAvatarIcon, playerRegion, opponentRegion, labelPlayerStringIcon,
        labelOpponentStringIcon;
    Part labelWinnerPlayer, labelLosePlayer, labelWinnerOpponent, labelLoseOpponent;
    Platform::Ref<Platform::Button> rematchButton, continueButton;
    Platform::Ref<Platform::RectTransform> rectPlayer, rectOpponent;  // where they say something
    // What the players say to a rematch.
    Part playerBalloon, opponentBalloon;
    Text playerBalloonText, opponentBalloonText;

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        CanvasView::Describe(self, visit);
        visit("word", self.word);
        visit("labelScore", self.labelScore);
        visit("labelPlayerName", self.labelPlayerName);
        visit("labelOpponentName", self.labelOpponentName);
        visit("labelTrophiesPlayer", self.labelTrophiesPlayer);
        visit("labelTrophiesOpponent", self.labelTrophiesOpponent);
        visit("labelCoinsPlayer", self.labelCoinsPlayer);
        visit("labelCoinsOpponent", self.labelCoinsOpponent);
        visit("labelPlayerStringName", self.labelPlayerStringName);
        visit("labelOpponentStringName", self.labelOpponentStringName);
        visit("rematchTimerText", self.rematchTimerText);
        visit("continueText", self.continueText);
        visit("winnerText", self.winnerText);
        visit("loserText", self.loserText);
        visit("labelPlayerAvatarIcon", self.labelPlayerAvatarIcon);
        visit("labelOpponentAvatarIcon", self.labelOpponentAvatarIcon);
        visit("playerRegion", self.playerRegion);
        visit("opponentRegion", self.opponentRegion);
        visit("labelPlayerStringIcon", self.labelPlayerStringIcon);
        visit("labelOpponentStringIcon", self.labelOpponentStringIcon);
        visit("labelWinnerPlayer", self.labelWinnerPlayer);
        visit("labelLosePlayer", self.labelLosePlayer);
        visit("labelWinnerOpponent", self.labelWinnerOpponent);
        visit("labelLoseOpponent", self.labelLoseOpponent);
        visit("rematchButton", self.rematchButton);
        visit("continueButton", self.continueButton);
        visit("rectPlayer", self.rectPlayer);
        visit("rectOpponent", self.rectOpponent);
        visit("playerBalloon", self.playerBalloon);
        visit("opponentBalloon", self.opponentBalloon);
        visit("playerBalloonText", self.playerBalloonText);
        visit("opponentBalloonText", self.opponentBalloonText);
    }
};

// Who won, and what it brought. The player may ask the same opponent once more for half a minute.
class UIEndMatchViewController final : public UI::ViewControllerImplementation<UIEndMatchView> {
public:
    // The client is that of the match, and outlives the screen.
    UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens, const Metagame::UITourInfoHolder& tour,
                             const Metagame::MatchData& match, const Gameplay::MatchResults& results,
                             Gameplay::IGameplayClient& gameplay, std::function<void()> exit);

    void Present() override;
    void Dismiss() override;
    // Until then the back-end still counts.
    void ShowTapToContinue() { TView().continueButton->Object().SetActive(true); }
    // By the player's id in the match.
    void ShowEmoji(int32_t playerId, const std::string& emojiId);
    void ShowSpeech(int32_t playerId, const std::string& speechId);
    void Back() override;

private:
    using Profile = Gameplay::PlayerMatchmakingProfile;

    void SetupResults(const Gameplay::MatchResults& results);
    void SetupPlayer(const Profile& profile, bool isLocal);
    void SetupExpressions(const Gameplay::PlayerProfile& own, const Gameplay::PlayerProfile& opponent);
    UIExpressionHandler* ExpressionsOf(int32_t playerId);
    Platform::Task<> CountDown();

    void ShowBalloon(bool isPlayer, UIRematchUiRequestDispatcher::Answer answer);
    void PressRematchButton();
    void RequestRematch();
    void CancelRematch(std::function<void()> exitAction);
    void CloseRematch();
    void UpdateRematchButton();
    void UnsubscribeAndExit();

    auto Late(auto handle) {
        return [self = Platform::Ref<UIEndMatchViewController>(this), handle](auto&&... args) {
            if (self) handle(std::forward<decltype(args)>(args)...);
        };
    }

    UIViewControllerFactory& screens;
    const ScreenServices& services;
    const Metagame::UITourInfoHolder tour;
    Gameplay::IGameplayClient& gameplay;
    const std::function<void()> exit;
    const std::unique_ptr<Metagame::IMatchmakingClient> matchmaking;
    std::string opponentId;
    std::optional<UIRematchUiRequestDispatcher> answers;
    std::map<int32_t, std::unique_ptr<UIExpressionHandler>> expressions;  // by the player's id in the match
    bool won = false, isOpponentBot = false;
    int32_t ownScore = 0, opponentScore = 0;

    RematchConditions conditions;
    int32_t secondsLeft = 0;
    bool isRematchClosed = false;  // for good
    bool isRematchRequested = false;
    bool isCancelling = false;  // until the answer comes
};

}  // namespace Marrowvale
