#pragma once

#include <optional>

#include "gameplay/simulation/gestures/ITouchScreen.h"
#include "gameplay/simulation/gestures/InputThrottle.h"
#include "platform/loop/Event.h"
#include "platform/loop/Time.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Tells taps, double taps and swipes from one another. A touch is a swipe as soon as it has moved far enough;
// its samples wait in the throttle for the steps of the match.
class GestureRecognizerController final : public Platform::Behaviour {
public:
    // Both must outlive it.
    GestureRecognizerController(const ITouchScreen& screen, const Platform::Time& time);

    void OnFrame() override;

    const ITouchScreen& Screen() const { return screen; }

    Gameplay::InputThrottle InputThrottle;

    // With the place where the finger came down. A first tap is told at once, without waiting for a second.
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
    // Tells how much of the frame counts as a swipe.
    float StartSwipeWithin(float frame, Vector2 position);
    float ShortestSwipe(Vector2 way) const;
    void Enqueue(TouchPhase phase, Vector2 position, float deltaTime);

    const ITouchScreen& screen;
    const Platform::Time& time;
    const float smallSwipeThreshold;  // in pixels
    std::optional<int> fingerId;
    std::optional<int> coveredFinger;  // that came down on the interface
    Vector2 startPosition, lastPosition;
    double gestureStartTime = 0.0;
    double lastTapTime = 0.0;
    ProcessingState state = ProcessingState::Idle;
};

}  // namespace Gameplay
