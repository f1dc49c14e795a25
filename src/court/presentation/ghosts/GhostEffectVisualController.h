#pragma once

#include "court/presentation/ghosts/GhostEffectDataAsset.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/SkinnedMeshRenderer.h"

namespace Gameplay {

// Leaves a train of fading copies behind a mesh that moves: a ball, or a player as he stood at each moment.
class GhostEffectVisualController final : public Platform::Behaviour {
public:
    void Setup(GhostEffectDataAsset& data, Platform::SkinnedMeshRenderer& source);
    void Setup(GhostEffectDataAsset& data, Platform::MeshRenderer& source,
               std::shared_ptr<const Platform::Mesh> sharedMesh);

    // A train of so many seconds. Unless it runs once, it begins again and again.
    void Run(bool runOnce, float seconds);

    void OnDestroyed() override;

private:
    struct GhostEffectMesh {
        Platform::Ref<Platform::MeshRenderer> renderer;
        std::shared_ptr<Platform::Mesh> ownMesh;  // of a figure, whose pose changes
    };

    void SetupCommon(GhostEffectDataAsset& data, Platform::Renderer& source,
                     const std::shared_ptr<const Platform::Mesh>& baseMesh);
    Platform::Task<> LayTrain(bool runOnce, float seconds);
    Platform::Task<> Fade(size_t index, float timeRate);
    void Lay(const GhostEffectMesh& ghost);

    Platform::Ref<Platform::Renderer> source;
    Platform::Ref<GhostEffectDataAsset> data;
    Platform::Ref<Platform::SceneObject> holder;
    std::vector<GhostEffectMesh> ghosts;  // used in turn
};

}  // namespace Gameplay
