#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "ui/views/CanvasView.h"

namespace Metagame {

// Lets coins or gems burst out of a point and fly into a counter. It is used for one run; whoever started it destroys
// it.
class CurrencyAnimationController final : public Marrowvale::UI::CanvasView {
public:
    // Hears of every arrival: how much came, and where.
    using Arrival = std::function<void(int units, Platform::Vector2 place)>;

    const Platform::ViewTemplate* coin = nullptr;
    const Platform::ViewTemplate* gem = nullptr;

    // Both points are places in the world, which all canvases share.
    void Setup(int newAmount, Platform::Vector2 newOrigin, Platform::Vector2 newDestination, Arrival newOnArrival);
    // Once all have arrived. What the arrivals add up to may be one less than the amount.
    void SetCompletionCallback(std::function<void()> callback) { onComplete = std::move(callback); }
    void SetDelay(float seconds) { delay = seconds; }

    void RunCoins() { Run(*coin); }
    void RunGems() { Run(*gem); }
    float GetAnimationTimeLeft() const { return sequence.Duration() - sequence.Elapsed(); }
    void Cleanup() { sequence.Kill(); }
    void OnDestroyed() override { Cleanup(); }

    FIELDS_AFTER(CanvasView, coin, gem)

private:
    void Run(const Platform::ViewTemplate& sprite);
    Platform::TweenSequence Fly(Platform::SceneObject& sprite);
    void Finish(Platform::SceneObject& sprite);

    int amount = 0;
    int underway = 0;
    float stepSize = 0.0f, accumulator = 0.0f, delay = 0.0f;
    Platform::Vector2 origin, destination;
    Arrival onArrival;
    std::function<void()> onComplete;
    Platform::TweenSequence sequence;
};

}  // namespace Metagame
