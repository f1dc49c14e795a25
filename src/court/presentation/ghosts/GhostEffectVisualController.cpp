#include "court/presentation/ghosts/GhostEffectVisualController.h"

#include <algorithm>
#include <cmath>

#include "platform/loop/Engine.h"
#include "platform/scene/Scene.h"
#include "stage/rendering/CommonProperties.h"

namespace Gameplay {

using Platform::SceneObject;

void GhostEffectVisualController::Setup(GhostEffectDataAsset& newData, Platform::SkinnedMeshRenderer& figure) {
    SetupCommon(newData, figure, figure.mesh);
    for (GhostEffectMesh& ghost : ghosts) {
        ghost.ownMesh = std::make_shared<Platform::Mesh>("Ghost");
        ghost.renderer->mesh = ghost.ownMesh;
    }
}

void GhostEffectVisualController::Setup(GhostEffectDataAsset& newData, Platform::MeshRenderer& object,
                                        std::shared_ptr<const Platform::Mesh> sharedMesh) {
    SetupCommon(newData, object, sharedMesh);
}

void GhostEffectVisualController::SetupCommon(GhostEffectDataAsset& newData, Platform::Renderer& newSource,
                                              const std::shared_ptr<const Platform::Mesh>& baseMesh) {
    constexpr float RememberedSeconds = 4.0f;
    data = &newData;
    source = &newSource;
    newData.delay = std::max(newData.delay, GhostEffectDataAsset::ShortestDelay);
    // Don't make the ghosts children of the moving object, because they must stay in place when it moves on.
    holder = &GetEngine().scenes.Create(Object().name + " Ghost");
    const int count = Platform::Mathf::CeilToInt(RememberedSeconds / newData.delay);
    for (int i = 0; i < count; ++i) {
        SceneObject& ghost = holder->CreateChild("GhostFrame");
        ghost.layer = newSource.Object().layer;
        ghost.SetActive(false);
        ghosts.push_back({&ghost.Add<Platform::MeshRenderer>(baseMesh, newData.material), nullptr});
    }
}

void GhostEffectVisualController::OnDestroyed() {
    if (holder) holder->Destroy();
}

void GhostEffectVisualController::Run(bool runOnce, float seconds) { StartRoutine(LayTrain(runOnce, seconds)); }

Platform::Task<> GhostEffectVisualController::LayTrain(bool runOnce, float seconds) {
    float left = seconds;
    for (size_t i = 0; source && data; ++i) {
        if (left <= 0.0f) {
            if (runOnce || seconds <= 0.0f) co_return;
            left = seconds;
        }
        const size_t index = i % ghosts.size();
        Lay(ghosts[index]);
        StartRoutine(Fade(index, left / seconds));
        const float delay = data->delay;
        co_await GetEngine().Seconds(delay);
        left -= delay;
    }
}

void GhostEffectVisualController::Lay(const GhostEffectMesh& ghost) {
    SceneObject& object = ghost.renderer->Object();
    if (ghost.ownMesh) {
        // BakeMesh returns points in world space, so leave the ghost's object at the origin.
        static_cast<Platform::SkinnedMeshRenderer&>(*source).BakeMesh(*ghost.ownMesh);
    } else {
        const Platform::Transform& place = source->Object().transform;
        object.transform.SetPosition(place.Position());
        object.transform.SetRotation(place.Rotation());
        object.transform.localScale = place.Scale();
    }
    object.SetActive(true);
}

Platform::Task<> GhostEffectVisualController::Fade(size_t index, float timeRate) {
    constexpr float TooShort = 0.05f;
    float elapsed = 0.0f;
    while (data && ghosts[index].renderer) {
        Platform::MeshRenderer& ghost = *ghosts[index].renderer;
        const float lifetime = data->duration.Evaluate(timeRate);
        if (lifetime < elapsed || std::abs(lifetime) < TooShort) {
            ghost.Object().SetActive(false);
            co_return;
        }
        ghost.values.Set(Platform::Properties::Color, data->gradient.Evaluate(elapsed / lifetime));
        co_await GetEngine().NextFrame();
        elapsed += GetEngine().time.deltaTime;
    }
}

}  // namespace Gameplay
