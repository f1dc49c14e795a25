#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "scene/arenas/ArenaColliders.h"
#include "scene/arenas/ArenaScene.h"
#include "scene/arenas/ArenaStaticBatchingUtil.h"
#include "scene/arenas/AudienceTintUtil.h"
#include "scene/arenas/BlinkLightsUtil.h"
#include "scene/arenas/LocalSpaceToUVUtil.h"
#include "scene/arenas/ShadowProbeUtil.h"
#include "stage/Stage.h"
#include "stage/physics/Collider.h"
#include "stage/physics/RigidBody.h"
#include "stage/rendering/MeshRenderer.h"
#include "stage/rendering/RecordedGraphics.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

// Returns a square mesh that is two metres wide and faces in the -z direction.
std::shared_ptr<Mesh> Square(const std::string& name) {
    auto mesh = std::make_shared<Mesh>(name);
    mesh->vertices = {{.position = {-1, -1, 0}, .uv = {0, 0}},
                      {.position = {-1, 1, 0}, .uv = {0, 1}},
                      {.position = {1, 1, 0}, .uv = {1, 1}},
                      {.position = {1, -1, 0}, .uv = {1, 0}}};
    mesh->indices = {0, 1, 2, 0, 2, 3};
    mesh->Changed();
    return mesh;
}

class ArenaTest : public testing::Test {
protected:
    MeshRenderer& Show(SceneObject& parent, const std::string& name, Vector3 position,
                       std::shared_ptr<Material> material) {
        SceneObject& object = parent.CreateChild(name);
        object.transform.localPosition = position;
        return object.Add<MeshRenderer>(Square(name), std::move(material));
    }
    const std::vector<RecordedGraphics::RecordedCall>& Frame() {
        engine.RunFrame();
        return static_cast<RecordedGraphics&>(stage.rendering.Graphics()).Frame().back().calls;
    }
    static std::vector<uint32_t> Triangles(const std::vector<RecordedGraphics::RecordedCall>& calls) {
        std::vector<uint32_t> triangles;
        for (const auto& call : calls) triangles.push_back(call.triangles);
        return triangles;
    }

    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None});
};

TEST_F(ArenaTest, SceneryIsDrawnInBatches) {
    SceneObject& root = engine.scenes.Create("root");
    root.tag = "GameplayArena";
    auto& arena = root.Add<Utils::ArenaStaticBatchingUtil>();
    const auto stone = stage.assets.CreateMaterial("Scene"), wood = stage.assets.CreateMaterial("Scene");
    for (const float x : {-4.0f, 0.0f, 4.0f})
        arena.sceneObjects.push_back(&Show(root, "wall", {x, 0, 9}, stone).Object());
    arena.sceneObjects.push_back(&Show(root, "door", {0, 0, 8}, wood).Object());
    engine.scenes.Create("camera").Add<Camera>().fieldOfView = 100.0f;

    EXPECT_THAT(Triangles(Frame()), ElementsAre(2, 6));
    // Inactive objects and objects out of sight must not be drawn.
    arena.sceneObjects[1]->SetActive(false);
    EXPECT_THAT(Triangles(Frame()), ElementsAre(2, 2, 2));
    arena.sceneObjects[1]->SetActive(true);
    root.transform.localPosition = {9, 0, 0};
    EXPECT_THAT(Triangles(Frame()), ElementsAre(2));

    // A flipped arena is rotated by 180 degrees, which puts it behind the camera. Flipping an arena that is already
    // flipped must have no effect.
    root.transform.localPosition = {};
    for (int i = 0; i < 2; ++i) Utils::ArenaStaticBatchingSceneExtensions::SetFlip(engine.scenes.Active(), true);
    EXPECT_TRUE(Frame().empty());
    Utils::ArenaStaticBatchingSceneExtensions::SetFlip(engine.scenes.Active(), false);
    EXPECT_THAT(Triangles(Frame()), ElementsAre(2, 6));
    Utils::ArenaStaticBatchingSceneExtensions::SetFlip(engine.scenes.Persistent(), true);  // no effect without an arena
}

// Matches use long physics steps, so a fast ball could skip through a wall between two steps. Start the ball at many
// distances, because the risk depends on how close to the wall the last step ends.
TEST_F(ArenaTest, NoBallRollsOutOfTheArena) {
    engine.time.fixedDeltaTime = 0.05f;
    SceneObject& arena = engine.scenes.Create("arena");
    auto ground = std::make_shared<Mesh>("Ground");
    ground->bounds.extents = {10, 0, 20};
    arena.CreateChild("Ground").Add<MeshRenderer>(ground, stage.assets.CreateMaterial("Scene"));
    Utils::AddArenaColliders(arena);
    SceneObject& object = engine.scenes.Create("ball");
    auto& body = object.Add<RigidBody>(0.058f);
    object.Add<SphereCollider>(0.033f).restitution = 0.75f;
    for (const float speed : {10.0f, 20.0f, 30.0f, 45.0f}) {
        for (float before = 0.5f; before < 3.0f; before += 0.11f) {
            body.SetPosition({3, 0.033f, 20 - before});
            body.SetVelocity({0, 0, speed});
            for (int step = 0; step < 20; ++step) {
                clock->Advance(0.05);
                engine.RunFrame();
            }
            EXPECT_LT(body.Position().z, 20.1f) << before << " m before the wall, at " << speed << " m/s";
            EXPECT_GT(body.Position().y, -0.1f) << before << " m before the wall, at " << speed << " m/s";
        }
    }
}

