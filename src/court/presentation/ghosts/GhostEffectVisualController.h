#pragma once

#include "court/presentation/ghosts/GhostEffectDataAsset.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/SkinnedMeshRenderer.h"

namespace Gameplay {

// Leaves a trail of fading copies behind a moving mesh, which is a ball or a player. Copies of a player keep the pose
// of their moment.
class GhostEffectVisualController final : public Platform::Behaviour {
public:
    void Setup(GhostEffectDataAsset& data, Platform::SkinnedMeshRenderer& source);
    void Setup(GhostEffectDataAsset& data, Platform::MeshRenderer& source,
               std::shared_ptr<const Platform::Mesh> sharedMesh);

    // Leaves a trail for this many seconds. If `runOnce` is false, the trail starts again each time it ends.
    void Run(bool runOnce, float seconds);

    void OnDestroyed() override;

private:
    struct GhostEffectMesh {
        Platform::Ref<Platform::MeshRenderer> renderer;
        std::shared_ptr<Platform::Mesh> ownMesh;  // for players, whose pose changes; else null
    };

    void SetupCommon(GhostEffectDataAsset& data, Platform::Renderer& source,
                     const std::shared_ptr<const Platform::Mesh>& baseMesh);
    Platform::Task<> LayTrain(bool runOnce, float seconds);
    Platform::Task<> Fade(size_t index, float timeRate);
    void Lay(const GhostEffectMesh& ghost);

    Platform::Ref<Platform::Renderer> source;
    Platform::Ref<GhostEffectDataAsset> data;
    Platform::Ref<Platform::SceneObject> holder;
    std::vector<GhostEffectMesh> ghosts;  // reused in turn
};

}  // namespace Gameplay
