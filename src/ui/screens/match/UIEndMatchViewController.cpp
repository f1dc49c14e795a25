#include "ui/screens/match/UIEndMatchViewController.h"

#include "core/logging/Logger.h"
#include "core/util/NumberText.h"
#include "gameplay/sound/menu/MetagameAudioCollection.h"
#include "match/client/MatchSilence.h"
#include "net/messages/SessionMessages.h"
#include "ui/screens/hub/UIMainHubViewController.h"
#include "ui/screens/match/UILostBattleAdViewController.h"
#include "ui/screens/matchmaking/MatchmakingRequest.h"
#include "ui/screens/matchmaking/SearchCodes.h"

namespace Marrowvale {

namespace {

std::string Gain(int64_t number) {
    const std::string text = Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true});
    return number > 0 ? "+" + text : text;
}

}  // namespace

UIEndMatchViewController::UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens, MatchVariant variant,
                                                   const Metagame::MatchData& endedMatch, Gameplay::IGameplayClient& gameplay,
                                                   std::function<void()> exit)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      variant(variant),
      match(endedMatch),
      tour(services.configs.TourConfig.GetTourById(match.TourId)),
      gameplay(gameplay),
      exit(std::move(exit)),
      matchmaking(services.clients.CreateMatchmakingClient()) {
    const auto& player = services.caches.PlayerCache;
    const auto& opponent = match.GetOpponentGameplayProfile(player.PublicId());
    opponentId = opponent->PlayerId;
    answers.emplace(player.PublicId(), opponentId, [this](bool isPlayer, auto answer) { ShowBalloon(isPlayer, answer); });
    for (const auto& balloon : {view.playerBalloon, view.opponentBalloon}) balloon->SetActive(false);
    isOpponentBot = opponent->IsBot() || !opponent->BotSkill.empty();
    view.SetupPlayers(*match.GetPlayerGameplayProfile(player.PublicId()), player.RegionId(), *opponent, screens);
    view.ShowAttributes(false);
    view.continueButton->Object().SetActive(false);
    SetupVariant();
    Subscribe(view.rematchButton->onClick, [this] { PressRematchButton(); });
    Subscribe(view.continueButton->onClick, [this] { Back(); });
}

void UIEndMatchViewController::SetupVariant() {
    const bool isFriendly = variant == MatchVariant::Friends;
    for (const auto& gain : TView().coins) gain->SetActive(!isFriendly);
    if (variant != MatchVariant::Tournament) return;
    const auto tournament = services.caches.TournamentCache.SignedTournament();
    const auto* bracket = tournament ? tournament->LastBracket() : nullptr;
    if (!bracket) return;
    const auto [number, most] = bracket->Match();
    TView().matchNumber->SetText(std::to_string(number) + "/" + std::to_string(most));
    TView().matchNumber->Object().SetActive(true);
}

void UIEndMatchViewController::SetupResults(const Gameplay::MatchResults& results) {
    UIEndMatchView& view = TView();
    if (results.size() > 0) {
        const auto& [own, opponent, hasWon] = Gameplay::OwnAndOpponent(results, services.caches.PlayerCache.PublicId());
        won = hasWon;
        ownScore = own.Score;
        opponentScore = opponent.Score;
        conditions.NoOneForfeited = !own.Forfeited && !opponent.Forfeited;
        const auto tell = [](Platform::Text& label, int64_t change, Platform::Text& opponentsLabel, int64_t opponentsChange) {
            label.SetText(Gain(change));
            if (change <= 0) label.SetColor(opponentsLabel.GetColor());  // only what was won stands out
            opponentsLabel.SetText(Gain(opponentsChange));
        };
        tell(*view.labelTrophiesPlayer, own.TrophiesDelta, *view.labelTrophiesOpponent, opponent.TrophiesDelta);
        tell(*view.labelCoinsPlayer, own.SoftCurrencyDelta, *view.labelCoinsOpponent, opponent.SoftCurrencyDelta);
        const std::string& publicId = services.caches.PlayerCache.PublicId();
        if (own.Forfeited) {
            view.ShowForfeit(match.GameIds().at(publicId));
        } else if (opponent.Forfeited) {
            view.ShowForfeit(match.GameIds().at(opponentId));
        }
    }
    view.word->SetText(screens.Say(won ? "end_match_victory" : "end_match_defeat"));
    view.ShowScore(ownScore, opponentScore, won);
}

// Friends play as often as they like, and for nothing.
void UIEndMatchViewController::SetupConditions() {
    const auto& caches = services.caches;
    const bool isFriendly = variant == MatchVariant::Friends;
    conditions.HasEnoughStrings = isFriendly || caches.PlayerInventoryCache.StringsCount() > 0;
    conditions.CanBuyTourEntryFee = isFriendly || caches.PlayerCache.SoftCurrency() >= tour.EntryFee;
    conditions.HasRematchesAvailables = isFriendly || match.RematchCount < RematchConditions::RematchLimit;
    conditions.NoOneForfeited |= isFriendly;
}

