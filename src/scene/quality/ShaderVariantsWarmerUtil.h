#pragma once

#include <string>
#include <vector>

#include "platform/data/Fields.h"
#include "stage/Stage.h"

namespace Utils {

// Lists the shaders that the game will need, so that they can be compiled while the loading screen is shown. Read from
// shaders/DefaultWarmer.json.
struct ShaderVariantsWarmerUtil {
    // The shaders for each quality level. An entry is the name of a shader with the keywords that it is used with.
    // SKINNED is the keyword for meshes with bones.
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
