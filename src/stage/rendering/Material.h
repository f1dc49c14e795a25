#pragma once

#include <memory>
#include <string>

#include "stage/rendering/Shader.h"
#include "stage/rendering/ShaderValues.h"

namespace Platform {

// A shader and the values that are passed to it. Objects that look the same share a material. If only one renderer
// needs a different value, set it in Renderer::values, or use Renderer::OwnMaterial.
class Material {
public:
    explicit Material(std::shared_ptr<const Shader> shader, std::string name = {});

    std::string name;
    std::shared_ptr<const Shader> shader;
    ShaderValues values;
    int queue;  // render queue; by default that of the shader

    void SetKeyword(std::string_view keyword, bool on);
    bool HasKeyword(std::string_view keyword) const;
    uint32_t Keywords() const { return keywords; }

    void SetColor(Color color);
    void SetMainTexture(std::shared_ptr<const Texture> texture);

private:
    uint32_t keywords = 0;
};

}  // namespace Platform
