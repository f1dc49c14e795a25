#include "screens/people/friends/UIFriendsRankingViewController.h"

#include "core/config/BuildSettings.h"
#include "core/config/Defines.h"
#include "core/logging/ExceptionReports.h"
#include "core/util/SimpleJson.h"
#include "match/building/MatchServices.h"
#include "metagame/analytics/IAppAnalytics.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "scene/art/PeopleArt.h"
#include "screens/download/UITourLoader.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/leagues/GlobalRanking.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/people/friends/UIFriendsRankingViewCell.h"
#include "screens/services/MatchCooldown.h"
#include "screens/services/MenuMusic.h"
#include "screens/services/Sharing.h"
#include "screens/services/TourArenas.h"
#include "stage/Stage.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::BattleRequestInfo;
using Metagame::PlayerOnlineStatus;
using Metagame::UIRankingEntry;
using Platform::WhileAlive;

namespace {

constexpr const char* TourOfFriends = "Tour1";

}  // namespace

UIFriendsRankingViewController::UIFriendsRankingViewController(UIFriendsRankingView& view,
                                                               UIViewControllerFactory& screens,
                                                               const FriendsRankingRequest& request)
    : PopupViewController(view),
      screens(screens),
      hub(request.hub),
      battles(screens.services.clients.GetMetagameBattleRequestsClient()),
      ranking(screens.services.clients.CreateRankingClient()),
      friends(screens.services.clients.CreateFriendsClient()) {
    view.ranking->SetHead(*this);
    view.ranking->cellClicked = [this](const auto& entry, auto& row) { CellClicked(entry, row); };
    auto& preferences = Preferences::Of(GetEngine());
    view.notifications->SetOn(Defines::ChallengeNotificationsEnabled(preferences));
    Subscribe(view.notifications->onChanged,
              [&preferences](bool isOn) { Defines::SetChallengeNotificationsEnabled(preferences, isOn); });
    const bool canInvite = BuildSettings::Current().CanInviteFriends();
    view.inviteFriends->Object().SetActive(canInvite);
    view.needsServer->SetActive(!canInvite);
    Subscribe(view.inviteFriends->onClick, [this] { InviteFriends(); });
    Subscribe(view.close->onClick, [this] { Leave(); });
}

void UIFriendsRankingViewController::Present() {
    PopupViewController::Present();
    friends->SubscribeToFriendStatusChanged();
    friendsChanges = screens.services.caches.FriendsCache.AddCacheObserverCallback(
        [this](const auto& cache) { SetupView(cache.FriendsRankings()); });
    accountLoads = screens.services.caches.BattleRequestsCache.AddCacheObserverCallback(
        [this](const auto&) { OnAccountLoaded(); }, true);
    StartBattles();
    RequestFriendsRanking();
}

// Called when the account has been loaded again after a lost connection. Updates players and challenges, because they
// may have changed in the meantime.
void UIFriendsRankingViewController::OnAccountLoaded() {
    if (isPaused) return;
    isBusy = false;
    CancelWaitingForMatch();
    StartBattles();
    RequestFriendsRanking();
}

// Returns whether the connection is lost. In this case, a failed request doesn't mean that the challenge was refused,
// so callers keep the challenge. OnAccountLoaded() updates it after reconnecting.
bool UIFriendsRankingViewController::IsDisconnected() const {
    return screens.services.clients.Connection().IsDisconnected();
}

void UIFriendsRankingViewController::StartBattles() {
    hub.Banners().Stop();
    watched = std::make_shared<bool>(true);
    battles.RegisterUniqueObserver(this);
    // Remove the displayed challenges first, because they might have changed while the game was minimized.
    for (const BattleState& state : std::exchange(states, {})) state.cell->Object().Destroy();
    const std::string& own = screens.services.caches.PlayerCache.PublicId();
    for (const BattleRequestInfo& request : battles.GetRequests()) {
        const bool hasJoined = request.HasJoined(own);
        AddState(request.OpponentTeam(), request.MatchId, hasJoined);
        if (hasJoined) SetWaitingForMatch(request.OpponentTeam().PublicId);
    }
    UpdateStates();
}

void UIFriendsRankingViewController::Dismiss() {
    friends->UnsubscribeFromFriendStatusChanged();
    friendsChanges.End();
    accountLoads.End();
    hub.Banners().Listen();
    if (!hasFoundMatch && !waitingFor.empty()) SayCanceled();
    Clear();
    TView().profileTooltip->Hide();
}

