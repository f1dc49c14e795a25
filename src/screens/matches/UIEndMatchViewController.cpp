#include "screens/matches/UIEndMatchViewController.h"

#include <cmath>

#include "core/logging/Logger.h"
#include "core/util/NumberText.h"
#include "court/match/MatchSilence.h"
#include "court/sound/menu/MetagameAudioCollection.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "net/messages/SessionMessages.h"
#include "platform/scene/WhileAlive.h"
#include "screens/cards/StringReplacement.h"
#include "screens/hub/HubScreens.h"
#include "screens/hub/UIMainHubPresentRequestPool.h"
#include "screens/hub/UIMainHubViewController.h"
#include "screens/matches/UILostBattleAdViewController.h"
#include "screens/matches/matchmaking/MatchmakingScreens.h"
#include "screens/matches/matchmaking/SearchCodes.h"
#include "screens/services/MenuMusic.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "stage/Stage.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "ui/widgets/CurrencyAnimationController.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Platform::WhileAlive;

namespace {

std::string Gain(int64_t number) {
    const std::string text = Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true});
    return number > 0 ? "+" + text : text;
}

}  // namespace

void UIEndMatchView::ShowGain(Platform::Text& label, int64_t number, float delay) {
    constexpr float Seconds = 0.5f;
    const auto count = [&label, number](float share) {
        label.SetText(Gain(std::llround(static_cast<double>(number) * static_cast<double>(share))));
    };
    count(0.0f);
    GetEngine()
        .tweens.FromTo(0.0f, 1.0f, Seconds, count)
        .SetObject(label)
        .SetEase(Platform::Ease::OutCubic)
        .SetDelay(delay);
}

void UIEndMatchView::CollectCoins(int64_t total, int32_t won, float delay) {
    const auto show = [label = purseCoins](int64_t coins) {
        if (label) label->SetText(Utils::FormatNumber(static_cast<double>(coins), {.isGrouped = true}));
    };
    show(total - won);
    constexpr float SecondsToGrow = 0.25f;  // lets the purse grow to full size before the first coin starts to fly
    GetEngine().tweens.Wait(delay - SecondsToGrow, [this] { purse->SetActive(true); }).SetObject(*this);
    const auto fly = [this, total, won, show] {
        auto& coinsInAir = flyingCoins->Create<Metagame::CurrencyAnimationController>(Object().GetScene());
        const Platform::Vector3 from = labelCoinsPlayer->Object().transform.Position();
        const Platform::Vector3 to = purseCoin->Object().transform.Position();
        const auto arrive = [show, shown = total - won, sounds = &ServiceOf<Audio::MetagamePlayer>(GetEngine())](
                                int coins, auto) mutable {
            show(shown += coins);
            sounds->PlayGoldEarn();
        };
        coinsInAir.Setup(won, {from.x, from.y}, {to.x, to.y}, arrive);
        coinsInAir.SetDepth(GetDepth() + 0.2f);
        coinsInAir.SetCompletionCallback([this, &coinsInAir, show, total] {
            constexpr double SecondsToRead = 2.4;  // really 1.2, because PlayReverse() runs at double speed
            show(total);
            purse->Get<UIFxActionPlayer>()->PlayReverse(SecondsToRead);
            coinsInAir.Object().Destroy();
        });
        coinsInAir.RunCoins();
        flying = &coinsInAir.Object();
    };
    GetEngine().tweens.Wait(delay, fly).SetObject(*this);
}

void UIEndMatchView::MakeRoom() {
    constexpr float OfferHeight = 176.0f;
    sheet->SetAnchoredPosition({0.0f, OfferHeight});
}

