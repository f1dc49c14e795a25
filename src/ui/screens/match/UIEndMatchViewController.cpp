#include "ui/screens/match/UIEndMatchViewController.h"

#include "core/logging/Logger.h"
#include "core/util/NumberText.h"
#include "gameplay/hud/emoji/MatchTalk.h"
#include "gameplay/sound/menu/MetagameAudioCollection.h"
#include "net/messages/SessionMessages.h"
#include "scene/art/CharacterArt.h"
#include "scene/art/ItemArt.h"
#include "ui/screens/hub/UIMainHubViewController.h"
#include "ui/screens/match/UILostBattleAdViewController.h"
#include "ui/screens/matchmaking/MatchmakingRequest.h"

namespace Marrowvale {

namespace {

std::string Gain(int64_t number) {
    const std::string text = Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true});
    return number > 0 ? "+" + text : text;
}

}  // namespace

UIEndMatchViewController::UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens,
                                                   const Metagame::UITourInfoHolder& tour,
                                                   const Metagame::MatchData& match,
                                                   const Gameplay::MatchResults& results,
                                                   Gameplay::IGameplayClient& gameplay,
                                                   std::function<void()> exit)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      tour(tour),
      gameplay(gameplay),
      exit(std::move(exit)),
      matchmaking(services.clients.CreateMatchmakingClient()) {
    const std::string& publicId = services.caches.PlayerCache.PublicId();
    const bool isFirst = match.P1->PlayerId == publicId;
    const Gameplay::PlayerProfile& ownProfile = isFirst ? match.P1 : match.P2;
    const Gameplay::PlayerProfile& opponentProfile = isFirst ? match.P2 : match.P1;
    const Profile& own = *ownProfile;
    const Profile& opponent = *opponentProfile;
    opponentId = opponent.PlayerId;
    answers.emplace(publicId, opponentId,
                    [this](bool isPlayer, auto answer) { ShowBalloon(isPlayer, answer); });
    for (const auto& balloon : {view.playerBalloon, view.opponentBalloon}) balloon->SetActive(false);
    isOpponentBot = opponent.IsBot() || !opponent.BotSkill.empty();
    conditions.HasRematchesAvailables = match.RematchCount < RematchConditions::RematchLimit;
    SetupExpressions(ownProfile, opponentProfile);
    SetupResults(results);
    SetupPlayer(own, true);
    SetupPlayer(opponent, false);
    for (const auto& text : view.winnerText) text->SetText(screens.Say("end_match_winner"));
    for (const auto& text : view.loserText) text->SetText(screens.Say("end_match_loser"));
    view.continueText->SetText(screens.Say("end_match_continue"));
    view.continueButton->Object().SetActive(false);
    Subscribe(view.rematchButton->onClick, [this] { PressRematchButton(); });
    Subscribe(view.continueButton->onClick, [this] { Back(); });
}

void UIEndMatchViewController::SetupExpressions(const Gameplay::PlayerProfile& own,
                                                const Gameplay::PlayerProfile& opponent) {
    expressions[own.Id] = Gameplay::CreateMatchEndExpressionHandler(*TView().rectPlayer, true);
    expressions[opponent.Id] = Gameplay::CreateMatchEndExpressionHandler(*TView().rectOpponent, false);
}

void UIEndMatchViewController::SetupResults(const Gameplay::MatchResults& results) {
    UIEndMatchView& view = TView();
    if (results.size() > 0) {
        const auto& [own, opponent, hasWon] =
            Gameplay::OwnAndOpponent(results, services.caches.PlayerCache.PublicId());
        won = hasWon;
        ownScore = own.Score;
        opponentScore = opponent.Score;
        conditions.NoOneForfeited = !own.Forfeited && !opponent.Forfeited;
        if (!conditions.NoOneForfeited) {
            if (UIExpressionHandler* quitter = ExpressionsOf((own.Forfeited ? own : opponent).PlayerId)) {
                quitter->SetupForfeitBubble(Platform::Ui::Of(GetEngine()).sprites.Load("flag"));
                quitter->ChangeBg();
            }
        }
        view.labelTrophiesPlayer->SetText(Gain(own.TrophiesDelta));
        view.labelTrophiesOpponent->SetText(Gain(opponent.TrophiesDelta));
        view.labelCoinsPlayer->SetText(Gain(own.SoftCurrencyDelta));
        view.labelCoinsOpponent->SetText(Gain(opponent.SoftCurrencyDelta));
    }
    view.word->SetText(screens.Say(won ? "end_match_victory" : "end_match_defeat"));
    view.labelScore->SetText(std::to_string(ownScore) + " : " + std::to_string(opponentScore));
    view.labelWinnerPlayer->SetActive(won);
    view.labelLosePlayer->SetActive(!won);
    view.labelWinnerOpponent->SetActive(!won);
    view.labelLoseOpponent->SetActive(won);
}

