#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "stage/Stage.h"

namespace Utils {

// Which shaders the game will need, so that they can be made ready while the loading screen is still up. The
// data asset shaders/DefaultWarmer.json.
struct ShaderVariantsWarmerUtil {
    // By quality level. Each entry is a shader's name and the keywords that it is used with; SKINNED is one
    // for meshes with bones.
    struct QualityShaderVariantCollection {
        std::vector<std::string> High, Medium, Low;

        // Halts the program until all shaders of the present level are ready.
        void WarmUp(Platform::Stage& stage) const;

        FIELDS(High, Medium, Low)
    };

    QualityShaderVariantCollection usual;
    QualityShaderVariantCollection onboardingGameplay;  // for a player's very first match

    static ShaderVariantsWarmerUtil Load(const Platform::Stage& stage);

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("_default", self.usual);
        visit("_onboardingGameplay", self.onboardingGameplay);
    }
};

}  // namespace Utils
