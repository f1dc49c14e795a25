/*
 * Two drawers keep copies of the last data that the simulation passed to them. The callbacks
 * registered in OnCreated() read these copies whenever debug lines are drawn, so the simulation's
 * own data needn't outlive the call. Activating the scene object shows a drawing, and deactivating
 * it hides the drawing.
 */
#include "court/match/debugging/SimulationDrawers.h"

#include "court/match/debugging/DebugLines.h"
#include "platform/loop/Engine.h"
#include "platform/scene/SceneObject.h"

namespace Gameplay {

using Platform::Color;
using Platform::Vector3;

void ReceiveHeatmapLines::OnCreated() {
    Object().Add<DebugLines>([this](DebugLines& lines) { Draw(lines); });
    Object().SetActive(false);
}

void ReceiveHeatmapLines::Draw(Vector3 position, const ReceiveCandidates::Samples& ballPositions,
                               const std::vector<ScoreData>& scores) {
    constexpr float SecondsShown = 5.0f;
    receivePosition = position;
    ballData = ballPositions;
    scoreData = scores;
    Object().SetActive(true);
    // Stops the timer of the previous drawing, which would otherwise clear this one too early. For
    // example, a drawing that arrives 3 seconds after another would disappear after 2 seconds
    // instead of 5.
    GetEngine().tweens.Kill(*this);
    GetEngine().tweens.Wait(SecondsShown, [this] { Clear(); }).SetObject(*this);
}

void ReceiveHeatmapLines::Clear() {
    receivePosition = {};
    ballData = {};
    scoreData.clear();
    Object().SetActive(false);
}

void ReceiveHeatmapLines::Draw(DebugLines& lines) const {
    for (const BallPositionData& ball : ballData) {
        if (ball.IsValid) lines.WireSphere(ball.BallPosition, 0.05f, {0.5f, 0.5f, 0.5f});
    }
    for (const ScoreData& candidate : scoreData) {
        const Vector3 foot = candidate.CharacterReceivePosition;
        const Color color = candidate.TimeSurplus >= 0.0f ? Color(0, 1, 0) : Color(1, 0, 0);
        lines.Line(foot, foot + Vector3::Up * (candidate.Score / 100.0f), color);
    }
    lines.WireSphere(receivePosition, 0.06f, {1, 0, 1});
}

void AutomaticWalkLines::OnCreated() {
    Object().Add<DebugLines>([this](DebugLines& lines) {
        constexpr float AboveGround = 0.02f, Radius = 0.2f;
        const Vector3 raise = Vector3::Up * AboveGround;
        lines.Line(strokePosition + raise, walkPosition + raise, {0, 1, 0});
        lines.WireSphere(offsetPosition, Radius, {1, 0, 0});
        lines.WireSphere(targetPosition, Radius, {1, 0, 1});
        lines.WireSphere(walkPosition, Radius, {0, 0, 1});
    });
    Object().SetActive(false);
}

void AutomaticWalkLines::Draw(Vector3 stroke, Vector3 target, Vector3 walk, Vector3 offset) {
    strokePosition = stroke;
    targetPosition = target;
    walkPosition = walk;
    offsetPosition = offset;
    Object().SetActive(true);
}

// No timer hides this drawing, so it stays until this call or until another Draw() replaces its
// points.
void AutomaticWalkLines::Clear() {
    strokePosition = targetPosition = walkPosition = offsetPosition = {};
    Object().SetActive(false);
}

}  // namespace Gameplay
