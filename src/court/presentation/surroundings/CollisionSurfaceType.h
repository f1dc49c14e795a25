#pragma once

#include <string_view>

#include "flight/CourtTerrainPropertiesAsset.h"

namespace Gameplay {

// The surfaces that a ball or a foot can touch. They determine which sound is played.
enum class CollisionSurfaceType : int32_t { Default, Clay, Grass, Concrete, NetStripe, Net };

namespace CollisionSurfaceTypeExtensionUtil {

// The tag of the ground's collider. All other colliders have the name of their surface as a tag. The ground has this
// tag instead, because its surface depends on the match's terrain.
inline constexpr std::string_view Ground = "Ground";

std::string_view GetString(CollisionSurfaceType type);
CollisionSurfaceType GetSurfaceType(std::string_view name);
CollisionSurfaceType GetSurfaceFromTerrain(TerrainType terrain);

}  // namespace CollisionSurfaceTypeExtensionUtil

}  // namespace Gameplay
