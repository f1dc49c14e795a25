#pragma once

#include <functional>

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "ui/views/CanvasView.h"

namespace Metagame {

// Animates coins or gems that burst out of a point and fly to a counter. An instance plays only one animation, so
// create a new one each time and destroy it afterwards.
class CurrencyAnimationController final : public Marrowvale::UI::CanvasView {
public:
    // Called when a coin or gem reaches the counter. `units` is the number to add to the counter, and `place` is the
    // position of the coin or gem.
    using Arrival = std::function<void(int units, Platform::Vector2 place)>;

    const Platform::ViewTemplate* coin = nullptr;
    const Platform::ViewTemplate* gem = nullptr;

    // The origin and the destination are in world space, which all canvases share.
    void Setup(int newAmount, Platform::Vector2 newOrigin, Platform::Vector2 newDestination, Arrival newOnArrival);
    // Sets the callback for when all coins or gems have arrived. Because of rounding, the total that was passed to
    // Arrival can be one less than the amount.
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
