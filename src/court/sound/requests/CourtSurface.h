#pragma once

#include "court/presentation/surroundings/CollisionSurfaceType.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/generated/components/rules.h"

namespace Gameplay {

// Returns the court's surface, which determines the sound of bounces and footsteps.
inline CollisionSurfaceType SurfaceOf(const Ecs::Group<GameStateEntity>& terrains) {
    for (const GameStateEntity* court : terrains) {
        return CollisionSurfaceTypeExtensionUtil::GetSurfaceFromTerrain(court->eCSCourtTerrain().Properties->Type());
    }
    return CollisionSurfaceType::Default;
}

}  // namespace Gameplay