UIEndMatchViewController::UIEndMatchViewController(UIEndMatchView& view, UIViewControllerFactory& screens,
                                                   const MatchKind& kind, const Metagame::MatchData& endedMatch,
                                                   Gameplay::IGameplayClient& gameplay, std::function<void()> exit)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      kind(kind),
      match(endedMatch),
      tour(services.configs.TourConfig.GetTourById(match.TourId)),
      gameplay(gameplay),
      exit(std::move(exit)),
      matchmaking(services.clients.CreateMatchmakingClient()) {
    const auto& player = services.caches.PlayerCache;
    const auto& opponent = match.GetOpponentGameplayProfile(player.PublicId());
    opponentId = opponent->PlayerId;
    answers.emplace(player.PublicId(), opponentId,
                    [this](bool isPlayer, auto answer) { ShowBalloon(isPlayer, answer); });
    for (const auto& balloon : {view.playerBalloon, view.opponentBalloon}) balloon->SetActive(false);
    isOpponentBot = opponent->IsBot() || !opponent->BotSkill.empty();
    view.SetupPlayers(*match.GetPlayerGameplayProfile(player.PublicId()), player.RegionId(), *opponent, screens);
    view.ShowAttributes(false);
    view.continueButton->Object().SetActive(false);
    SetupKind();
    Subscribe(view.rematchButton->onClick, [this] { PressRematchButton(); });
    Subscribe(view.continueButton->onClick, [this] { Back(); });
}

void UIEndMatchViewController::SetupKind() {
    for (const auto& gain : TView().trophies) gain->SetActive(!kind.isForNothing && !kind.belongsToTournament);
    for (const auto& gain : TView().coins) gain->SetActive(!kind.isForNothing);
    if (!kind.belongsToTournament) return;
    const auto tournament = services.caches.TournamentCache.SignedTournament();
    const auto* bracket = tournament ? tournament->LastBracket() : nullptr;
    if (!bracket) return;
    const auto [number, most] = bracket->Match();
    TView().matchNumber->SetText(std::to_string(number) + "/" + std::to_string(most));
    TView().matchNumber->Object().Parent()->SetActive(true);
}

void UIEndMatchViewController::SetupResults(const Gameplay::MatchResults& results) {
    UIEndMatchView& view = TView();
    if (results.size() > 0) {
        const auto& [own, opponent, hasWon] = Gameplay::OwnAndOpponent(results, services.caches.PlayerCache.PublicId());
        won = hasWon;
        ownScore = own.Score;
        opponentScore = opponent.Score;
        conditions.NoOneForfeited = !own.Forfeited && !opponent.Forfeited;
        auto tell = [&view, delay = 0.5f](auto& ownLabel, int64_t ownChange, auto& opponentsLabel,
                                          int64_t opponentsChange) mutable {
            view.ShowGain(*ownLabel, ownChange, delay);
            if (ownChange <= 0) ownLabel->SetColor(opponentsLabel->GetColor());  // highlight only gains
            view.ShowGain(*opponentsLabel, opponentsChange, delay);
            delay += 0.5f;  // show the changes one after another
        };
        tell(view.labelTrophiesPlayer, own.TrophiesDelta, view.labelTrophiesOpponent, opponent.TrophiesDelta);
        tell(view.labelCoinsPlayer, own.SoftCurrencyDelta, view.labelCoinsOpponent, opponent.SoftCurrencyDelta);
        if (own.SoftCurrencyDelta > 0 && !kind.belongsToTournament) {
            view.CollectCoins(own.SoftCurrency, own.SoftCurrencyDelta, 1.6f);
        }
        if (isOpponentBot && opponent.IsCoach(screens.Say("coach"))) view.HideCompare();
        const std::string& publicId = services.caches.PlayerCache.PublicId();
        if (own.Forfeited) {
            view.ShowForfeit(match.GameIds().at(publicId));
        } else if (opponent.Forfeited) {
            view.ShowForfeit(match.GameIds().at(opponentId));
        }
    }
    view.word->SetText(screens.Say(won ? "end_match_victory" : "end_match_defeat"));
    if (!won) view.word->SetFlow({});  // only victories are golden
    view.ShowScore(ownScore, opponentScore, won);
}

void UIEndMatchViewController::SetupOnboardingResults(const Gameplay::MatchResults& results) {
    SetupResults(results);
    if (!won) TView().continueText->SetText(screens.Say("entry_contest_fail"));
}

