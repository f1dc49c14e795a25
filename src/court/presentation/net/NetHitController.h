#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Strokes that fly apart where a ball hits the net.
class NetHitController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // As seen from its parent. Nothing while another hit shows.
    void SetHit(Vector3 position);
    void ResetHit() { hitSet = false; }

    void OnStart() override;
    void OnFrame() override;

    FIELDS(itemSprite)

private:
    std::vector<Platform::Ref<Platform::Renderer>> itemSprite;
    std::vector<Vector3> itemDir;
    bool hitSet = false;
    float time = 0.0f;
};

}  // namespace Gameplay