void UIFriendsRankingViewController::SayCanceled() const {
    screens.services.wireframe.ShowMessage(screens.Say("friend_invite_canceled"));
}

void UIFriendsRankingViewController::Destroy() {
    battles.UnregisterObserver(*this);
    PopupViewController::Destroy();
}

void UIFriendsRankingViewController::Clear() {
    requests.CancelRequests();
    if (watched) *watched = false;
    for (const BattleRequestInfo& request : screens.services.caches.BattleRequestsCache.GetWaitingBattles()) {
        screens.services.caches.BattleRequestsCache.RemoveRequest(request.MatchId);
        battles.SendCancelRequest(request.MatchId, {});
    }
    for (const BattleState& state : std::exchange(states, {})) state.cell->Object().Destroy();
    isBusy = false;
    CancelWaitingForMatch();
}

void UIFriendsRankingViewController::OnApplicationPause(bool paused) {
    isPaused = paused;
    if (paused) {
        hasWithdrawn = !waitingFor.empty();
        return Clear();
    }
    if (std::exchange(hasWithdrawn, false)) SayCanceled();
    StartBattles();
    RequestFriendsRanking();
}

void UIFriendsRankingViewController::OnApplicationFocus(bool focused) {
    if (focused && !isPaused) RequestFriendsRanking();
}

void UIFriendsRankingViewController::RequestFriendsRanking() {
    // Store the received list in the cache, which notifies all its observers, including this screen.
    const auto keep = WhileAlive(this, [this](const Rows& received) {
        TView().loadingView->SetActive(false);
        // The online players are still in the order of the user's last visit to this screen. Clear the list once, so
        // that it is filled again in today's order.
        if (!received.empty() && !std::exchange(isSorted, true)) online.clear();
        screens.services.caches.FriendsCache.UpdateFriendsRanking(received);
    });
    const auto fail = [this](const std::string& request) {
        return WhileAlive(this, [this, request](const std::string& reason, const boost::json::object& reply) {
            TView().loadingView->SetActive(false);
            ReportError("[" + request + "] " + reason + ", " + (reply.empty() ? "" : Platform::Json::Write(reply)));
        });
    };
    if (screens.services.match.configuration.GlobalFriends) {
        requests.Add(*ranking, ranking->GetRankingWithFriends(keep, fail("GetGlobalRankingAroundPlayer")));
    } else {
        requests.Add(*friends, friends->ListFriends(keep, fail("GetFriendsRanking")));
    }
}

void UIFriendsRankingViewController::SetupView(const Rows& received) {
    if (received.empty()) return;  // the list hasn't been requested yet
    const Rows formerRows = std::exchange(rows, received), former = std::exchange(online, {});
    std::ranges::copy_if(rows, std::back_inserter(online),
                         [](const UIRankingEntry& row) { return row.IsOnline() && !row.IsPlayer; });
    // Keep the order of players who are already visible, so that the user doesn't tap the wrong player.
    std::ranges::stable_sort(online, {}, [&former](const UIRankingEntry& row) {
        return std::tuple(std::ranges::find(former, row.PublicId, &UIRankingEntry::PublicId) - former.begin(),
                          row.OnlineStatus != PlayerOnlineStatus::Online, -row.Trophies);
    });
    const size_t others = rows.size() - static_cast<size_t>(std::ranges::count(rows, true, &UIRankingEntry::IsPlayer));
    TView().online->SetActive(others > 0);
    TView().onlineCount->SetText(
        screens.Say("friends_online_count", {std::to_string(online.size()), std::to_string(others)}));
    // If no player was added, removed or moved, update only the visible rows. Rebuilding the whole list would interrupt
    // the user's touch.
    const auto standing = [](const UIRankingEntry& row) { return std::pair(row.PublicId, row.Trophies); };
    const auto areSame = [&](const Rows& a, const Rows& b) { return std::ranges::equal(a, b, {}, standing, standing); };
    if (former.empty() || !areSame(former, online) || !areSame(formerRows, rows)) return ShowRows();
    const auto& list = *TView().ranking->Object().Get<Platform::RowList>();
    for (size_t i = 0; i < online.size(); ++i) {
        if (auto* row = list.ViewOf(static_cast<int>(i))) ShowPlayer(*row, online[i]);
    }
}