TEST_F(ArenaTest, VerticesStoreTheirObjectsPosition) {
    SceneObject& branch = engine.scenes.Create("branch");
    branch.transform.localPosition = {1, 0, 0};
    const auto material = stage.assets.CreateMaterial("Unlit");
    const auto shared = Square("flag");
    SceneObject& flag = branch.CreateChild("group").CreateChild("flag");
    flag.transform.localPosition = {0, 2, 3};
    auto& renderer = flag.Add<MeshRenderer>(shared, material);
    Utils::LocalSpaceToUVUtil::ApplyRecursively(branch);
    EXPECT_EQ(renderer.mesh->vertices[2].normal, Vector3(1, 2, 3));
    EXPECT_EQ(renderer.mesh->vertices[2].uv, Vector2(1, 1));
    EXPECT_EQ(shared->vertices[2].normal, Vector3());
}

TEST_F(ArenaTest, SpectatorsAreLitLikeTheWallBehindThem) {
    const auto material = stage.assets.CreateMaterial("Crowd");
    SceneObject& stands = engine.scenes.Create("stands");
    auto& wall = Show(stands, "wall", {0, 0, 1}, material).Object().Add<MeshCollider>(Square("wall"));
    wall.SetEnabled(false);
    SceneObject& crowd = engine.scenes.Create("crowd");
    std::vector<MeshRenderer*> people;
    for (const float x : {-0.5f, 0.5f, 3.0f}) {
        people.push_back(&Show(crowd, "person", {x, -1, 0.5f}, material));
        people.back()->Object().transform.localRotation = Quaternion::AngleAxis(180, Vector3::Up);
    }
    Image light(2, 1, Color32(128, 64, 255));
    light.At(0, 0) = Color32(0, 51, 102);
    auto& tint = crowd.Add<Utils::AudienceTintUtil>();
    tint.collidersToEnable = &stands;
    tint.lightmap = std::make_shared<Texture>("light", light);
    engine.RunFrame();

    const auto color = [&](size_t i) { return people[i]->values.Get<Vector4>("_LightmapColor", {-1, -1, -1, -1}); };
    EXPECT_NEAR(color(0).y, 0.4f, 0.001f);
    EXPECT_NEAR(color(0).z, 0.8f, 0.001f);
    EXPECT_NEAR(color(1).x, 256.0f / 255.0f, 0.001f);
    EXPECT_NEAR(color(1).w, 2.0f, 0.001f);
    EXPECT_EQ(color(2).x, -1.0f);  // no colour, because there is no wall behind this person
    EXPECT_FALSE(wall.IsEnabled());
}

TEST_F(ArenaTest, BlinkingLightsCoverTheirSurface) {
    SceneObject& surface = engine.scenes.Create("surface");
    surface.transform.localScale = {2, 2, 4};
    surface.Add<MeshRenderer>(Square("surface"), nullptr);
    SceneObject& object = surface.CreateChild("lights");
    auto& renderer = object.Add<MeshRenderer>(nullptr, stage.assets.CreateMaterial("BlinkLights"));
    auto& lights = object.Add<Utils::BlinkLightsUtil>();
    lights.CreateLights();
    EXPECT_EQ(renderer.mesh, nullptr);  // no mesh without colours
    lights.colors = {Color::White, {1, 0, 0}};
    lights.CreateLights();
    ASSERT_EQ(renderer.mesh->vertices.size(), 400u);
    float left = 0.0f;
    for (const Vertex& vertex : renderer.mesh->vertices) {
        EXPECT_NEAR(vertex.position.z * 4.0f, -0.1f, 0.0001f);
        EXPECT_LE(std::abs(vertex.position.y), 1.0f);
        if (vertex.position.x < 0.0f) left += 1.0f / 400.0f;
    }
    EXPECT_NEAR(left, 0.5f, 0.3f);
    const auto pattern = stage.rendering.Globals().Get<std::vector<float>>("_BlinkPattern");
    EXPECT_EQ(pattern.size(), 64u);
    EXPECT_THAT(pattern, testing::Each(testing::AnyOf(0.0f, 1.0f)));
}

