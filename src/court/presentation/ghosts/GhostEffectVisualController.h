#pragma once

#include "court/presentation/ghosts/GhostEffectDataAsset.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/SkinnedMeshRenderer.h"

namespace Gameplay {

// Leaves a trail of fading copies behind a moving ball or player. Each copy of a player keeps the pose that the player
// had at that moment.
class GhostEffectVisualController final : public Platform::Behaviour {
public:
    void Setup(GhostEffectDataAsset& data, Platform::SkinnedMeshRenderer& source);
    void Setup(GhostEffectDataAsset& data, Platform::MeshRenderer& source,
               std::shared_ptr<const Platform::Mesh> sharedMesh);

    // Leaves a trail for this many seconds. If `runOnce` is false, a new trail starts whenever the previous one ends.
    void Run(bool runOnce, float seconds);

    void OnDestroyed() override;

private:
    struct GhostEffectMesh {
        Platform::Ref<Platform::MeshRenderer> renderer;
        std::shared_ptr<Platform::Mesh> ownMesh;  // only for players, because their pose changes
    };

    void SetupCommon(GhostEffectDataAsset& data, Platform::Renderer& source,
                     const std::shared_ptr<const Platform::Mesh>& baseMesh);
    Platform::Task<> LayTrain(bool runOnce, float seconds);
    Platform::Task<> Fade(size_t index, float timeRate);
    void Lay(const GhostEffectMesh& ghost);

    Platform::Ref<Platform::Renderer> source;
    Platform::Ref<GhostEffectDataAsset> data;
    Platform::Ref<Platform::SceneObject> holder;
    std::vector<GhostEffectMesh> ghosts;  // the oldest ghost is reused first
};

}  // namespace Gameplay
