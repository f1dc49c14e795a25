#include "screens/events/bullseye/UIBullseyeInGamePopupViewController.h"

#include <algorithm>
#include <array>

#include "core/logging/ExceptionReports.h"
#include "core/logging/Logger.h"
#include "core/net/PitayaCodes.h"
#include "court/sound/menu/MetagameAudioCollection.h"
#include "metagame/caches/CacheCollection.h"
#include "metagame/clients/ClientFactory.h"
#include "platform/scene/WhileAlive.h"
#include "screens/events/bullseye/UIBullseyePrizesView.h"
#include "screens/shop/wallet/WalletScreens.h"
#include "ui/wireframe/UITennisSceneWireframe.h"

namespace Marrowvale {

using Metagame::BullseyeRewards;
using Platform::WhileAlive;

void UIBullseyeInGamePopupGoal::Setup(float leftPosition, const BullseyeRewards& reward,
                                      std::shared_ptr<const Platform::Sprite> prize, const std::string& gradeName) {
    hasReceived = reward.HasReceived();
    GetRect().SetAnchoredPosition({leftPosition, 0.0f});
    points->SetText(std::to_string(reward.Score));
    grade->SetText(gradeName);
    bag->SetSprite(std::move(prize));
    bag->SetAlpha(hasReceived ? 0.3f : 1.0f);
    glow->SetActive(false);
    SetPassed(false);
}

void UIBullseyeInGamePopupGoal::PlayGetPrizeAnimation() {
    constexpr float Growth = 1.3f;
    hasWon = true;
    bag->SetAlpha(1.0f);
    bag->Object().transform.localScale = {Growth, Growth, 1.0f};
    glow->SetActive(true);
}

std::string BullseyeGrade(int32_t score, const std::vector<BullseyeRewards>& rewards) {
    constexpr std::array Letters = {"D", "C", "B", "A", "S"};
    const auto reached = static_cast<size_t>(
        std::ranges::count_if(rewards, [score](const BullseyeRewards& reward) { return score >= reward.Score; }));
    return reached == 0 ? "" : Letters[std::min(reached, Letters.size()) - 1];
}

float GoalBarProgress(int32_t score, const std::vector<int32_t>& goals) {
    const auto next = std::ranges::upper_bound(goals, score);
    if (next == goals.begin() || goals.size() < 2) return 0.0f;
    if (next == goals.end()) return 1.0f;
    const int32_t last = *std::prev(next);
    const float part = static_cast<float>(score - last) / static_cast<float>(*next - last);
    return (static_cast<float>(next - goals.begin() - 1) + part) / static_cast<float>(goals.size() - 1);
}

void UIBullseyeInGamePopupView::Open(int32_t score, int32_t prize, int32_t ticketsLeft,
                                     const std::vector<BullseyeRewards>& rewards) {
    const bool hasPrize = prize >= 0;
    const std::string grade = BullseyeGrade(score, rewards);
    goalLevelLabel->SetText(grade);
    goalLevel->SetActive(!grade.empty());
    goalNotReach->SetActive(!hasPrize);
    goalCanClaim->Object().SetActive(hasPrize);
    prizeFrame->SetActive(hasPrize);
    prizeCount->Object().SetActive(hasPrize);
    confetti->SetActive(hasPrize);
    word->SetText(UI::Framework::Of(GetEngine()).localize(hasPrize ? "bullseye_prize_won" : "bullseye_not_reached"));
    claimButton->Object().SetActive(hasPrize);
    leaveButton->Object().SetActive(!hasPrize);
    tryAgainButton->Object().SetActive(!hasPrize && ticketsLeft >= 1);
    ShowGoals(prize, rewards);
    finalScore = score;
    scoreLabel->Object().SetActive(false);
    goalBarFill->Object().SetActive(false);
    transitionEnter->Play(0.0, [this] { StartScoreAnimation(); });
}

void UIBullseyeInGamePopupView::ShowGoals(int32_t prize, const std::vector<BullseyeRewards>& rewards) {
    for (const auto& goal : std::exchange(goals, {})) goal->Object().Destroy();
    goalScores.clear();
    for (const BullseyeRewards& reward : rewards) goalScores.push_back(reward.Score);
    const float spacing = rewards.size() < 2 ? 0.0f : goalBar->Size().x / static_cast<float>(rewards.size() - 1);
    for (size_t i = 0; i < rewards.size(); ++i) {
        const std::vector<BullseyePrize> prizes = PrizesOf(GetEngine(), rewards[i]);
        const auto picture = prizes.empty() ? nullptr : prizes.front().picture;
        auto& goal = goalModel->Create<UIBullseyeInGamePopupGoal>(goalBar->Object());
        goal.Setup(spacing * static_cast<float>(i), rewards[i], picture, BullseyeGrade(rewards[i].Score, rewards));
        goal.Delay = 0.5f / static_cast<float>(rewards.size());
        goals.push_back(&goal);
        if (std::cmp_not_equal(i, prize)) continue;
        goal.PlayGetPrizeAnimation();
        ShowWon(prizes);
    }
}

void UIBullseyeInGamePopupView::ShowWon(const std::vector<BullseyePrize>& prizes) {
    constexpr float Room = 400.0f, Height = 260.0f;
    constexpr size_t MostInAColumn = 2;
    Platform::SceneObject& others = morePrizes->Object();
    for (const auto& old : others.Children()) old->Destroy();
    ShowPrizes(prizes, {*goalCanClaim, *prizeFrame, *prizeCount}, *otherPrize, others);
    // Arrange and shrink the smaller prizes so that they fit beside the largest one.
    const size_t count = prizes.empty() ? 0 : prizes.size() - 1, columns = count > MostInAColumn ? 2 : 1;
    const size_t rows = (count + columns - 1) / columns;
    const float scale = rows < 2 ? 1.0f : Room / (Height * static_cast<float>(rows));
    morePrizes->SetColumns(static_cast<int>(columns));
    others.transform.localScale = {scale, scale, 1.0f};
}

void UIBullseyeInGamePopupView::StartScoreAnimation() {
    currentScore = 0;
    currentTime = 0.0f;
    isAnimatingScore = true;
    ShowScore();
    scoreLabel->Object().SetActive(true);
    for (size_t i = 0; i < goals.size(); ++i) goals[i]->PlayAnimation(static_cast<int>(i));
}

void UIBullseyeInGamePopupView::ShowScore() {
    const float way = GoalBarProgress(currentScore, goalScores) * goalBar->Size().x;
    scoreLabel->SetText(std::to_string(currentScore));
    goalBarFill->Object().SetActive(way > 0.0f);
    goalBarFill->SetInset(Platform::Axis::Horizontal, 0.0f, way);
    for (size_t i = 0; i < goals.size(); ++i) goals[i]->SetPassed(currentScore >= goalScores[i]);
}

void UIBullseyeInGamePopupView::OnFrame() {
    constexpr float StepSeconds = 0.05f;
    constexpr int32_t Steps = 12;
    if (!isAnimatingScore) return;
    currentTime += GetEngine().time.deltaTime;
    if (currentTime < StepSeconds) return;
    currentTime = 0.0f;
    currentScore = std::min(currentScore + std::max(finalScore / Steps, 1), finalScore);
    isAnimatingScore = currentScore < finalScore;
    ShowScore();
    if (const auto& sound = isAnimatingScore ? onCountIncrement : onCountCompletion) sound();
}

UIBullseyeInGamePopupViewController::UIBullseyeInGamePopupViewController(UIBullseyeInGamePopupView& view,
                                                                         UIViewControllerFactory& screens,
                                                                         BullseyeGames& games,
                                                                         std::function<void()> exit)
    : ViewControllerImplementation(view),
      screens(screens),
      services(screens.services),
      games(games),
      exit(std::move(exit)),
      events(services.clients.CreateEventsClient()),
      wallet(&screens.Create(WalletRequest())) {
    const auto& sounds = ServiceOf<Audio::MetagamePlayer>(services.engine);
    view.onCountIncrement = [&sounds] { sounds.PlayBullseyeScoreCountIncrement(); };
    view.onCountCompletion = [&sounds] { sounds.PlayBullseyeScoreCountCompletion(); };
    view.claimLabel->SetText(screens.Say("bullseye_gameplay_claim"));
    view.tryAgainLabel->SetText(screens.Say("bullseye_gameplay_retry"));
    Subscribe(view.claimButton->onClick, [this] { prize < 0 ? Leave() : Collect(); });
    Subscribe(view.tryAgainButton->onClick, [this] { TryAgain(); });
    view.leaveLabel->SetText(screens.Say("end_match_continue"));
    for (const auto& leave : {view.closeButton, view.leaveButton}) Subscribe(leave->onClick, [this] { Back(); });
    AttachViewController(*wallet);
    wallet->AddStaticOnView(view);
    HideView();
}

// Destroys the wallet, which shows the player's coins and gems. The wallet isn't one of the match's screens, so it
// would otherwise stay visible after the match.
UIBullseyeInGamePopupViewController::~UIBullseyeInGamePopupViewController() {
    if (wallet) wallet->Destroy();
}

void UIBullseyeInGamePopupViewController::HideView() {
    wallet->SetVisible(false);
    TView().Hide();
}

void UIBullseyeInGamePopupViewController::ShowView(int32_t score, int32_t wonPrize, const std::string& matchId) {
    services.rejoin.NoteEnd(matchId);
    games.Leave();
    auto& cache = services.caches.BullseyeCache;
    const auto event = cache.CurrentBullseye().value_or(Metagame::BullseyeInfo());
    services.analytics.FinishBullseyeMatchEvent(event.Id, matchId, event.MatchCount, score, wonPrize,
                                                services.caches.PlayerCache.Trophies());
    cache.UpdateHighscore(score);
    prize = wonPrize;
    wasRefused = wantsIt = false;
    won.reset();
    TView().Show();
    wallet->SetVisible(prize < 0);  // if there is a prize, the wallet only appears when the prize is added
    TView().Open(score, prize, event.Tickets,
                 cache.GameModes().empty() ? std::vector<BullseyeRewards>() : cache.GameModes().front().Rewards);
    if (prize >= 0) ClaimReward();  // claim now, so that the player keeps the prize even if they close the game
}

void UIBullseyeInGamePopupViewController::Collect() {
    wantsIt = true;
    won ? CollectPrize(*won) : ClaimReward();
}

void UIBullseyeInGamePopupViewController::ClaimReward() {
    if (std::exchange(isProcessing, true)) return;
    const auto failed = [this](const std::string& code, const auto&) {
        isProcessing = false;
        wasRefused = true;
        if (code == Server::PitayaCodes::AlreadyClaimed) {  // an earlier claim succeeded, but its response was lost
            prize = -1;
            return wantsIt ? Leave() : void();
        }
        services.wireframe.ShowMessage(screens.Say("popup_title_error"));
        Marrowvale::ReportError("claim bullseye reward failed for " + code);
    };
    const auto receive = [this](const Metagame::MetagamePrize& given) {
        isProcessing = false;
        won = given;
        // Replace the jokers with the cards that the player has won.
        BullseyeRewards reward{.SoftCurrency = given.SoftCurrency, .HardCurrency = given.HardCurrency};
        for (const auto& [id, count] : given.Items) reward.FixedItems[id] = count;
        TView().ShowWon(PrizesOf(GetEngine(), reward));
        if (wantsIt) CollectPrize(given);
    };
    events->BullseyeClaimReward(0, prize, WhileAlive(this, receive), WhileAlive(this, failed));
}

void UIBullseyeInGamePopupViewController::CollectPrize(const Metagame::MetagamePrize& won) {
    prize = -1;  // from now on, a tap closes the panel without waiting for the coins' animation
    wallet->SetVisible(true);
    const Platform::Vector3 place = TView().Object().transform.Position();
    const auto leave = WhileAlive(this, [this] { Leave(); });
    if (won.HardCurrency > 0) {
        wallet->RunGemsAnimation(won.HardCurrency, {place.x, place.y}, leave);
    } else if (won.SoftCurrency > 0) {
        wallet->RunCoinsAnimation(won.SoftCurrency, {place.x, place.y}, leave);
    } else {
        Leave();
    }
}

void UIBullseyeInGamePopupViewController::TryAgain() {
    if (reset) reset();
    const auto event = services.caches.BullseyeCache.CurrentBullseye().value_or(Metagame::BullseyeInfo());
    services.analytics.ClickedBullseyeButtonEvent(event.Id, event.MatchCount);
    HideView();
    const auto joined = [this, event](const std::string& matchId, Gameplay::IGameplayClient& client) {
        services.analytics.StartBullseyeMatchEvent(event.Id, matchId, event.MatchCount,
                                                   services.caches.PlayerCache.Trophies());
        client.SendReadyForMatch();
    };
    const auto failed = [this](const std::string& message) {
        services.wireframe.ShowMessage(screens.Say("bullseye_match_error"));
        Logger::LogError("BullseyePlay {Message}", message);
        Leave();
    };
    games.Play(WhileAlive(this, joined), WhileAlive(this, failed));
}

void UIBullseyeInGamePopupViewController::Leave() {
    if (std::exchange(hasLeft, true)) return;
    HideView();
    games.Leave();
    exit();
}

}  // namespace Marrowvale
