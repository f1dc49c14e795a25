#pragma once

#include "platform/loop/Engine.h"
#include "stage/rendering/Material.h"
#include "stage/ui/templates/FieldReader.h"

namespace Gameplay {

// Scrolls one of a material's textures. The shader must have an offset value that is named after the texture, such as
// _MainTex_Offset for _MainTex.
class MaterialScrollerController final : public Platform::Behaviour {
public:
    std::shared_ptr<Platform::Material> material;
    std::string materialTexture = "_MainTex";
    Platform::Vector2 scrollSpeed;  // in texture sizes per second

    void OnFrame() override {
        if (!material) return;
        const Platform::Vector2 offset = scrollSpeed * static_cast<float>(GetEngine().time.time);
        material->values.Set(std::string_view(materialTexture + "_Offset"),
                             Platform::Vector4{offset.x, offset.y, 0.0f, 0.0f});
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("material", self.material, Platform::MayBeMissing);
        visit("materialTexture", self.materialTexture);
        visit("scrollSpeed", self.scrollSpeed);
    }
};

}  // namespace Gameplay
