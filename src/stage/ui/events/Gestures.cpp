#include "stage/ui/events/Gestures.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/ui/Ui.h"

namespace Platform {

void Gesture::Tell(State newState) {
    state = newState;
    delta = position - told;
    told = position;
    onChanged(*this);
}

void PanGesture::Follow(bool lifted, float inches, float) {
    const bool underWay = GetState() == State::Began || GetState() == State::Moving;
    if (lifted) {
        if (underWay) Tell(State::Ended);
    } else if (underWay) {
        Tell(State::Moving);
    } else if (inches >= threshold) {
        Tell(State::Began);
    }
}

void SwipeGesture::Follow(bool, float inches, float seconds) {
    if (GetState() != State::Ended && inches >= distance && inches >= speed * seconds) Tell(State::Ended);
}

GestureHost& GestureHost::Of(Engine& engine) {
    const auto known = engine.singletons.find(typeid(GestureHost));
    if (known != engine.singletons.end() && known->second) return static_cast<GestureHost&>(*known->second);
    auto& host = Ui::Of(engine).Object().Add<GestureHost>();
    engine.singletons[typeid(GestureHost)] = &host;
    return host;
}

void GestureHost::Add(Gesture& gesture) {
    if (!Contains(gesture)) gestures.push_back(&gesture);
}

bool GestureHost::Contains(const Gesture& gesture) const {
    return std::ranges::any_of(gestures, [&](const Ref<Gesture>& known) { return known == &gesture; });
}

void GestureHost::Begin(const Touch& touch) {
    finger = touch.fingerId;
    began = GetEngine().time.unscaledTime;
    following.clear();
    std::vector<UiHit> hits;
    Ui::Of(GetEngine()).RayCast(touch.position, hits);
    if (isCaptured && isCaptured(hits.empty() ? nullptr : hits.front().object)) return;
    following = gestures;
    for (const Ref<Gesture>& gesture : following) {
        if (!gesture) continue;
        gesture->state = Gesture::State::Waiting;
        gesture->start = gesture->position = gesture->told = touch.position;
    }
}

void GestureHost::OnFrame() {
    // If a frame takes longer than 0.1 seconds, count only 0.1 seconds. Otherwise, a quick swipe during a slow frame
    // would seem too slow.
    constexpr double LongestFrame = 0.1;
    began += std::max(GetEngine().time.unscaledDeltaTime - LongestFrame, 0.0);
    const Stage& stage = *Stage::Of(GetEngine());
    const auto& touches = stage.input.Touches();
    if (following.empty() && !touches.empty() && touches.front().phase == TouchPhase::Began) Begin(touches.front());
    const auto touch = std::ranges::find(touches, finger, &Touch::fingerId);
    const bool lifted =
        touch == touches.end() || touch->phase == TouchPhase::Ended || touch->phase == TouchPhase::Canceled;
    const auto seconds = static_cast<float>(GetEngine().time.unscaledTime - began);
    // Iterate over a copy, because listeners might remove gestures.
    for (const Ref<Gesture>& gesture : std::vector(following)) {
        if (!gesture || !Contains(*gesture)) continue;
        const bool moved = touch != touches.end() && touch->position != gesture->position;
        if (touch != touches.end()) gesture->position = touch->position;
        if (moved || lifted) gesture->Follow(lifted, gesture->Way().Magnitude() / stage.screen.Dpi(), seconds);
    }
    if (lifted) following.clear();
}

}  // namespace Platform