// Checks whether the player can ask for a rematch. Rematches without an entry fee are always allowed, and there is no
// limit to their number.
void UIEndMatchViewController::SetupConditions() {
    const auto& caches = services.caches;
    const bool isFree = kind.rematch == MatchKind::Rematch::ForNothing;
    const Metagame::PurchaseBroker broker(caches.PlayerCache, caches.PlayerShopCache);
    conditions.HasEnoughStrings = isFree || caches.PlayerInventoryCache.StringsCount() > 0;
    conditions.CanBuyTourEntryFee = isFree || broker.CanBuyOrCompleteWithHardCurrency(tour.EntryFee);
    conditions.HasRematchesAvailables = isFree || match.RematchCount < RematchConditions::RematchLimit;
    conditions.NoOneForfeited |= isFree;
}

void UIEndMatchViewController::OfferVideoForDefeat() {
    if (won || !kind.hasVideoForDefeat || !UILostBattleAdViewController::IsAvailable(services)) return;
    TView().MakeRoom();
    auto& offer =
        UI::Framework::Of(GetEngine()).Create<UILostBattleAdViewController>("LostBattleAdView", screens, tour);
    PresentViewController(offer);
    constexpr float BelowTheEmojis = 0.25f;
    offer.TView().SetDepth(TView().GetDepth() + BelowTheEmojis);
}

void UIEndMatchViewController::Present() {
    const auto& sounds = ServiceOf<Audio::MetagamePlayer>(GetEngine());
    won ? sounds.PlayVictory() : sounds.PlayDefeat();
    OfferVideoForDefeat();
    if (kind.rematch == MatchKind::Rematch::Never) return RemoveRematch();
    Listen();
    SetupConditions();
    if (conditions.CanRematch()) {
        answers->SetCanRequest();
        answers->DispatchAll();
        TView().StartRoutine(CountDown());
    }
    if (isOpponentBot) {
        OnPlayerLeft(opponentId);
    } else if (!conditions.CanRematch()) {
        CancelRematch({});  // otherwise the opponent could ask for a rematch and wait in vain
    }
    if (isOpponentBot || !conditions.CanRematch() || IsDisconnected()) RemoveRematch();
}

// Returns whether the connection to the back-end is lost. Rematches are impossible then, because requests go through
// the back-end, and the game reconnects only after the player has left the match.
bool UIEndMatchViewController::IsDisconnected() const { return services.clients.Connection().IsDisconnected(); }

void UIEndMatchViewController::Listen() {
    matchmaking->SubscribeToOpponentRematch(WhileAlive(this, [this] {
        answers->RequestAccepted(opponentId);
        Platform::Stage::Of(GetEngine())->device.CallPlayer();
    }));
    matchmaking->SubscribeToOpponentRematchCancel(WhileAlive(this, [this](const std::string& playerId) {
        answers->RequestCancel(playerId);
        HideRematch();
    }));
    gameplay.OnLeftMatch(
        WhileAlive(this, [this](const Server::LeftMatchMessage& message) { OnPlayerLeft(message.PublicId); }));
}

void UIEndMatchViewController::OnPlayerLeft(const std::string& publicId) {
    if (publicId != opponentId) return;
    hasOpponentLeft = true;
    answers->RequestDisconnectedFromGameplayServer(publicId);
    HideRematch();
}

void UIEndMatchViewController::Dismiss() {
    matchmaking->UnsubscribeFromOpponentRematch();
    matchmaking->UnsubscribeFromOpponentRematchCancel();
    gameplay.ResetLeftMatchHandler();
}

Platform::Task<> UIEndMatchViewController::CountDown() {
    for (secondsLeft = 30; secondsLeft > 0 && !isRematchClosed && !IsDisconnected(); --secondsLeft) {
        UpdateRematchButton();
        co_await GetEngine().Seconds(1.0);
    }
    if (!isRematchClosed) WithdrawRematch();
}

