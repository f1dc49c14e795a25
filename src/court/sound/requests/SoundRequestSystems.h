#pragma once

#include <random>

#include "ecs/components/SoundRequests.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"

// To play a sound, a system creates an entity that requests it. ECSSoundOutputSystem plays the sound in the next frame,
// and the entity is destroyed at the end of that frame.

namespace Gameplay {

// Requests a sound at the position of `owner`, or without a position if `owner` is null. Returns the request, so that
// the caller can add parameters.
GameEntity& RequestSound(GameContext& game, Audio::AudioEventType type, Platform::SceneObject* owner = nullptr);

// The next three classes contain all systems that request sounds. The first class runs in each step before the game
// state changes, the second in each step after the characters have moved, and the third in each frame.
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
