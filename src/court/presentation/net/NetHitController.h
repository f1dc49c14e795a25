#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Streaks that fly apart where a ball hits the net.
class NetHitController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // Shows a hit at this position, relative to the parent object. Does nothing while another hit is visible.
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
