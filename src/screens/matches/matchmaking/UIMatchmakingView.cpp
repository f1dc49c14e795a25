#include "screens/matches/matchmaking/UIMatchmakingView.h"

#include <cmath>

#include "core/tasks/Singleton.h"
#include "core/util/NumberText.h"
#include "platform/loop/Engine.h"
#include "platform/scene/WhileAlive.h"
#include "scene/art/OutfitDownloads.h"
#include "scene/art/PeopleArt.h"

namespace Marrowvale {

using Metagame::ItemAssetsManager;
using namespace Platform;

namespace {

// Replaces the first space with a line break, so that the first and last name are on separate lines.
std::string InTwoLines(std::string name) {
    if (const size_t blank = name.find(' '); blank != name.npos) name[blank] = '\n';
    return name;
}

void Fill(const MatchmakingCard& card, Engine& engine, Text& name, Text& level, Text& trophies, Picture& region,
          Picture& figure) {
    name.SetText(RichText::Escape(InTwoLines(card.name)));
    level.SetText(card.level);
    trophies.SetText(Utils::FormatNumber(static_cast<double>(card.trophies), {.isGrouped = true}));
    region.SetSprite(ServiceOf<PeopleArt>(engine).Flag(card.region));
    const auto show = [&engine, &figure, look = card.look] {
        figure.SetSprite(
            ItemAssetsManager::Of(engine).GetCharacterSprite(look, ItemAssetsManager::CharacterPose::Figure));
    };
    show();
    // The picture of the character's outfit might still have to be downloaded. Show the character again once the
    // picture has arrived.
    auto& outfits = ServiceOf<OutfitDownloads>(engine);
    if (card.look.SkinAsset) outfits.Load(outfits.PicturesBundle(), WhileAlive(&figure, show));
}

void SlideIn(SceneObject& object, Vector3 from) {
    const Vector3 place = object.transform.localPosition;
    object.GetEngine()
        .tweens
        .FromTo(place + from, place, 0.45f, [&object](Vector3 position) { object.transform.localPosition = position; })
        .SetObject(object)
        .SetEase(Ease::OutBack);
}

}  // namespace

void UIMatchmakingView::SetupPlayer(const MatchmakingCard& player) {
    Fill(player, GetEngine(), *playerName, *level[1], *playerTrophies, *playerRegion, *playerFigure);
}

void UIMatchmakingView::ShowTournamentMatch(int32_t number, int32_t last, const std::string& cap) {
    matchNumber->SetText(std::to_string(number) + "/" + std::to_string(last));
    levelCap->SetText(cap);
    levelCap->Object().Parent()->SetActive(true);
    for (const auto& one : trophies) one->SetActive(false);
}

void UIMatchmakingView::HideStrings() {
    for (const auto& part : {consumableText, consumableContent}) part->SetActive(false);
    consumableButton->SetInteractable(false);
    consumableEquipView->Close();
}

void UIMatchmakingView::HideCancel(float seconds) {
    cancelButton->Object().SetActive(false);
    const auto wait = [](UIMatchmakingView& self, float delay) -> Task<> {
        co_await self.GetEngine().Seconds(delay);
        self.cancelButton->Object().SetActive(!self.isFound);
    };
    showCancel = StartRoutine(wait(*this, seconds));
}

void UIMatchmakingView::HideCancelForever() {
    isFound = true;
    StopRoutine(showCancel);
    cancelButton->Object().SetActive(false);
}

void UIMatchmakingView::MatchFoundOnFindMatch(const MatchmakingCard& opponent,
                                              const Metagame::AttributeList& opponentAttributes,
                                              const Metagame::AttributeList& playerAttributes,
                                              std::function<void()> completion) {
    HideCancelForever();
    Fill(opponent, GetEngine(), *opponentName, *level[0], *opponentTrophies, *opponentRegion, *opponentFigure);
    statsView->SetupAttributes(playerAttributes, opponentAttributes);
    opponentSearch->SetActive(false);
    opponentFound->SetActive(true);
    versus->SetActive(true);
    SlideIn(*opponentFound, {900.0f, 0.0f, 0.0f});
    SlideIn(*versus, {-1200.0f, 0.0f, 0.0f});
    constexpr float Seconds = 1.2f;  // time for the player to look at the opponent
    GetEngine().tweens.Wait(Seconds, std::move(completion)).SetObject(*this);
}

void UIMatchmakingView::MatchFoundAndStarting(int32_t startDelay, bool hasPicker, std::function<void()> newStart) {
    if (startDelay == 0 && !hasPicker) {
        ShowStart();
        return newStart();
    }
    startingTotal = startingLeft = static_cast<float>(hasPicker ? startDelay : startDelay + 1);
    start = std::move(newStart);
    ShowCountdown();
}

void UIMatchmakingView::OnFrame() {
    const float delta = GetEngine().time.deltaTime;
    waitTime += delta;
    if (!isFound) {
        ShowSearching();
        estimatedSeconds -= delta;
        ShowEstimatedTime();
    }
    if (!start) return;
    // Use the unscaled time, because deltaTime is capped in slow frames, but the match server's countdown continues.
    startingLeft -= GetEngine().time.unscaledDeltaTime;
    ShowCountdown();
    if (startingLeft > 0.0f) return;
    ShowStart();
    consumableEquipView->Close();
    std::exchange(start, {})();
}

void UIMatchmakingView::ShowSearching() {
    const int dots = Mathf::RoundToInt((waitTime + 0.5f) * 2.0f) % 3 + 1;
    textSearching->SetText(say("matchmaking_finding_opponent_text", {}) + std::string(static_cast<size_t>(dots), '.'));
    searchingBall->transform.localRotation = Quaternion::AngleAxis(-160.0f * waitTime, Vector3::Forward);
}

void UIMatchmakingView::ShowEstimatedTime() {
    constexpr int32_t Minute = 60;
    auto seconds = static_cast<int32_t>(std::ceil(estimatedSeconds));
    // If the estimate is longer than a minute, round it to whole minutes, because it isn't accurate to the second.
    if (seconds > Minute) seconds = (seconds + Minute / 2) / Minute * Minute;
    estimatedTimeValue->SetText(
        seconds > 0 ? say("matchmaking_estimated_time_label", {sayTime(std::chrono::seconds(seconds))}) : "");
}

void UIMatchmakingView::ShowCountdown() {
    consumableClock->SetValue(startingTotal > 0.0f ? startingLeft / startingTotal : 0.0f);
    const int32_t seconds = std::max(static_cast<int32_t>(std::ceil(startingLeft)), 0);
    if (seconds == shownSeconds) return;
    shownSeconds = seconds;
    const std::string text = say("consumables_timeout", {std::to_string(seconds)});
    timeLeft->SetText(text);
    consumableEquipView->TimerUpdate(text);
}

// Shows that the match is starting, because loading the match takes some time.
void UIMatchmakingView::ShowStart() {
    const std::string text = say("consumables_timeout_end", {});
    timeLeft->SetText(text);
    go->SetText(text);
    statsView->Object().SetActive(false);
    SceneObject& word = go->Object();
    word.Parent()->SetActive(true);
    GetEngine()
        .tweens.FromTo(1.8f, 1.0f, 0.18f, [&word](float scale) { word.transform.localScale = Vector3::One * scale; })
        .SetObject(word)
        .SetEase(Ease::OutCubic);
}

}  // namespace Marrowvale
