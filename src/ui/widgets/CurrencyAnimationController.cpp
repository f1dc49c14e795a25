/*
 * Splits an amount among a few sprites and flies them from an origin to a destination. Setup()
 * must come before the run, and so must SetDelay(), because Run() builds the whole sequence at
 * once from the stored values. Each sprite gets its own flight from Fly(), which ends in Finish().
 * There, the sprites share an accumulator that turns fractional steps into whole units for the
 * arrival callback.
 */
#include "ui/widgets/CurrencyAnimationController.h"

#include <algorithm>
#include <numbers>

#include "platform/loop/Engine.h"
#include "stage/ui/templates/ViewTemplate.h"

using namespace Platform;

namespace Metagame {

namespace {

constexpr int MostSprites = 10;
constexpr float BurstSeconds = 0.5f, FlightSeconds = 1.0f;

Vector3 On(Vector2 point) { return {point.x, point.y, 0.0f}; }

}  // namespace

void CurrencyAnimationController::Setup(int newAmount, Vector2 newOrigin, Vector2 newDestination,
                                        Arrival newOnArrival) {
    amount = newAmount;
    origin = newOrigin;
    destination = newDestination;
    onArrival = std::move(newOnArrival);
}

void CurrencyAnimationController::Run(const ViewTemplate& sprite) {
    // An amount of 3 gives 3 sprites worth 1 each, and 25 gives 10 sprites worth 2.5 each. Zero or
    // less creates no sprites, and no callback is called.
    underway = std::clamp(amount, 0, MostSprites);
    if (underway == 0) return;
    const auto count = static_cast<float>(underway);
    stepSize = static_cast<float>(amount) / count;
    sequence = GetEngine().tweens.Sequence();
    for (int i = 0; i < underway; ++i) {
        SceneObject& object = sprite.Create(Object());
        // Hidden until its start time, or all waiting sprites would be visible at the origin.
        object.SetActive(false);
        object.transform.SetPosition(On(origin));
        // Start the sprites one after another, all within a second.
        const float start = delay + static_cast<float>(i) / count;
        sequence.InsertCallback(start, [&object] { object.SetActive(true); });
        sequence.Insert(start, Fly(object));
    }
    sequence.SetObject(*this);
}

TweenSequence CurrencyAnimationController::Fly(SceneObject& sprite) {
    Tweens& tweens = GetEngine().tweens;
    const auto draw = [this](float min, float max) {
        return std::uniform_real_distribution<float>(min, max)(GetEngine().random);
    };
    const float angle = draw(0.0f, 2.0f * std::numbers::pi_v<float>), distance = draw(30.0f, 100.0f);
    const auto move = [&](Vector2 to, float seconds, Ease ease) {
        return tweens
            .To([&sprite] { return sprite.transform.Position(); }, On(to), seconds,
                [&sprite](Vector3 position) { sprite.transform.SetPosition(position); })
            .SetEase(ease);
    };
    // Spans both moves, so the sprite reaches full size just as it arrives.
    const auto grow =
        tweens.To([&sprite] { return sprite.transform.localScale; }, Vector3::One, BurstSeconds + FlightSeconds,
                  [&sprite](Vector3 scale) { sprite.transform.localScale = scale; });
    TweenSequence flight = tweens.Sequence();
    flight.Append(move(origin + Vector2{std::cos(angle), std::sin(angle)} * distance, BurstSeconds, Ease::OutQuad))
        .Append(move(destination, FlightSeconds, Ease::InOutQuad))
        .Insert(0.0f, grow)
        .InsertCallback(BurstSeconds + FlightSeconds, [this, &sprite] { Finish(sprite); });
    return flight;
}

void CurrencyAnimationController::Finish(SceneObject& sprite) {
    const float before = accumulator;
    accumulator += stepSize;
    // Counts the whole units that this step crosses. With steps of 2.5, the accumulator goes 2.5,
    // 5, 7.5, 10, and the units are 2, 3, 2, 3.
    const int units = Mathf::TruncateToInt(accumulator - static_cast<float>(Mathf::TruncateToInt(before)));
    const Vector3 place = sprite.transform.Position();
    sprite.Destroy();
    --underway;
    if (units > 0 && onArrival) onArrival(units, {place.x, place.y});
    if (underway == 0 && onComplete) onComplete();
}

}  // namespace Metagame
