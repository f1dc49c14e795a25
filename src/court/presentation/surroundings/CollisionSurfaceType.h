#pragma once

#include <string_view>

#include "flight/CourtTerrainPropertiesAsset.h"

namespace Gameplay {

// What a ball or a foot can meet.
enum class CollisionSurfaceType : int32_t { Default, Clay, Grass, Concrete, NetStripe, Net };

namespace CollisionSurfaceTypeExtensionUtil {

// The tag of the court's own collider: its surface is that of the match's terrain. All other colliders carry
// the name of their surface.
inline constexpr std::string_view Ground = "Ground";

std::string_view GetString(CollisionSurfaceType type);
CollisionSurfaceType GetSurfaceType(std::string_view name);
CollisionSurfaceType GetSurfaceFromTerrain(TerrainType terrain);

}  // namespace CollisionSurfaceTypeExtensionUtil

}  // namespace Gameplay
