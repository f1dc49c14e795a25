#pragma once

#include <string_view>

#include "gameplay/simulation/tuning/GameConfig.h"

namespace Gameplay {

inline GameConfig MakeTestConfig() { return {{}, {}, {}, {}, StandardIntermissionParams(0.05f), {}, {}, {}, {}, {}}; }

inline void SetParameter(GameplayParamsAsset& parameters, std::string_view name, float value) {
    GameplayParamsAsset::Describe(parameters, [&]<class Field>(std::string_view field, Field& target) {
        if constexpr (std::is_same_v<Field, float>) {
            if (field == name) target = value;
        }
    });
}

}  // namespace Gameplay
