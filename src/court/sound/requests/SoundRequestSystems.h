#pragma once

#include <random>

#include "ecs/components/SoundRequests.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// Sounds are asked for by entities that live until the end of the next frame, in which the output lets them be heard.

namespace Gameplay {

// Parameters are added to what it returns. Without an owner the sound comes from nowhere in particular.
GameEntity& RequestSound(GameContext& game, Audio::AudioEventType type, Platform::SceneObject* owner = nullptr);

// Those of a tick before the game state changes, of one after the characters have moved, and of a frame.
class ECSEarlyFixedSoundRequestSystems final : public Feature {
public:
    ECSEarlyFixedSoundRequestSystems(Contexts& contexts, std::mt19937& random);
};

class ECSFixedSoundRequestSystems final : public Feature {
public:
    explicit ECSFixedSoundRequestSystems(Contexts& contexts);
};

class ECSSoundRequestSystems final : public Feature {
public:
    explicit ECSSoundRequestSystems(Contexts& contexts);
};

}  // namespace Gameplay
