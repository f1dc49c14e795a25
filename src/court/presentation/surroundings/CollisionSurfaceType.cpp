/*
 * Converts surfaces to and from their names, and terrains to surfaces, with Default as the answer
 * to unknown input.
 */
#include "court/presentation/surroundings/CollisionSurfaceType.h"

#include <algorithm>
#include <iterator>

namespace Gameplay::CollisionSurfaceTypeExtensionUtil {

namespace {

// The order must match the enum CollisionSurfaceType, because both conversions use the enum's
// value as an index.
constexpr std::string_view Names[] = {"Default", "Clay", "Grass", "Concrete", "NetStripe", "Net"};

}  // namespace

std::string_view GetString(CollisionSurfaceType type) {
    const auto index = static_cast<size_t>(type);
    // A negative value becomes a huge size_t, so it also ends up at index 0.
    return Names[index < std::size(Names) ? index : 0];
}

CollisionSurfaceType GetSurfaceType(std::string_view name) {
    const auto found = std::ranges::find(Names, name);
    // For example, "Clay" is found at index 1, which is CollisionSurfaceType::Clay. "Ground" isn't
    // in the list and gives Default.
    return found == std::end(Names) ? CollisionSurfaceType::Default
                                    : static_cast<CollisionSurfaceType>(found - std::begin(Names));
}

CollisionSurfaceType GetSurfaceFromTerrain(TerrainType terrain) {
    switch (terrain) {
        case TerrainType::Grass: return CollisionSurfaceType::Grass;
        case TerrainType::Clay: return CollisionSurfaceType::Clay;
        case TerrainType::Hard: return CollisionSurfaceType::Concrete;
    }
    return CollisionSurfaceType::Default;
}

}  // namespace Gameplay::CollisionSurfaceTypeExtensionUtil
