#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/aim/IScreenProjection.h"
#include "gameplay/worlds/scripted/ScriptedFinger.h"
#include "platform/random/SeededRandom.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

class SwipeTimeGameplayParametersAsset;

// Where a scripted player aims when returning the ball.
enum class Aim { FarCorners, OneCorner, AwayFromOpponent, Middle, BehindNet };

// A scripted player's accuracy and tactics.
struct SwipingSkill {
    float aimSpread = 0.6f;      // standard deviation of the landing points, in metres
    float wildSwipes = 0.04f;    // fraction of strokes with a much larger spread
    float timingSpread = 0.07f;  // standard deviation of the strokes' timing, in seconds
    float fastestSwipe = 0.12f;  // the quickest swipe's duration, in seconds
    float slowestSwipe = 0.35f;

    Aim aim = Aim::FarCorners;
    bool servesShort = false;   // serves softly, to just behind the net
    bool servesHard = false;    // serves with a very quick swipe
    bool followsToNet = false;  // runs to the net after each stroke
    bool hitsEasyBallsHard = false;
};

// Plays a client's match like a person of average skill, who looks at the court, and swipes and taps on the screen.
class ScriptedSwiper final : public Platform::Behaviour {
public:
    explicit ScriptedSwiper(int32_t seed, const SwipingSkill& skill = {}) : skill(skill), random(seed) {}

    // This player's finger on a simulated touch screen.
    ScriptedFinger finger;

    // Starts to play in a client's match world. The world must outlive this object, unless Leave is called first.
    void Join(Contexts& world, const IScreenProjection& camera, const SwipeTimeGameplayParametersAsset& parameters);
    void Leave() { contexts = nullptr; }

    // Plays one frame. If this object belongs to a scene, the engine calls this function automatically before it reads
    // gestures.
    void Play(float deltaTime);
    void OnFrame() override;
    int Order() const override { return -1; }

private:
    void Serve(const GameEntity& me);
    void Return(const GameEntity& me);
    void Walk(const GameEntity& me, float deltaTime);
    bool MayServe(const GameEntity& me) const;

    // Returns where the next stroke should land.
    Platform::Vector3 ChooseTarget(const GameEntity& me, bool serving);
    // Returns the side of the court to aim at, as the sign of its x coordinate: -1 or 1.
    float ChooseSide(const GameEntity& me);
    bool IsEasyBall() const;
    void SwipeAt(Platform::Vector3 target, Platform::Vector3 strokePoint, const GameEntity& me, bool serving,
                 float seconds);

    float Between(float low, float high) { return low + (high - low) * static_cast<float>(random.NextDouble()); }
    float Normal(float deviation);

    const SwipingSkill skill;
    Platform::SeededRandom random;
    Contexts* contexts = nullptr;
    const IScreenProjection* camera = nullptr;
    const SwipeTimeGameplayParametersAsset* parameters = nullptr;

    float secondsUntilServe = 0.0f;
    // How and when to return the incoming ball.
    struct Plan {
        float swipe;  // duration of the swipe in seconds
        float lead;   // seconds from the end of the swipe until the racket hits the ball
        bool isDone;
    };
    std::optional<Plan> plan;
};

}  // namespace Gameplay