void UIEndMatchViewController::SetupPlayer(const Profile& profile, bool isLocal) {
    UIEndMatchView& view = TView();
    const auto& items = services.configs.ItemsConfig;
    const auto art = CharacterArt::Of(profile.EquippedItems, profile.EquippedSkin, items);
    const auto pose = isLocal == won ? CharacterArt::Pose::Victory : CharacterArt::Pose::Defeat;
    (isLocal ? view.labelPlayerAvatarIcon : view.labelOpponentAvatarIcon)
        ->SetSprite(art.Picture(GetEngine(), pose));
    (isLocal ? view.labelPlayerName : view.labelOpponentName)->SetText(profile.Name);
    const std::string region = isLocal ? services.caches.PlayerCache.RegionId() : profile.Locale;
    (isLocal ? view.playerRegion : view.opponentRegion)->SetSprite(FlagOf(GetEngine(), region));
    for (const Metagame::ServerItem& card : profile.EquippedItems) {
        if (!items.GetItemConfig(card.Id).IsString()) continue;
        (isLocal ? view.labelPlayerStringName : view.labelOpponentStringName)
            ->SetText(NameOfItem(card.Id, services.texts));
        (isLocal ? view.labelPlayerStringIcon : view.labelOpponentStringIcon)
            ->SetSprite(PictureOfItem(GetEngine(), card.Id));
    }
}

// Who mutes the chat while he looks at this screen means it, too.
UIExpressionHandler* UIEndMatchViewController::ExpressionsOf(int32_t playerId) {
    const auto found = expressions.find(playerId);
    if (found == expressions.end()) return nullptr;
    found->second->IsMuted = Gameplay::IsChatMuted(GetEngine());
    return found->second.get();
}

void UIEndMatchViewController::ShowEmoji(int32_t playerId, const std::string& emojiId) {
    if (UIExpressionHandler* expression = ExpressionsOf(playerId)) expression->SetupEmojiBubble(emojiId);
}

void UIEndMatchViewController::ShowSpeech(int32_t playerId, const std::string& speechId) {
    if (UIExpressionHandler* expression = ExpressionsOf(playerId)) expression->SetupSpeechBubble(speechId);
}

void UIEndMatchViewController::Present() {
    const auto& sounds = ServiceOf<Audio::MetagamePlayer>(GetEngine());
    won ? sounds.PlayVictory() : sounds.PlayDefeat();
    const auto& caches = services.caches;
    conditions.HasEnoughStrings = caches.PlayerInventoryCache.StringsCount() > 0;
    conditions.CanBuyTourEntryFee = caches.PlayerCache.SoftCurrency() >= tour.EntryFee;
    if (!won && UILostBattleAdViewController::IsAvailable(services)) {
        PresentViewController(UI::Framework::Of(GetEngine())
                                  .Create<UILostBattleAdViewController>("LostBattleAdView", screens, tour));
    }
    if (isOpponentBot || !conditions.CanRematch()) return CloseRematch();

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
    TView().rematchTimerText->SetText(
        screens.Say("end_match_rematch", {conditions.CanRematch() ? time : ""}));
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
    if (const char* refusal = conditions.Refusal())
        return services.wireframe.ShowMessage(screens.Say(refusal));
    RequestRematch();
}

void UIEndMatchViewController::RequestRematch() {
    isRematchRequested = conditions.IsWaitingRematch = true;
    answers->RequestAccepted(services.caches.PlayerCache.PublicId());
    UpdateRematchButton();
    const auto onFound = [this](const Metagame::MatchmakingData& match,
                                std::unique_ptr<Gameplay::IGameplayClient> client,
                                const Gameplay::GameRemoteConfig& remoteConfig) {
        CloseRematch();
        auto found = std::make_shared<FoundMatch>(FoundMatch{match, std::move(client), remoteConfig});
        // The search comes over a new hub, which is there when the match does not come about.
        auto& hub = screens.Create(MainHubRequest());
        services.wireframe.PresentViewController(hub);
        hub.DisplayMainHub(false);
        hub.PresentViewController(screens.Create(
            MatchmakingRequest{tour, hub.Wallet(), [&hub] { hub.DisplayMainHub(true); }, std::move(found)}));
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
                                   const bool isGone =
                                       code.find("404") != code.npos && code.find("400") == code.npos;
                                   if (isGone) return done();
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
