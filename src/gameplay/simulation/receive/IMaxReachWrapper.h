#pragma once

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

class GameplayParamsAsset;

// Calculates a player's maximum reach: how far from their body they can strike the ball.
class IMaxReachWrapper {
public:
    virtual ~IMaxReachWrapper() = default;
    // `handicapTime` is the time in seconds from the moment when the player is ready to swing until the ball arrives.
    // It's negative if the ball arrives first.
    virtual float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const = 0;
};

class ConstantMaxReachWrapper final : public IMaxReachWrapper {
public:
    float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const override;
};

// Reduces the reach of players who have little time to swing.
class HandicappedMaxReachWrapper final : public IMaxReachWrapper {
public:
    explicit HandicappedMaxReachWrapper(const GameplayParamsAsset& parameters) : parameters(parameters) {}
    float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const override;

private:
    const GameplayParamsAsset& parameters;
};

}  // namespace Gameplay
