#pragma once

#include "core/tasks/RequestCanceler.h"
#include "metagame/clients/matches/BattleRequestsClient.h"
#include "metagame/clients/people/FriendsClient.h"
#include "metagame/clients/people/RankingClient.h"
#include "model/matches/TourConfig.h"
#include "screens/leagues/UILeagueRankingScrollView.h"
#include "screens/leagues/UIProfileTooltipView.h"
#include "screens/people/friends/UIFriendsMatchStateCellView.h"
#include "stage/ui/widgets/Toggle.h"
#include "ui/popup/PopupViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

class UIViewControllerFactory;
struct FoundMatch;
struct FriendsRankingRequest;
class UIMainHubViewController;

class UIFriendsRankingView final : public UI::CanvasView {
public:
    Platform::Ref<UIFxActionPlayer> transitionEnter;
    Platform::Ref<Platform::Text> onlineCount;
    // Open challenges appear in battleStates, above the list of players. The list gets shorter to make room for them.
    Platform::Ref<Platform::SceneObject> battleStates;
    const Platform::ViewTemplate *invite = nullptr, *waiting = nullptr;
    Platform::Ref<Platform::RectTransform> listHolder;
    Platform::Ref<UILeagueRankingScrollView> ranking;
    const Platform::ViewTemplate *friendRow = nullptr, *titleRow = nullptr;
    Platform::Ref<Platform::SceneObject> loadingView, online;
    Platform::Ref<UIProfileTooltipView> profileTooltip;
    Platform::Ref<Platform::Toggle> notifications;
    Platform::Ref<Platform::Button> inviteFriends, close;
    Platform::Ref<Platform::SceneObject> needsServer;  // is in the button's place if there is no server for friends
    float stateHeight = 0.0f;                          // the height of one challenge

    FIELDS_AFTER(CanvasView, transitionEnter, onlineCount, battleStates, invite, waiting, listHolder, ranking,
                 friendRow, titleRow, loadingView, online, profileTooltip, notifications, inviteFriends, close,
                 needsServer, stateHeight)
};

// The list of players that the user can challenge: first the players who are online, then all players by their
// trophies. The user also answers challenges here. Leaving the screen withdraws the user's own challenge.
class UIFriendsRankingViewController final : public UI::PopupViewController<UIFriendsRankingView>,
                                             public Metagame::IBattleRequestObserver,
                                             public IRankingHead {
public:
    UIFriendsRankingViewController(UIFriendsRankingView& view, UIViewControllerFactory& screens,
                                   const FriendsRankingRequest& request);

    void Present() override;
    void Dismiss() override;
    void Destroy() override;
    void OnApplicationFocus(bool focused) override;
    void OnApplicationPause(bool paused) override;

    bool MustBeNotified() const override { return true; }
    void ReceivedRequest(const Metagame::BattleRequestInfo& request) override;
    void ReceivedCancel(const std::optional<Metagame::BattleRequestInfo>& request) override;
    void ReceivedMatchInfo(const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                           const Gameplay::GameRemoteConfig& remoteConfig) override;

    int HeadCount() const override { return online.empty() ? 0 : static_cast<int>(online.size()) + 1; }
    float HeadSize(int row) const override { return row < static_cast<int>(online.size()) ? 146.0f : 70.0f; }
    Platform::SceneObject& HeadView(Platform::RowList& list, int row) override;

private:
    using Rows = std::vector<Metagame::UIRankingEntry>;
    using Member = Metagame::BattleTeamMemberInfo;
    // An open challenge that is listed on this screen.
    struct BattleState {
        Member other;
        std::string matchId;
        bool isOwn;
        bool hasJoined;  // whether the user has sent or accepted the challenge
        Platform::Ref<UIFriendsMatchStateCellView> cell;
    };

    void OnAccountLoaded();
    bool IsDisconnected() const;
    void StartBattles();
    void RequestFriendsRanking();
    void SetupView(const Rows& rows);
    void ShowRows();
    void ShowPlayer(Platform::SceneObject& row, const Metagame::UIRankingEntry& player);
    void CellClicked(const Metagame::LeaguePlayerEntry& entry, Platform::RectTransform& row);
    void ViewProfile(const std::string& publicId);
    void InviteFriends();
    bool IsCellPlayEnabled(const Metagame::UIRankingEntry& player) const;

    void PlayWith(const Member& friendInfo);
    void Accept(const std::string& matchId);
    void Withdraw(const std::string& matchId);
    // Makes sure that the user can play a match, then calls goOn. Downloads the arena first if it's missing. If the
    // user owes coins or gems, opens a popup about the debt instead.
    void Prepare(std::function<void()> goOn);
    void AddState(const Member& other, const std::string& matchId, bool isOwn);
    void RemoveState(const std::string& matchId);
    void UpdateStates();
    void SetWaitingForMatch(const std::string& publicId);
    void CancelWaitingForMatch();
    void SayCanceled() const;
    void TellOfRefusal() const;
    void EnterMatch(const Metagame::UITourInfoHolder& tour, const std::shared_ptr<FoundMatch>& found);
    // Cancels all challenges that the user has sent or accepted. Called when the user leaves this screen or minimizes
    // the game.
    void Clear();

    UIViewControllerFactory& screens;
    UIMainHubViewController& hub;
    Metagame::BattleRequestsClient& battles;
    const std::unique_ptr<Metagame::RankingClient> ranking;
    const std::unique_ptr<Metagame::FriendsClient> friends;
    Utils::RequestCancelerUtil requests;
    Platform::Subscription friendsChanges, accountLoads;
    Rows rows, online;
    bool isSorted = false;  // whether online players were sorted since the screen opened
    std::vector<BattleState> states;
    std::string waitingFor;  // public id of the opponent that the user waits for
    // Becomes false when Clear() cancels everything. Each request keeps a copy of this pointer, so that late responses
    // are ignored.
    std::shared_ptr<bool> watched;
    bool isBusy = false;  // waiting for a response
    bool hasFoundMatch = false, isPaused = false;
    bool hasWithdrawn = false;  // whether minimizing the game has withdrawn a challenge
};

}  // namespace Marrowvale
