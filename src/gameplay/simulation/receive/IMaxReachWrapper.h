#pragma once

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

class GameplayParamsAsset;

// Calculates the greatest distance from the body at which a player can strike the ball.
class IMaxReachWrapper {
public:
    virtual ~IMaxReachWrapper() = default;
    // `handicapTime` is the time in seconds from when the player can swing until the ball arrives. It's negative if the
    // ball arrives first.
    virtual float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const = 0;
};

class ConstantMaxReachWrapper final : public IMaxReachWrapper {
public:
    float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const override;
};

// Shortens the reach of players who have little time to swing.
class HandicappedMaxReachWrapper final : public IMaxReachWrapper {
public:
    explicit HandicappedMaxReachWrapper(const GameplayParamsAsset& parameters) : parameters(parameters) {}
    float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const override;

private:
    const GameplayParamsAsset& parameters;
};

}  // namespace Gameplay
