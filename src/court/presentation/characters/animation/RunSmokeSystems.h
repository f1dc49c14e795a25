#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/data/Fields.h"
#include "stage/particles/ParticleSystem.h"

namespace Gameplay {

// The dust that one foot raises.
class SmokeRunVisualController final : public Platform::Behaviour {
public:
    // Starts or stops the emission of particles. Existing particles stay until they fade.
    void ToggleParticles(bool enabled);

    FIELDS(smokeRunParticles)

private:
    std::vector<Platform::Ref<Platform::ParticleSystem>> smokeRunParticles;
};

// The dust that one foot raises inside and outside the court. Either reference can be null, because some surfaces have
// no dust.
struct CourtTerrainSmokes {
    Platform::Ref<SmokeRunVisualController> insideCourt, outsideCourt;

    // Returns the foot's position on the ground: x and z.
    Platform::Vector2 GetPosition() const;
    void ToggleParticles(bool inside, bool outside) const;
};

// Shows dust at the feet of players who stretch for a ball, and stops it for all other players.
class ECSSmokeRunDisableSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSmokeRunDisableSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
