#pragma once

#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/data/Fields.h"
#include "stage/particles/ParticleSystem.h"

namespace Gameplay {

// The dust that one foot raises.
class SmokeRunVisualController final : public Platform::Behaviour {
public:
    // What flies already goes on.
    void ToggleParticles(bool enabled);

    FIELDS(smokeRunParticles)

private:
    std::vector<Platform::Ref<Platform::ParticleSystem>> smokeRunParticles;
};

// Of one foot, on the court's surface and beside it; a surface need not have any.
struct CourtTerrainSmokes {
    Platform::Ref<SmokeRunVisualController> insideCourt, outsideCourt;

    // On the ground: x and z.
    Platform::Vector2 GetPosition() const;
    void ToggleParticles(bool inside, bool outside) const;
};

// Players who stretch for a ball raise dust.
class ECSSmokeRunDisableSystem final : public Ecs::IExecuteSystem {
public:
    explicit ECSSmokeRunDisableSystem(GameContext& game);
    void Execute() override;

private:
    GameContext& game;
    const Ecs::Group<GameEntity>& players;
};

}  // namespace Gameplay