void UIFriendsRankingViewController::ShowRows() { TView().ranking->UpdateWorldRanking(GlobalRanking{rows}.Shown()); }

Platform::SceneObject& UIFriendsRankingViewController::HeadView(Platform::RowList& list, int row) {
    if (row == static_cast<int>(online.size())) return list.Take(*TView().titleRow);
    Platform::SceneObject& view = list.Take(*TView().friendRow);
    ShowPlayer(view, online.at(static_cast<size_t>(row)));
    return view;
}

void UIFriendsRankingViewController::ShowPlayer(Platform::SceneObject& row, const UIRankingEntry& player) {
    row.Get<UIFriendsRankingViewCell>()->Setup(
        screens, player, IsCellPlayEnabled(player), [this, id = player.PublicId] { ViewProfile(id); },
        [this, member = Member::From(player)] { PlayWith(member); });
}

bool UIFriendsRankingViewController::IsCellPlayEnabled(const UIRankingEntry& player) const {
    const bool isBusyElsewhere =
        player.OnlineStatus == PlayerOnlineStatus::Playing || player.OnlineStatus == PlayerOnlineStatus::Finding;
    return !player.IsPlayer && !player.DiffStack && !isBusyElsewhere && waitingFor.empty() &&
           screens.services.match.configuration.RemoteConfiguration().EnableFriendMatch &&
           std::ranges::none_of(battles.GetRequests(),
                                [&](const BattleRequestInfo& request) { return request.HasMember(player.PublicId); });
}

void UIFriendsRankingViewController::CellClicked(const Metagame::LeaguePlayerEntry& entry,
                                                 Platform::RectTransform& row) {
    UIProfileTooltipView& tooltip = *TView().profileTooltip;
    const auto player = std::ranges::find(rows, entry.PublicId, &UIRankingEntry::PublicId);
    if (entry.IsPlayer || player == rows.end()) return tooltip.Hide();
    tooltip.Setup(
        IsCellPlayEnabled(*player), [this, member = Member::From(*player)] { PlayWith(member); },
        [this, id = entry.PublicId] { ViewProfile(id); });
    tooltip.CellClicked(row);
}

void UIFriendsRankingViewController::ViewProfile(const std::string& publicId) {
    PresentViewController(screens.Create(ProfileRequest{hub, publicId}));
}

void UIFriendsRankingViewController::InviteFriends() {
    TView().profileTooltip->Hide();
    Share(screens, screens.Say("battle_invite_message", {BuildSettings::Current().appUrl}));
    screens.services.analytics.ClickedInvite();
    screens.services.caches.InviteFriendOfferCache.MarkSend();
}

void UIFriendsRankingViewController::Prepare(std::function<void()> goOn) {
    if (!screens.services.caches.PlayerCache.CanEnterMatchMaking()) {
        return PresentViewController(screens.Create(NegativeGemsPopupRequest{hub}));
    }
    if (!screens.services.arenas.WillNeedDownload(TourOfFriends).needsDownload) return goOn();
    // The download might have taken a while. Continue only if the user is still on this screen.
    const auto onOpened = [watched = watched, goOn = std::move(goOn)](Platform::Scene* arena) {
        if (arena && *watched) goOn();
    };
    UITourLoader::Load(screens, *this, TourOfFriends, UITourLoader::TourDownloadReason::Match,
                       WhileAlive(this, onOpened));
}

void UIFriendsRankingViewController::PlayWith(const Member& friendInfo) {
    Prepare([this, friendInfo] {
        SetWaitingForMatch(friendInfo.PublicId);
        ShowRows();
        TView().loadingView->SetActive(true);  // until the challenge is visible
        const auto sent = [this, friendInfo, watched = watched, &battles = battles](const boost::json::object& reply) {
            const auto matchId = Utils::Get<std::string>(reply, "friendMatchId");
            if (!*watched) return battles.SendCancelRequest(matchId, {});
            TView().loadingView->SetActive(false);
            screens.services.analytics.FriendMatchInvitationSent(friendInfo.PublicId);
            // If both players have challenged each other, the match already has an entry on the screen.
            const auto theirs = std::ranges::find(states, matchId, &BattleState::matchId);
            if (theirs == states.end()) {
                AddState(friendInfo, matchId, true);
            } else {
                theirs->hasJoined = true;
            }
            UpdateStates();
        };
        const auto fail = [this, watched = watched] {
            if (!*watched || IsDisconnected()) return;
            TView().loadingView->SetActive(false);
            CancelWaitingForMatch();
            TellOfRefusal();
            UpdateStates();
        };
        battles.SendRequestMatch(friendInfo.PublicId, TourOfFriends, sent, fail);
    });
}