void UIEndMatchViewController::UpdateRematchButton() {
    const bool isOpen = conditions.CanRematch() && !isRematchClosed;
    const std::string time = "(" + screens.Say("second_abbreviation", {std::to_string(secondsLeft)}) + ")";
    TView().rematchTimerText->SetText(screens.Say("end_match_rematch", {isOpen ? time : ""}));
    UI::Framework::Of(GetEngine())
        .Views()
        .Repaint(TView().rematchButton->Object(), isOpen ? "Button.blue" : "Button.grey");
}

// Hides the rematch button but keeps its space. Otherwise, the button next to it would move while the player is about
// to tap it.
void UIEndMatchViewController::HideRematch() {
    isRematchClosed = true;
    if (!TView().rematchButton->IsInteractable()) return;
    TView().rematchButton->SetInteractable(false);
    TView().rematch->PlayReverse();
}

void UIEndMatchViewController::RemoveRematch() {
    isRematchClosed = true;
    TView().rematchButton->Object().SetActive(false);
    TView().talk->SetActive(false);
}

void UIEndMatchViewController::ShowBalloon(bool isPlayer, UIRematchUiRequestDispatcher::Answer answer) {
    const bool isDenial = answer == UIRematchUiRequestDispatcher::Answer::Denial;
    const auto& balloon = isPlayer ? TView().playerBalloon : TView().opponentBalloon;
    if (!isPlayer && !won && !balloon->IsActive()) {
        constexpr float TallerWinner = 100.0f;
        auto& place = *balloon->Get<Platform::RectTransform>();
        place.SetAnchoredPosition(place.AnchoredPosition() + Platform::Vector2{0.0f, TallerWinner});
    }
    balloon->SetActive(true);
    // Hide the player's latest emoji or message, because it would cover the speech balloon. The white flag of a player
    // who has forfeited stays visible.
    const std::string& speaker = isPlayer ? services.caches.PlayerCache.PublicId() : opponentId;
    if (conditions.NoOneForfeited) TView().HideExpression(match.GameIds().at(speaker));
    (isPlayer ? TView().playerBalloonText : TView().opponentBalloonText)
        ->SetText(screens.Say(isDenial ? "end_match_rematch_deny" : "end_match_rematch_request"));
}

void UIEndMatchViewController::PressRematchButton() {
    if (isRematchClosed) return;
    services.analytics.ClickedRematch(tour.TourId, won, ownScore, opponentScore);
    if (const char* refusal = conditions.Refusal()) return services.wireframe.ShowMessage(screens.Say(refusal));
    if (kind.rematch == MatchKind::Rematch::ForNothing) return RequestRematch();
    Metagame::PurchaseBroker(services.caches.PlayerCache, services.caches.PlayerShopCache)
        .ShopPurchaseWithSoftCurrency(
            tour.EntryFee, [this] { RequestRematch(); }, [this](const auto& missing) { OfferGems(missing); });
}

// Lets the player buy the missing coins with gems. If the player declines, the rematch is cancelled.
void UIEndMatchViewController::OfferGems(const Metagame::PurchaseBroker::CurrencyValues& missing) {
    if (missing.missingGems > 0) {
        return services.wireframe.ShowMessage(screens.Say("end_match_rematch_not_enough_gold"));
    }
    const auto pay = [this, missing] {
        if (isRematchClosed) return;  // the time for a rematch is over
        const auto tell = [&analytics = services.analytics, fee = tour.EntryFee, missing] {
            analytics.ConvertedGemsToCoins(fee, missing.missingCoins, missing.gemsCost, "Rematch");
        };
        services.clients.CreateMetagameShopClient()->ConvertGemsToPayCoins(tour.EntryFee, tell);
        RequestRematch();
    };
    auto& popup = screens.Create(BuyCoinsRequest{missing.missingCoins, missing.gemsCost, WhileAlive(this, pay),
                                                 WhileAlive(this, [this] { WithdrawRematch(); })});
    TopPresentedViewController().PresentViewController(popup);  // above the offer of a video, which might still be open
}

