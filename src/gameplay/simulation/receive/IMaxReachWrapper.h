#pragma once

namespace Metagame {
class GameplayAttributes;
}

namespace Gameplay {

class GameplayParamsAsset;

// How far from the body a player can meet the ball.
class IMaxReachWrapper {
public:
    virtual ~IMaxReachWrapper() = default;
    // The handicap time is what remains between the moment from which the player can swing and the ball's.
    virtual float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const = 0;
};

class ConstantMaxReachWrapper final : public IMaxReachWrapper {
public:
    float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const override;
};

// Shortens the reach of a player who is pressed for time.
class HandicappedMaxReachWrapper final : public IMaxReachWrapper {
public:
    explicit HandicappedMaxReachWrapper(const GameplayParamsAsset& parameters) : parameters(parameters) {}
    float MaxReach(const Metagame::GameplayAttributes& attributes, float handicapTime) const override;

private:
    const GameplayParamsAsset& parameters;
};

}  // namespace Gameplay