void UIFriendsRankingViewController::Accept(const std::string& matchId) {
    Prepare([this, matchId] {
        const auto state = std::ranges::find(states, matchId, &BattleState::matchId);
        if (state == states.end()) return;
        isBusy = true;
        UpdateStates();
        const auto joined = [this, other = state->other.PublicId, matchId, watched = watched,
                             &battles = battles](const boost::json::object&) {
            if (!*watched) return battles.SendCancelRequest(matchId, {});
            screens.services.analytics.FriendMatchInvitationAccepted(other);
            isBusy = false;
            SetWaitingForMatch(other);
            const auto accepted = std::ranges::find(states, matchId, &BattleState::matchId);
            if (accepted != states.end()) accepted->hasJoined = true;
            UpdateStates();
        };
        // Accepting fails if the player who sent the challenge has left or is already playing.
        const auto fail = [this, matchId, watched = watched] {
            if (!*watched || IsDisconnected()) return;
            isBusy = false;
            screens.services.caches.BattleRequestsCache.RemoveRequest(matchId);
            RemoveState(matchId);
            battles.SendCancelRequest(matchId, {});
            TellOfRefusal();
        };
        battles.SendAcceptRequest(matchId, joined, fail);
    });
}

void UIFriendsRankingViewController::TellOfRefusal() const {
    const auto pause = RemainingMatchCooldown(screens.services);
    screens.services.wireframe.ShowMessage(pause ? screens.Say("matchmaking_pause", {*pause})
                                                 : screens.Say("friend_invite_failed"));
}

void UIFriendsRankingViewController::Withdraw(const std::string& matchId) {
    isBusy = true;
    UpdateStates();
    const auto withdrawn = [this, matchId, watched = watched](const boost::json::object&) {
        if (!*watched) return;
        const auto state = std::ranges::find(states, matchId, &BattleState::matchId);
        if (state != states.end()) {
            auto& analytics = screens.services.analytics;
            state->isOwn ? analytics.FriendMatchInvitationCancelled(state->other.PublicId)
                         : analytics.FriendMatchInvitationRejected(state->other.PublicId);
        }
        isBusy = false;
        RemoveState(matchId);
    };
    const auto fail = [this, watched = watched] {
        if (!*watched) return;
        isBusy = false;
        UpdateStates();
    };
    battles.SendCancelRequest(matchId, withdrawn, fail);
}

void UIFriendsRankingViewController::AddState(const Member& other, const std::string& matchId, bool isOwn) {
    const auto& look = isOwn ? *TView().waiting : *TView().invite;
    auto& cell = look.Create<UIFriendsMatchStateCellView>(*TView().battleStates);
    cell.Setup(other, isOwn ? screens.Say("friend_battle_waiting", {Platform::RichText::Escape(other.Name)})
                            : screens.Say("friend_battle_waiting_other"));
    if (isOwn) {
        const auto& player = screens.services.caches.PlayerCache;
        const PeopleArt& art = ServiceOf<PeopleArt>(GetEngine());
        cell.ownImage->SetSprite(art.Avatar(player.AvatarName()));
        cell.ownFlag->SetSprite(art.Flag(player.RegionId()));
    }
    cell.SetupClicks([this, matchId] { Accept(matchId); }, [this, matchId] { Withdraw(matchId); });
    states.push_back({other, matchId, isOwn, isOwn, &cell});
}

void UIFriendsRankingViewController::RemoveState(const std::string& matchId) {
    const auto state = std::ranges::find(states, matchId, &BattleState::matchId);
    if (state == states.end()) return UpdateStates();
    if (state->hasJoined) CancelWaitingForMatch();
    state->cell->Object().Destroy();
    states.erase(state);
    UpdateStates();
}

