#include "scene/arenas/ArenaScene.h"

#include <algorithm>

#include "core/bundles/SceneAssets.h"
#include "core/tasks/Singleton.h"
#include "platform/loop/TaskSource.h"
#include "scene/arenas/ArenaColliders.h"
#include "scene/arenas/ArenaDescription.h"
#include "scene/arenas/ArenaStaticBatchingUtil.h"
#include "scene/arenas/AudienceTintUtil.h"
#include "scene/arenas/BlinkLightsUtil.h"
#include "scene/arenas/ColorCorrector.h"
#include "scene/arenas/PlanarShadowConfig.h"
#include "scene/arenas/ShadowProbeUtil.h"
#include "stage/Stage.h"
#include "stage/animation/Animator.h"
#include "stage/physics/Cloth.h"
#include "stage/physics/Collider.h"
#include "stage/rendering/MeshRenderer.h"

using namespace Platform;

namespace Utils {

namespace {

constexpr int ShadowLayer = 8;  // the layer of objects that cast shadows
constexpr const char* Stands[] = {"FarStand", "RightStand", "NearStand", "LeftStand"};

void AddShadowProbe(SceneObject& arena, Light& sun) {
    for (const auto& part : arena.Find("Stands")->Children()) part->layer = ShadowLayer;
    SceneObject& place = arena.CreateChild("ShadowProbe");
    // Make the shadow probe's box large enough to contain the ground and everything that can cast a shadow on it.
    place.transform.localPosition = {-2.7f, 5.8f, -1.2f};
    place.transform.localScale = {26.0f, 11.6f, 40.0f};
    auto& probe = place.Add<ShadowProbeUtil>();
    probe.sun = &sun;
    probe.cullingMask = 1u << ShadowLayer;
    probe.resolution = 1024;
}

// Stores the lights of an arena, and applies one of them to the Light on the same object.
class ArenaSun final : public Behaviour {
public:
    explicit ArenaSun(std::map<std::string, ArenaLight> lights) : lights(std::move(lights)) {}

