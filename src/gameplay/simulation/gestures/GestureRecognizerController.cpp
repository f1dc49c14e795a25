#include "gameplay/simulation/gestures/GestureRecognizerController.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/math/Mathf.h"

namespace Gameplay {

using Platform::Touch;

namespace {

// Both times are in seconds. A finger that has moved far enough for a swipe and then rests starts the swipe only when
// the touch has lasted for TapDuration. A double tap is recognized if its second tap begins less than DoubleTapInterval
// after the end of the first one.
constexpr double TapDuration = 0.2;
constexpr double DoubleTapInterval = 0.1;

// A finger must move more than SmallSwipe pixels for a horizontal swipe if the screen is ReferenceScreenHeight pixels
// high. On other screens, this distance is proportional to their height.
constexpr float ReferenceScreenHeight = 1334.0f;
constexpr float SmallSwipe = 110.0f;

}  // namespace

GestureRecognizerController::GestureRecognizerController(const ITouchScreen& screen, const Platform::Time& time)
    : screen(screen), time(time), smallSwipeThreshold(screen.Size().y / ReferenceScreenHeight * SmallSwipe) {}

void GestureRecognizerController::OnFrame() {
    ProcessTouch();
    if (state == ProcessingState::SingleTap) {
        state = ProcessingState::WaitingForSecondTap;
        Tapped(startPosition);
    }
}

// Treats all fingers as one touch. The first finger decides when this touch begins and ends. The other fingers only
// change its position.
void GestureRecognizerController::ProcessTouch() {
    if (screen.Touches().empty()) return;
    Touch merged;
    if (fingerId) merged.fingerId = *fingerId;
    for (const Touch& touch : screen.Touches()) {
        if (!fingerId || touch.fingerId == merged.fingerId) {
            merged = touch;
        } else {
            merged.deltaTime += touch.deltaTime;
            merged.position = touch.position;
        }
    }
    ProcessTouch(merged);
}

void GestureRecognizerController::ProcessTouch(const Touch& touch) {
    if (touch.phase == TouchPhase::Began && !fingerId) {
        fingerId = touch.fingerId;
        ProcessTouchBegan(touch.position);
    } else if (!fingerId && coveredFinger == touch.fingerId) {
        ProcessTouchCovered(touch);
    }
    if (fingerId != touch.fingerId) return;
    switch (touch.phase) {
        case TouchPhase::Began: break;
        case TouchPhase::Moved: ProcessTouchMoved(touch.position, touch.deltaTime); break;
        case TouchPhase::Stationary: ProcessTouchStationary(touch.position, touch.deltaTime); break;
        case TouchPhase::Ended: ProcessTouchEnded(touch.position, touch.deltaTime); break;
        case TouchPhase::Canceled: ProcessTouchCanceled(touch.position, touch.deltaTime); break;
    }
}

void GestureRecognizerController::ProcessTouchBegan(Vector2 position) {
    coveredFinger.reset();
    if (screen.IsInterface(position)) {
        coveredFinger = std::exchange(fingerId, std::nullopt);
        startPosition = lastPosition = position;
        return;
    }
    const bool isSecondTap =
        state == ProcessingState::WaitingForSecondTap && time.time < lastTapTime + DoubleTapInterval;
    state = isSecondTap ? ProcessingState::SecondTap : ProcessingState::Unknown;
    gestureStartTime = time.time;
    startPosition = lastPosition = position;
}

// Handles a touch that began on the user interface. It's ignored, unless the touched element, for example a panel, has
// disappeared since then and the finger moves far enough for a swipe.
void GestureRecognizerController::ProcessTouchCovered(const Touch& touch) {
    const bool goesOn = touch.phase != TouchPhase::Canceled && IsSwipe(touch.position);
    if (goesOn && !screen.IsInterface(startPosition)) {
        fingerId = coveredFinger;
        state = ProcessingState::Unknown;
    } else {
        lastPosition = touch.position;
    }
}

void GestureRecognizerController::ProcessTouchMoved(Vector2 position, float deltaTime) {
    if (CanStartSwipe(position)) deltaTime = StartSwipeWithin(deltaTime, position);
    lastPosition = position;
    if (state == ProcessingState::Swipe) Enqueue(TouchPhase::Moved, position, deltaTime);
}

void GestureRecognizerController::ProcessTouchStationary(Vector2 position, float deltaTime) {
    if (state == ProcessingState::Swipe) Enqueue(TouchPhase::Stationary, position, deltaTime);
    if (CanStartSwipe(position) && time.time >= gestureStartTime + TapDuration) StartSwipe();
}

void GestureRecognizerController::ProcessTouchEnded(Vector2 position, float deltaTime) {
    if (CanStartSwipe(position)) deltaTime = StartSwipeWithin(deltaTime, position);
    fingerId.reset();
    if (state == ProcessingState::Swipe) {
        Enqueue(TouchPhase::Ended, position, deltaTime);
        state = ProcessingState::Idle;
    } else if (state == ProcessingState::SecondTap) {
        state = ProcessingState::Idle;
        DoubleTapped(startPosition);
    } else if (state == ProcessingState::Unknown) {
        state = ProcessingState::SingleTap;
        lastTapTime = time.time;
    }
}

// Called when the operating system cancels the touch. Ends the current swipe as if the finger had left the screen,
// because the match waits for the end of the swipe.
void GestureRecognizerController::ProcessTouchCanceled(Vector2 position, float deltaTime) {
    fingerId.reset();
    if (state == ProcessingState::Swipe) Enqueue(TouchPhase::Ended, position, deltaTime);
    state = ProcessingState::Idle;
}

bool GestureRecognizerController::CanStartSwipe(Vector2 position) const {
    return (state == ProcessingState::Unknown || state == ProcessingState::SecondTap) && IsSwipe(position);
}

bool GestureRecognizerController::IsSwipe(Vector2 position) const {
    const Vector2 way = position - startPosition;
    return way.Magnitude() > ShortestSwipe(way);
}

void GestureRecognizerController::StartSwipe() {
    if (state == ProcessingState::SecondTap) Tapped(startPosition);
    Enqueue(TouchPhase::Began, startPosition, 0.0f);
    state = ProcessingState::Swipe;
}

// Starts a swipe in the middle of a frame, and returns its duration so far. A swipe must get the same duration at every
// frame rate, so this isn't simply the length of the frame:
// - Only the part of the frame counts in which the finger had already moved far enough.
// - Half a frame is subtracted, because the end of a swipe is noticed half a frame late on average.
// - A sixtieth of a second is added, because the sum of all frames is this much too long at the usual 60 frames per
//   second, and all other frame rates must give the same result.
float GestureRecognizerController::StartSwipeWithin(float frame, Vector2 position) {
    constexpr float UsualFrame = 1.0f / 60.0f;
    StartSwipe();
    const Vector2 way = position - startPosition;
    const float before = (lastPosition - startPosition).Magnitude(), now = way.Magnitude();
    const float share = Platform::Mathf::Clamp01((now - ShortestSwipe(way)) / (now - before));
    const float framesGone = before > 0.0f ? 1.0f : 1.5f;  // 1.5 if the finger came down during the previous frame
    return std::max(0.0f, UsualFrame + (share * framesGone - 0.5f) * frame);
}

// Returns how far the finger must move for a swipe. Vertical swipes can be half as long as horizontal ones.
float GestureRecognizerController::ShortestSwipe(Vector2 way) const {
    const float angle = std::atan2(way.y, way.x);
    return smallSwipeThreshold * (1.0f - 0.5f * std::abs(std::sin(angle)));
}

void GestureRecognizerController::Enqueue(TouchPhase phase, Vector2 position, float deltaTime) {
    InputThrottle.Enqueue({phase, startPosition, position, deltaTime, static_cast<float>(time.time)});
}

}  // namespace Gameplay