// Shows at most two challenges. The upper one is the challenge that the user has sent or accepted, so that they can
// cancel it. The lower one is the newest of the remaining challenges.
void UIFriendsRankingViewController::UpdateStates() {
    const bool mayAccept =
        waitingFor.empty() && screens.services.match.configuration.RemoteConfiguration().EnableFriendMatch;
    const auto newest = [this](bool hasJoined) {
        const auto found = std::find_if(states.rbegin(), states.rend(),
                                        [&](const BattleState& state) { return state.hasJoined == hasJoined; });
        return found == states.rend() ? nullptr : &*found;
    };
    const std::array shown{newest(true), newest(false)};
    for (const BattleState& state : states) {
        state.cell->Object().SetActive(std::ranges::find(shown, &state) != shown.end());
        state.cell->cancel->SetInteractable(!isBusy);
        if (state.cell->accept) state.cell->accept->SetInteractable(!isBusy && mayAccept);
    }
    float height = 0.0f;
    for (const BattleState* state : shown) {
        if (!state) continue;
        state->cell->Object().Get<Platform::RectTransform>()->SetOffsets({0.0f, -height}, {0.0f, -height});
        height += TView().stateHeight;
    }
    Platform::RectTransform& list = *TView().listHolder;
    list.SetOffsets(list.OffsetMin(), {list.OffsetMax().x, -height});
    if (!rows.empty()) ShowRows();
}

void UIFriendsRankingViewController::SetWaitingForMatch(const std::string& publicId) {
    if (waitingFor.empty()) battles.WaitForMatch();
    waitingFor = publicId;
}

void UIFriendsRankingViewController::CancelWaitingForMatch() {
    if (!waitingFor.empty()) battles.CancelWaitForMatch();
    waitingFor.clear();
}

void UIFriendsRankingViewController::ReceivedRequest(const BattleRequestInfo& request) {
    screens.services.analytics.FriendMatchInvitationReceived(request.OpponentTeam().PublicId);
    AddState(request.OpponentTeam(), request.MatchId, false);
    UpdateStates();
    if (!Defines::ChallengeNotificationsEnabled(Preferences::Of(GetEngine()))) return;
    Platform::Stage::Of(GetEngine())->device.CallPlayer();
    // While another screen covers this one, such as a player's profile, the player can't see the new challenge here. So
    // show a message, too.
    if (PresentedViewController())
        screens.services.wireframe.ShowMessage(
            screens.Say("notify_single_battle_request", {Platform::RichText::Escape(request.OpponentTeam().Name)}));
}

void UIFriendsRankingViewController::ReceivedCancel(const std::optional<BattleRequestInfo>& request) {
    if (request) RemoveState(request->MatchId);
}

void UIFriendsRankingViewController::ReceivedMatchInfo(const Metagame::MatchmakingData& match,
                                                       std::unique_ptr<Gameplay::IGameplayClient> client,
                                                       const Gameplay::GameRemoteConfig& remoteConfig) {
    hasFoundMatch = true;
    Metagame::UITourInfoHolder tour = screens.services.configs.TourConfig.GetTourById(TourOfFriends);
    tour.EntryFee = 0;
    const auto enter = [this, tour,
                        found = std::make_shared<FoundMatch>(FoundMatch{match, std::move(client), remoteConfig})](
                           Platform::Scene* arena) {
        if (arena) return EnterMatch(tour, found);
        screens.services.wireframe.ShowMessage(screens.Say("match_connection_error"));
        Close();
    };
    UITourLoader::Load(screens, *this, tour, UITourLoader::TourDownloadReason::Match, WhileAlive(this, enter));
}

// Replaces this screen with the matchmaking screen. The hub stays below it, so that the user returns to the hub if the
// match fails.
void UIFriendsRankingViewController::EnterMatch(const Metagame::UITourInfoHolder& tour,
                                                const std::shared_ptr<FoundMatch>& found) {
    auto& mainHub = hub;
    const auto stay = WhileAlive(&mainHub, [&mainHub] {
        PlayMusic(mainHub.GetEngine(), Audio::MusicState::MainMenu);
        mainHub.DisplayMainHub(true);
        mainHub.OpenArena();
    });
    auto& matchmaking = screens.Create(MatchmakingRequest{tour, mainHub.Wallet(), stay, found, FriendMatch});
    PlayMusic(GetEngine(), Audio::MusicState::SearchingForOpponent);
    Close();
    mainHub.DisplayMainHub(false);
    mainHub.PresentViewController(matchmaking);
}

}  // namespace Marrowvale
