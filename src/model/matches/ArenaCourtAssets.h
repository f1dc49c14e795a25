/*
 * Holds the asset names and the size of an arena, and pairs each field with its JSON key in
 * Describe.
 */
#pragma once

#include <cstdint>
#include <string>

namespace Gameplay {

enum class ArenaSize : int32_t { Small, Medium, Large };

// The assets of the arena around a court.
struct ArenaCourtAssets {
    std::string SceneName;
    std::string SceneBundleName;
    // The type is qualified because the member has the same name.
    Gameplay::ArenaSize ArenaSize = Gameplay::ArenaSize::Small;
    std::string MatchmakingCinematicCameraPrefabName;

    // Self is a template parameter, so const, mutable and derived objects all work.
    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("sceneName", self.SceneName);
        visit("sceneBundleName", self.SceneBundleName);
        visit("arenaSize", self.ArenaSize);
        visit("matchmakingCinematicCameraPrefabName", self.MatchmakingCinematicCameraPrefabName);
    }
};

}  // namespace Gameplay
