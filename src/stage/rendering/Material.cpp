#include "stage/rendering/Material.h"

#include "stage/rendering/CommonProperties.h"

namespace Platform {

Material::Material(std::shared_ptr<const Shader> usedShader, std::string materialName)
    : name(materialName.empty() ? usedShader->name : std::move(materialName)),
      shader(std::move(usedShader)),
      queue(shader->queue) {}

void Material::SetKeyword(std::string_view keyword, bool on) {
    const uint32_t bit = shader->KeywordBit(keyword);
    keywords = on ? keywords | bit : keywords & ~bit;
}

bool Material::HasKeyword(std::string_view keyword) const { return (keywords & shader->KeywordBit(keyword)) != 0; }

void Material::SetColor(Color color) { values.Set(Properties::Color, color); }

void Material::SetMainTexture(std::shared_ptr<const Texture> texture) {
    values.Set(Properties::MainTexture, std::move(texture));
}

}  // namespace Platform