void UIEndMatchViewController::Present() {
    const auto& sounds = ServiceOf<Audio::MetagamePlayer>(GetEngine());
    won ? sounds.PlayVictory() : sounds.PlayDefeat();
    SetupConditions();
    if (!won && variant == MatchVariant::Tour && UILostBattleAdViewController::IsAvailable(services)) {
        PresentViewController(
            UI::Framework::Of(GetEngine()).Create<UILostBattleAdViewController>("LostBattleAdView", screens, tour));
    }
    if (variant == MatchVariant::Tournament || isOpponentBot || !conditions.CanRematch()) return CloseRematch();

    matchmaking->SubscribeToOpponentRematch(Late([this] { answers->RequestAccepted(opponentId); }));
    matchmaking->SubscribeToOpponentRematchCancel(Late([this](const std::string& playerId) {
        answers->RequestCancel(playerId);
        if (playerId == opponentId) CloseRematch();
    }));
    gameplay.OnLeftMatch(Late([this](const Server::LeftMatchMessage& message) {
        answers->RequestDisconnectedFromGameplayServer(message.PublicId);
        if (message.PublicId == opponentId) CloseRematch();
    }));
    answers->SetCanRequest();
    answers->DispatchAll();
    TView().StartRoutine(CountDown());
}

void UIEndMatchViewController::Dismiss() {
    matchmaking->UnsubscribeFromOpponentRematch();
    matchmaking->UnsubscribeFromOpponentRematchCancel();
    gameplay.ResetLeftMatchHandler();
}

Platform::Task<> UIEndMatchViewController::CountDown() {
    for (secondsLeft = 30; secondsLeft > 0 && !isRematchClosed; --secondsLeft) {
        UpdateRematchButton();
        co_await GetEngine().Seconds(1.0);
    }
    if (isRematchClosed) co_return;
    CancelRematch({});
    CloseRematch();
}

void UIEndMatchViewController::UpdateRematchButton() {
    const std::string time = "(" + screens.Say("second_abbreviation", {std::to_string(secondsLeft)}) + ")";
    TView().rematchTimerText->SetText(screens.Say("end_match_rematch", {conditions.CanRematch() ? time : ""}));
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(TView().rematchButton->Object(), conditions.CanRematch() ? "Button.blue" : "Button.grey");
}

void UIEndMatchViewController::CloseRematch() {
    isRematchClosed = true;
    TView().rematchButton->Object().SetActive(false);
}

void UIEndMatchViewController::ShowBalloon(bool isPlayer, UIRematchUiRequestDispatcher::Answer answer) {
    const bool isDenial = answer == UIRematchUiRequestDispatcher::Answer::Denial;
    (isPlayer ? TView().playerBalloon : TView().opponentBalloon)->SetActive(true);
    (isPlayer ? TView().playerBalloonText : TView().opponentBalloonText)
        ->SetText(screens.Say(isDenial ? "end_match_rematch_deny" : "end_match_rematch_request"));
}

void UIEndMatchViewController::PressRematchButton() {
    if (isRematchClosed) return;
    services.analytics.ClickedRematch(tour.TourId, won, ownScore, opponentScore);
    if (const char* refusal = conditions.Refusal()) return services.wireframe.ShowMessage(screens.Say(refusal));
    RequestRematch();
}

void UIEndMatchViewController::RequestRematch() {
    isRematchRequested = conditions.IsWaitingRematch = true;
    answers->RequestAccepted(services.caches.PlayerCache.PublicId());
    UpdateRematchButton();
    const auto onFound = [this](const Metagame::MatchmakingData& match, std::unique_ptr<Gameplay::IGameplayClient> client,
                                const Gameplay::GameRemoteConfig& remoteConfig) {
        CloseRematch();
        auto found = std::make_shared<FoundMatch>(FoundMatch{match, std::move(client), remoteConfig});
        // The search comes over a new hub, which is there when the match does not come about.
        auto& hub = screens.Create(MainHubRequest());
        services.wireframe.PresentViewController(hub);
        hub.DisplayMainHub(false);
        const auto stay = [&hub, &silence = services.silence] {
            silence.End(false, [&hub](bool) { hub.DisplayMainHub(true); });
        };
        hub.PresentViewController(screens.Create(MatchmakingRequest{tour, hub.Wallet(), stay, std::move(found), variant}));
    };
    const auto onFailure = [this](const std::string& code, const std::string& message) {
        Logger::LogError("Request Rematch Error: {code} {message}", code, message);
        conditions.IsWaitingRematch = false;
        if (!isRematchClosed) UpdateRematchButton();
    };
    matchmaking->RequestRematch(Late(onFound), Late(onFailure), tour.TourId, true);
}

void UIEndMatchViewController::CancelRematch(std::function<void()> exitAction) {
    if (isCancelling) return;
    const auto leave = [exitAction = std::move(exitAction)] {
        if (exitAction) exitAction();
    };
    if (!isRematchRequested) {
        matchmaking->CancelRematch([] {}, [](const std::string&) {});
        return leave();
    }
    isCancelling = true;
    const auto done = [this, leave] {
        isCancelling = isRematchRequested = false;
        leave();
    };
    matchmaking->CancelRematch(Late(done), Late([this, done](const std::string& code) {
                                   if (IsSearchGone(code)) return done();
                                   isCancelling = isRematchRequested = false;
                               }));
}

void UIEndMatchViewController::Back() {
    if (!TView().continueButton->Object().IsActive()) return;
    if (isOpponentBot || isRematchClosed) return UnsubscribeAndExit();
    CancelRematch([this] { UnsubscribeAndExit(); });
}

void UIEndMatchViewController::UnsubscribeAndExit() {
    matchmaking->UnsubscribeFromRoutes();
    exit();
}

}  // namespace Marrowvale
