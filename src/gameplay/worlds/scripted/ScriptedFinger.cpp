#include "gameplay/worlds/scripted/ScriptedFinger.h"

namespace Gameplay {

using Platform::Touch;
using Platform::TouchPhase;
using Platform::Vector2;

void ScriptedFinger::Swipe(Vector2 from, Vector2 to, float seconds) {
    start = from;
    end = to;
    duration = seconds;
    isBusy = true;
}

void ScriptedFinger::Advance(float deltaTime) {
    const bool isDown = !touches.empty() && touches[0].phase != TouchPhase::Ended;
    if (!isDown) {
        touches.clear();
        elapsed = 0.0f;
        if (isBusy) touches.push_back({0, TouchPhase::Began, start, {}, 0.0f});
        return;
    }
    Touch& touch = touches[0];
    elapsed += deltaTime;
    const Vector2 position = elapsed < duration ? LerpUnclamped(start, end, elapsed / duration) : end;
    touch.deltaPosition = position - touch.position;
    touch.deltaTime = deltaTime;
    touch.phase = position == touch.position ? TouchPhase::Stationary : TouchPhase::Moved;
    touch.position = position;
    if (elapsed >= duration) {
        touch.phase = TouchPhase::Ended;
        isBusy = false;
    }
}

}  // namespace Gameplay
