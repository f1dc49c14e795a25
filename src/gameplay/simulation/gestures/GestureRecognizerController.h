#pragma once

#include <optional>

#include "gameplay/simulation/gestures/ITouchScreen.h"
#include "gameplay/simulation/gestures/InputThrottle.h"
#include "platform/loop/Event.h"
#include "platform/loop/Time.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Recognizes taps, double taps and swipes. A touch becomes a swipe as soon as the finger has moved far enough. The
// points of a swipe wait in `InputThrottle` until the next step of the match.
class GestureRecognizerController final : public Platform::Behaviour {
public:
    // `screen` and `time` must outlive this object.
    GestureRecognizerController(const ITouchScreen& screen, const Platform::Time& time);

    void OnFrame() override;

    const ITouchScreen& Screen() const { return screen; }

    Gameplay::InputThrottle InputThrottle;

    // These two events report where the finger first touched the screen. The first tap of a double tap is reported at
    // once, as a normal tap.
    Platform::Event<Vector2> Tapped;
    Platform::Event<Vector2> DoubleTapped;

private:
    enum class ProcessingState { Idle, Unknown, SingleTap, WaitingForSecondTap, SecondTap, Swipe };

    void ProcessTouch();
    void ProcessTouch(const Platform::Touch& touch);
    void ProcessTouchBegan(Vector2 position);
    void ProcessTouchCovered(const Platform::Touch& touch);
    void ProcessTouchMoved(Vector2 position, float deltaTime);
    void ProcessTouchStationary(Vector2 position, float deltaTime);
    void ProcessTouchEnded(Vector2 position, float deltaTime);
    void ProcessTouchCanceled(Vector2 position, float deltaTime);

    bool CanStartSwipe(Vector2 position) const;
    bool IsSwipe(Vector2 position) const;
    void StartSwipe();
    // Starts a swipe in the middle of a frame, and returns how many seconds of this frame count towards the swipe's
    // duration.
    float StartSwipeWithin(float frame, Vector2 position);
    float ShortestSwipe(Vector2 way) const;
    void Enqueue(TouchPhase phase, Vector2 position, float deltaTime);

    const ITouchScreen& screen;
    const Platform::Time& time;
    const float smallSwipeThreshold;  // in pixels
    std::optional<int> fingerId;
    std::optional<int> coveredFinger;  // a finger that first touched the user interface
    Vector2 startPosition, lastPosition;
    double gestureStartTime = 0.0;
    double lastTapTime = 0.0;
    ProcessingState state = ProcessingState::Idle;
};

}  // namespace Gameplay
