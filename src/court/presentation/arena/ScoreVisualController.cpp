#include "court/presentation/arena/ScoreVisualController.h"

#include "platform/loop/Engine.h"
#include "platform/math/Mathf.h"

namespace Gameplay {

using namespace Platform;

void ScoreVisualController::Show(const Panels& panels, int32_t number) {
    digits.clear();
    for (; number != 0; number /= 10) digits.push_back(number % 10);
    for (const auto& panel : panels) panel->SetNumbers(digits);
}

void ScoreVisualController::Clear(const Panels& panels) {
    for (const auto& panel : panels) panel->ClearNumbers();
}

void ScoreVisualController::SetBallSpeed(float number, float delay, float duration) {
    if (ballSpeeds.empty()) return;
    Tweens& tweens = GetEngine().tweens;
    tweens.Wait(delay, [this, number] { Show(ballSpeeds, Mathf::TruncateToInt(number)); }).SetObject(*this);
    if (duration > 0.0f) tweens.Wait(duration, [this] { ResetBallSpeed(); }).SetObject(*this);
}

void ScoreVisualController::ResetDisplays() {
    for (const Panels* panels : {&homeScores, &opponentScores, &ballSpeeds, &bullseyeScores}) Clear(*panels);
}

void ScoreVisualController::SetNumbersShown(bool shown) {
    for (const Panels* panels : {&homeScores, &opponentScores, &ballSpeeds, &bullseyeScores}) {
        for (const auto& panel : *panels) panel->Object().SetActive(shown);
    }
}

void ScoreVisualController::SetShown(bool shown) {
    for (const auto& object : scoreObjects) object->SetActive(shown);
}

ScoreVisualController* ScoreboardOf(const SceneObject& arena) {
    if (auto* known = arena.GetInChildren<ScoreVisualController>(true)) return known;
    SceneObject* board = arena.Find("Scoreboard");
    if (!board) return nullptr;

    auto& controller = board->Add<ScoreVisualController>();
    controller.scoreObjects.push_back(board);
    const auto add = [board](const char* name, ScoreVisualController::Panels& panels) {
        SceneObject* panel = board->Find(name);
        if (!panel) return;
        std::vector<Ref<Renderer>> numbers;
        for (const auto& digit : panel->Children()) numbers.push_back(digit->Get<Renderer>());
        panels.push_back(&panel->Add<NumberDisplayController>(std::move(numbers)));
    };
    add("HomeScore", controller.homeScores);
    add("OpponentScore", controller.opponentScores);
    add("BallSpeed", controller.ballSpeeds);
    add("BallSpeed", controller.bullseyeScores);  // shared, because target games show their score in place of the speed
    return &controller;
}

}  // namespace Gameplay
