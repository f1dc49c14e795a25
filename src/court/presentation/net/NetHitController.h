#pragma once

#include "platform/data/Fields.h"
#include "stage/rendering/Renderer.h"

namespace Gameplay {

// Shows streaks that fly apart where a ball hits the net.
class NetHitController final : public Platform::Behaviour {
    using Vector3 = Platform::Vector3;

public:
    // Shows the streaks at this position, which is relative to the parent object. Does nothing while an earlier hit is
    // still visible.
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