void UIEndMatchViewController::RequestRematch() {
    if (!kind.isForNothing) {
        const auto change = StringReplacement::Make(services, "End Match auto-equip");
        if (!change.replacement.empty()) services.wireframe.ShowMessage(change.Message(services));
    }
    isRematchRequested = conditions.IsWaitingRematch = true;
    answers->RequestAccepted(services.caches.PlayerCache.PublicId());
    UpdateRematchButton();
    const auto onFailure = [this](const std::string& code, const std::string& message) {
        Logger::LogError("Request Rematch Error: {code} {message}", code, message);
        conditions.IsWaitingRematch = false;
        UpdateRematchButton();
    };
    const bool mayChooseString =
        kind.isForNothing ||
        services.caches.PlayerCache.HighestUnlockedTour(services.configs.TourConfig).TourNumber > 0;
    matchmaking->RequestRematch(
        WhileAlive(this, [this](const auto& newMatch, auto client,
                                const auto& config) { OpenRematch(newMatch, std::move(client), config); }),
        WhileAlive(this, onFailure), tour.TourId, mayChooseString);
}

void UIEndMatchViewController::OpenRematch(const Metagame::MatchmakingData& newMatch,
                                           std::unique_ptr<Gameplay::IGameplayClient> client,
                                           const Gameplay::GameRemoteConfig& remoteConfig) {
    isRematchFound = true;
    HideRematch();
    auto found = std::make_shared<FoundMatch>(FoundMatch{newMatch, std::move(client), remoteConfig});
    PlayMusic(services.engine, Audio::MusicState::SearchingForOpponent);
    // Open the matchmaking screen above a new hub, so that the player is in the hub if the match doesn't take place.
    auto& hub = screens.Create(MainHubRequest());
    const auto popupHold = services.hubRequests.HoldBackPopups();
    services.wireframe.PresentViewController(hub);
    hub.DisplayMainHub(false);
    const auto stay = [&hub, &services = services] {
        services.silence.End(false, [&](bool) {
            PlayMusic(services.engine, Audio::MusicState::MainMenu);
            hub.DisplayMainHub(true);
            hub.OpenArena();
        });
    };
    hub.PresentViewController(screens.Create(MatchmakingRequest{tour, hub.Wallet(), stay, std::move(found), kind}));
}

void UIEndMatchViewController::CancelRematch(std::function<void()> exitAction) {
    isRematchClosed = true;
    const auto leave = [exitAction = std::move(exitAction)] {
        if (exitAction) exitAction();
    };
    if (IsDisconnected()) return leave();
    if (isCancelling) return;
    if (!isRematchRequested) {
        matchmaking->CancelRematch([] {}, [](const std::string&) {});
        return leave();
    }
    isCancelling = true;
    const auto onSuccess = [this, leave] {
        isCancelling = isRematchRequested = false;
        leave();
    };
    const auto onFailure = [this, leave](const std::string& code) {
        isCancelling = isRematchRequested = false;
        const bool hasLeft = IsSearchGone(code) || IsDisconnected();
        if (hasLeft && !isRematchFound) leave();
    };
    matchmaking->CancelRematch(WhileAlive(this, onSuccess), WhileAlive(this, onFailure));
}

void UIEndMatchViewController::WithdrawRematch() {
    CancelRematch({});
    answers->RequestCancel(services.caches.PlayerCache.PublicId());
    HideRematch();
}

void UIEndMatchViewController::Back() {
    if (!TView().continueButton->Object().IsActive()) return;
    const bool isAlone = kind.rematch == MatchKind::Rematch::Never || isOpponentBot || hasOpponentLeft;
    if (!isAlone) return CancelRematch([this] { UnsubscribeAndExit(); });
    // The opponent has left but might come back. Withdraw the player's request for a rematch, so that the opponent
    // doesn't wait for a player who has left, too.
    if (isRematchRequested) matchmaking->CancelRematch([] {}, [](const std::string&) {});
    UnsubscribeAndExit();
}

void UIEndMatchViewController::UnsubscribeAndExit() {
    matchmaking->UnsubscribeFromRoutes();
    exit();
}

}  // namespace Marrowvale