TEST_F(ArenaTest, ShadowProbesBoxFitsItsTarget) {
    const Matrix4x4 target = Matrix4x4::TRS({1, 2, 3}, Quaternion::AngleAxis(20, Vector3::Up), {10, 2, 4});
    for (const Vector3 direction : {Vector3{0.5f, -1, 0.3f}, {-0.4f, -1, 0.9f}, {0.1f, -0.2f, -1}, {-3, -1, -2}}) {
        const auto box = Utils::ShadowProbeUtil::GetBestFitDirectionAlignedBox(target, direction);
        Vector3 reach;
        for (int i = 0; i < 8; ++i) {
            const Vector3 corner =
                target.MultiplyPoint3x4({i & 1 ? 0.5f : -0.5f, i & 2 ? 0.5f : -0.5f, i & 4 ? 0.5f : -0.5f});
            const Vector3 seen = box.rotation.Inverse() * (corner - box.position);
            reach = {std::max(reach.x, seen.x), std::max(reach.y, seen.y), std::max(reach.z, seen.z)};
        }
        EXPECT_NEAR(reach.x, box.scale.x, 0.001f);
        EXPECT_NEAR(reach.y, box.scale.y, 0.001f);
        EXPECT_NEAR(reach.z, box.scale.z, 0.001f);
    }
}

TEST_F(ArenaTest, ShadowMapHasTheProportionsOfItsBox) {
    SceneObject& sun = engine.scenes.Create("sun");
    auto& light = sun.Add<Light>();
    SceneObject& place = engine.scenes.Create("probe");
    auto& probe = place.Add<Utils::ShadowProbeUtil>();
    const auto bake = [&](Vector3 direction, Vector3 box) {
        sun.transform.localRotation = Quaternion::LookRotation(direction);
        place.transform.localScale = box;
        probe.BakeShadowMap();
        return probe.ShadowMap();
    };
    EXPECT_EQ(bake(Vector3(0, -1, 0), {10, 2, 4}), nullptr);  // no shadow map without a sun
    probe.sun = &light;
    auto map = bake({0, -1, 0}, {10, 2, 4});
    ASSERT_TRUE(map);
    EXPECT_EQ(std::max(map->Width(), map->Height()), 512);
    EXPECT_NEAR(std::min(map->Width(), map->Height()), 512 * 0.4f, 1.0f);
    EXPECT_EQ(stage.rendering.Globals().Get<std::shared_ptr<const Texture>>("_shadowProbeMap"), map);
    map.reset();
    EXPECT_EQ(bake({0, 0, 1}, {10, 0, 0}), nullptr);  // no shadow map for a box without any area
    bake({0, -1, 0}, {10, 2, 4});
    place.DestroyNow();
    EXPECT_FALSE(stage.rendering.Globals().Find("_shadowProbeMap"));
    EXPECT_FALSE(engine.scenes.FindFirst<Camera>());
}

TEST_F(ArenaTest, ShadowMapIsRenderedAgainInCaseTheDriverLosesIt) {
    Utils::CreateArena(engine.scenes.Active());
    const auto rendersShadows = [this] {
        clock->Advance(0.1);
        engine.RunFrame();
        return std::ranges::any_of(
            static_cast<RecordedGraphics&>(stage.rendering.Graphics()).Frame(),
            [](const auto& pass) { return !pass.calls.empty() && pass.calls.front().shader == "DepthBake"; });
    };
    EXPECT_TRUE(rendersShadows());
    EXPECT_FALSE(rendersShadows());
    int frames = 0;
    while (frames < 100 && !rendersShadows()) ++frames;
    EXPECT_LT(frames, 100);
}

TEST_F(ArenaTest, ShippedArenaHasShadowsAndTintedSpectators) {
    SceneObject& arena = Utils::CreateArena(engine.scenes.Active());
    engine.RunFrame();
    EXPECT_TRUE(arena.GetInChildren<Utils::ShadowProbeUtil>()->ShadowMap());
    std::vector<MeshRenderer*> crowd;
    arena.GetInChildren<Utils::AudienceTintUtil>()->Object().CollectInChildren(crowd);
    size_t tinted = 0, blocks = 0;
    for (const MeshRenderer* renderer : crowd) {
        if (renderer->Object().name.find("Crowd") == std::string::npos) continue;
        ++blocks;
        tinted += renderer->values.Find("_LightmapColor") != nullptr;
    }
    EXPECT_GT(blocks, 30u);
    EXPECT_EQ(tinted, blocks);
}

TEST_F(ArenaTest, CameraFlashesComeOnlyFromSpectators) {
    for (const char* name : {"Garden", "Practice"}) {
        SceneObject& arena = Utils::CreateArena(engine.scenes.Active(), name);
        std::vector<Vector3> people, flashes;
        std::vector<MeshRenderer*> renderers;
        arena.Find("Audience")->CollectInChildren(renderers);
        for (const MeshRenderer* renderer : renderers) {
            const SceneObject& object = renderer->Object();
            const bool isCrowd = object.name.find("Crowd") != std::string::npos;
            if (!renderer->mesh || (!isCrowd && object.name != "Lights")) continue;
            for (const Vertex& vertex : renderer->mesh->vertices) {
                (isCrowd ? people : flashes).push_back(object.transform.ToWorld(vertex.position));
            }
        }
        EXPECT_EQ(flashes.empty(), people.empty()) << name;
        for (const Vector3 flash : flashes) {
            EXPECT_TRUE(std::ranges::any_of(people, [&](Vector3 place) { return Distance(place, flash) < 0.3f; }))
                << name;
        }
        arena.DestroyNow();
    }
}

}  // namespace
