#pragma once

#include <memory>
#include <string>

#include "stage/rendering/Shader.h"
#include "stage/rendering/ShaderValues.h"

namespace Platform {

// A shader and its values. Objects that look the same share a material. Values for a single renderer are in
// Renderer::values or in a copy of the material.
class Material {
public:
    explicit Material(std::shared_ptr<const Shader> shader, std::string name = {});

    std::string name;
    std::shared_ptr<const Shader> shader;
    ShaderValues values;
    int queue;  // the shader's queue by default

    void SetKeyword(std::string_view keyword, bool on);
    bool HasKeyword(std::string_view keyword) const;
    uint32_t Keywords() const { return keywords; }

    void SetColor(Color color);
    void SetMainTexture(std::shared_ptr<const Texture> texture);

private:
    uint32_t keywords = 0;
};

}  // namespace Platform