    void Shine(const std::string& name) {
        const auto wanted = lights.find(name);
        (wanted == lights.end() ? lights.at("match") : wanted->second).ApplyTo(*Object().Get<Light>());
    }

private:
    std::map<std::string, ArenaLight> lights;
};

void BakeShadows(const SceneObject& arena) {
    if (auto* probe = arena.GetInChildren<ShadowProbeUtil>()) probe->BakeShadowMap();
}

void TintAudience(SceneObject& arena, StageAssets& assets, const std::string& light) {
    SceneObject& stands = *arena.Find("Stands");
    for (const char* name : Stands) {
        SceneObject& stand = *stands.Find(name);
        stand.Add<MeshCollider>(stand.Get<MeshRenderer>()->mesh).SetEnabled(false);
    }
    SceneObject& audience = *arena.Find("Audience");
    audience.tag = "GameplayArenaAudience";
    auto& tint = audience.Add<AudienceTintUtil>();
    tint.upOffset = 0.05f;
    tint.collidersToEnable = &stands;
    tint.lightmap = assets.LoadTexture(light);
}

// Returns a mesh with a small triangle above each spectator's head, where camera flashes can be placed. In the crowd's
// mesh, the vertices of each spectator are contiguous and have the same uv.x.
std::shared_ptr<Mesh> AboveHeads(const SceneObject& audience, const std::string& stand, const Transform& surface) {
    constexpr float Size = 0.05f;
    auto mesh = std::make_shared<Mesh>(stand + "Heads");
    const auto add = [&](Vector3 top) {
        for (const Vector3 corner : {Vector3{-Size, 0, -Size}, {0, 0, Size}, {Size, 0, -Size}}) {
            mesh->indices.push_back(static_cast<uint32_t>(mesh->vertices.size()));
            mesh->vertices.push_back({.position = surface.ToLocal(top + corner)});
        }
    };
    for (const auto& block : audience.Children()) {
        const auto* crowd = block->name.starts_with(stand + "Crowd") ? block->Get<MeshRenderer>() : nullptr;
        if (!crowd) continue;
        const std::vector<Vertex>& points = crowd->mesh->vertices;
        for (auto first = points.begin(); first != points.end();) {
            const auto next =
                std::find_if(first, points.end(), [&](const Vertex& point) { return point.uv.x != first->uv.x; });
            const auto top = std::max_element(
                first, next, [](const Vertex& a, const Vertex& b) { return a.position.y < b.position.y; });
            add(block->transform.ToWorld(top->position));
            first = next;
        }
    }
    return mesh;
}

// Adds the flashes of the spectators' cameras. A stand with fewer spectators gets fewer flashes.
void AddFlashes(SceneObject& arena, StageAssets& assets) {
    constexpr int MostInStand = 60;
    const auto material = assets.CreateMaterial("BlinkLights");
    material->values.Set("_Size", 0.22f);
    SceneObject& audience = *arena.Find("Audience");
    for (const std::string stand : Stands) {
        SceneObject& surface = *audience.Find(stand + "Flashes");
        const auto heads = AboveHeads(audience, stand, surface.transform);
        surface.Get<MeshRenderer>()->mesh = heads;
        SceneObject& lights = surface.CreateChild("Lights");
        lights.Add<MeshRenderer>(nullptr, material);
        auto& blinking = lights.Add<BlinkLightsUtil>();
        blinking.numLights = std::min(MostInStand, static_cast<int>(heads->vertices.size() / 3));
        blinking.blinkGroups = 8;
        blinking.colors = {Color::White, {1.0f, 0.93f, 0.75f}, {0.78f, 0.88f, 1.0f}};
        blinking.CreateLights();
    }
}

void HangNet(const SceneObject& arena) {
    SceneObject& cords = *arena.Find("Cords");
    cords.tag = "NetVisual";
    cords.Add<Cloth>();
}

void AddLineReferees(const SceneObject& arena, StageAssets& assets) {
    for (const char* name : {"LineRefereeLeft", "LineRefereeRight"}) {
        SceneObject* place = arena.Find(name);
        if (!place) continue;  // the practice arena has no line referees
        assets.LoadModel("LineReferee")->Instantiate(*place).Add<Animator>(assets.LoadAnimator("LineReferee"));
    }
}

void Build(SceneObject& root, const ArenaDescription& description, StageAssets& assets) {
    root.tag = "GameplayArena";
    SceneObject& arena = assets.LoadModel(description.model)->Instantiate(root);
    // Move the surrounding land down, so that it doesn't overlap the ground, which continues outside the walls.
    arena.Find("Land")->transform.localPosition.y = -4.0f;

    SceneObject& sun = root.CreateChild("Sun");
    auto& light = sun.Add<Light>();
    sun.Add<ArenaSun>(description.lights).Shine("match");
    AddShadowProbe(arena, light);
    TintAudience(arena, assets, description.standsLight);
    AddFlashes(arena, assets);
    HangNet(arena);
    AddArenaColliders(arena);
    AddLineReferees(arena, assets);

    root.Add<Arenas::ColorCorrector>().directionalLight = &light;
    root.Add<Arenas::PlanarShadowConfig>();

    auto& batching = root.Add<ArenaStaticBatchingUtil>();
    for (const char* name : Stands) batching.sceneObjects.push_back(arena.Find(name));
    for (const char* name : {"Frame", "Furniture", "Staff", "Land", "Rim", "ScreenFrame"})
        batching.sceneObjects.push_back(arena.Find(name));
}

}  // namespace

SceneObject& CreateArena(Scene& scene, const std::string& name) {
    SceneObject& root = scene.Create("Arena");
    try {
        StageAssets& assets = Stage::Of(root.GetEngine())->assets;
        Build(root, assets.ReadData<ArenaDescription>(name + ".scene"), assets);
    } catch (...) {
        root.DestroyNow();
        throw;
    }
    return root;
}

namespace {

Task<> BuildScene(Scene& scene, const Marrowvale::AssetBundle&, std::string text,
                  Marrowvale::SceneAssets::Report report) {
    const auto description = ParseDataAsset<ArenaDescription>(text);
    const Ref<SceneObject> root = &scene.Create("Arena");
    StageAssets& assets = Stage::Of(root->GetEngine())->assets;
    TaskSource<> fetched;
    assets.FetchModel(description.model, [fetched](const auto&) mutable { fetched.SetResult(); });
    co_await fetched.Wait();
    report(0.9f);
    if (root) Build(*root, description, assets);
}

}  // namespace

void LoadArenasAsScenes(Engine& engine) { Marrowvale::ServiceOf<Marrowvale::SceneAssets>(engine).build = BuildScene; }

void FlipArena(const Scene& scene, bool flip) {
    ArenaStaticBatchingUtil* arena = ArenaStaticBatchingSceneExtensions::GetFromScene(scene);
    if (!arena) return;
    arena->SetFlip(flip);
    if (auto* sun = arena->Object().GetInChildren<Light>()) sun->Apply();
    if (auto* colors = arena->Object().Get<Arenas::ColorCorrector>()) colors->SetupAdjustedLightDirection(flip);
    BakeShadows(arena->Object());
}

void LightArena(const Scene& scene, const std::string& light) {
    const ArenaStaticBatchingUtil* arena = ArenaStaticBatchingSceneExtensions::GetFromScene(scene);
    if (!arena) return;
    arena->Object().GetInChildren<ArenaSun>()->Shine(light);
    BakeShadows(arena->Object());
}

}  // namespace Utils
