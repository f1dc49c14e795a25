#pragma once

#include "ecs/contexts/Contexts.h"
#include "gameplay/simulation/aim/IScreenProjection.h"
#include "gameplay/worlds/scripted/ScriptedFinger.h"
#include "platform/random/SeededRandom.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

class SwipeTimeGameplayParametersAsset;

// Where somebody returns the ball to.
enum class Aim { FarCorners, OneCorner, AwayFromOpponent, Middle, BehindNet };

// How well somebody swipes, and what he makes of it.
struct SwipingSkill {
    float aimSpread = 0.6f;      // of his targets around the places that he means, in metres
    float wildSwipes = 0.04f;    // the share of them that go anywhere
    float timingSpread = 0.07f;  // of the moments in which he strikes, in seconds
    float fastestSwipe = 0.12f;  // in seconds
    float slowestSwipe = 0.35f;

    Aim aim = Aim::FarCorners;
    bool servesShort = false;   // softly, and just behind the net
    bool servesHard = false;    // by a flick
    bool followsToNet = false;  // after each stroke of his
    bool hitsEasyBallsHard = false;
};

// Plays a client's match like a person of middling skill: looks at the court, and swipes and taps on the
// screen.
class ScriptedSwiper final : public Platform::Behaviour {
public:
    explicit ScriptedSwiper(int32_t seed, const SwipingSkill& skill = {}) : skill(skill), random(seed) {}

    // The screen of the client.
    ScriptedFinger finger;

    // Sits down at a client's world, which must outlive him or be left before.
    void Join(Contexts& world, const IScreenProjection& camera, const SwipeTimeGameplayParametersAsset& parameters);
    void Leave() { contexts = nullptr; }

    // One frame. The engine calls it when he is part of a scene, before the gestures are read.
    void Play(float deltaTime);
    void OnFrame() override;
    int Order() const override { return -1; }

private:
    void Serve(const GameEntity& me);
    void Return(const GameEntity& me);
    void Walk(const GameEntity& me, float deltaTime);
    bool MayServe(const GameEntity& me) const;

    // Where a stroke of his is to land.
    Platform::Vector3 ChooseTarget(const GameEntity& me, bool serving);
    // To which side of the court he returns the ball: -1 or 1.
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

    float patience = 0.0f;  // until he serves
    // How he means to take the ball that comes.
    struct Plan {
        float swipe;  // the length of the swipe
        float lead;   // from its end to the first moment of a stroke
        bool isDone;
    };
    std::optional<Plan> plan;
};

}  // namespace Gameplay
