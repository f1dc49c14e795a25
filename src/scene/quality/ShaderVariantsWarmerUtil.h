#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "stage/Stage.h"

namespace Utils {

// Lists the shaders that the game will need, so that they can be compiled while the loading screen is shown. The list
// is read from shaders/DefaultWarmer.json.
struct ShaderVariantsWarmerUtil {
    // Lists the shaders for each quality level. Each entry consists of a shader's name and the keywords with which it
    // is compiled. The keyword SKINNED is for meshes with bones.
    struct QualityShaderVariantCollection {
        std::vector<std::string> High, Medium, Low;

        // Blocks until all shaders for the current quality level are compiled.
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
