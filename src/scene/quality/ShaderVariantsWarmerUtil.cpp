/*
 * Reads the shader lists and prepares each entry of the list for the current quality, so later
 * changes of quality aren't covered by an earlier WarmUp.
 */
#include "scene/quality/ShaderVariantsWarmerUtil.h"

#include <sstream>

#include "scene/quality/QualityUtil.h"

using namespace Platform;

namespace Utils {

ShaderVariantsWarmerUtil ShaderVariantsWarmerUtil::Load(const Stage& stage) {
    return stage.assets.ReadData<ShaderVariantsWarmerUtil>("DefaultWarmer.json");
}

void ShaderVariantsWarmerUtil::QualityShaderVariantCollection::WarmUp(Stage& stage) const {
    const int level = QualityUtil::Level(stage.GetEngine());
    // Levels other than 2 and 1 use the Low list.
    for (const std::string& variant : level == 2 ? High : level == 1 ? Medium : Low) {
        std::istringstream words(variant);
        std::string word;
        words >> word;
        const auto shader = stage.assets.LoadShader(word);
        uint32_t keywords = 0;
        bool skinned = false;
        while (words >> word) {
            // SKINNED counts twice: as a keyword bit like the other words, and as the flag for
            // Prepare.
            keywords |= shader->KeywordBit(word);
            skinned |= word == "SKINNED";
        }
        stage.rendering.Graphics().Prepare(*shader, keywords, skinned);
    }
}

}  // namespace Utils
