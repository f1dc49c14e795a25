#include "CourtFixture.h"
#include "court/presentation/cameras/ICamera.h"
#include "court/presentation/surroundings/AmbiencePlayer.h"
#include "court/presentation/surroundings/CollisionSurfaceType.h"
#include "court/presentation/surroundings/CountdownTimerController.h"
#include "court/presentation/surroundings/ECSInterpolationSystem.h"
#include "court/presentation/surroundings/QualityLODController.h"
#include "ecs/generated/components/court_view.h"
#include "ecs/generated/components/hud.h"
#include "scene/quality/QualityUtil.h"

using namespace Gameplay;
using Platform::SceneObject;
using Platform::Vector3;
using testing::ElementsAre;

namespace {

class SurroundingsTest : public CourtFixture {};

TEST_F(SurroundingsTest, TimerComponentControlsItsVisual) {
    auto& timer = Create<CountdownTimerController>("CountdownTimer");
    SceneObject& player = engine.scenes.Create("Player");
    player.transform.localPosition = {1, 0, -12};
    eye.transform.localRotation = Platform::Quaternion::AngleAxis(90.0f, Vector3::Up);
    timer.Setup(eye, player);

    GameEntity* entity = contexts.game().CreateEntity();
    entity->AddECSCountdownTimer(&timer, 3, true);
    Frame();
    EXPECT_EQ(timer.Object().transform.Position(), (Vector3{1, 2.4f, -12}));
    EXPECT_NEAR(timer.Object().transform.Forward().x, 1.0f, 1e-5f) << "the timer has the same direction as the camera";
    EXPECT_EQ(entity->eCSCountdownTimer().Countdown(), 3);
    entity->eCSCountdownTimer().SetCountdown(2);
    entity->eCSCountdownTimer().SetVisible(false);
    EXPECT_EQ(timer.Object().GetInChildren<Platform::Text>(true)->GetText(), "2");
    EXPECT_FALSE(timer.Visible());
    timer.Object().DestroyNow();
    EXPECT_FALSE(entity->eCSCountdownTimer().Visual);
}

TEST_F(SurroundingsTest, InterpolationRatioDeterminesTheDrawnPosition) {
    GameEntity* entity = contexts.game().CreateEntity();
    SceneObject& shown = engine.scenes.Create("Ball");
    entity->AddECSPosition({10, 0, 0});
    entity->AddECSRootTransform(&shown);
    ECSInterpolationSystem system(contexts.game());
    for (const auto& [ratio, x] : {std::pair(0.25f, 2.5f), {-1.0f, 2.5f}, {3.0f, 10.0f}}) {
        entity->ReplaceECSInterpolation(ratio);
        system.Execute();
        EXPECT_EQ(shown.transform.localPosition.x, x);
    }
}

TEST_F(SurroundingsTest, DetailLevelFollowsQualitySetting) {
    SceneObject &holder = engine.scenes.Create("Tree"), &low = holder.CreateChild("Low"),
                &high = holder.CreateChild("High");
    auto& detail = holder.Add<QualityLODController>();
    detail.low = &low;
    detail.high = &high;
    const auto shown = [&](int level) {
        Utils::QualityUtil::SetQuality(engine, level);
        return std::pair(low.IsActive(), high.IsActive());
    };
    EXPECT_EQ(shown(0), std::pair(true, false));
    EXPECT_EQ(shown(1), std::pair(false, false)) << "there is no object for medium quality";
    EXPECT_EQ(shown(2), std::pair(false, true));
    detail.SetEnabled(false);
    EXPECT_EQ(shown(0), std::pair(false, true));
}

TEST(CollisionSurfaceTypeTest, SurfaceIsFoundByTagAndTerrain) {
    using namespace CollisionSurfaceTypeExtensionUtil;
    EXPECT_EQ(GetSurfaceType("NetStripe"), CollisionSurfaceType::NetStripe);
    EXPECT_EQ(GetSurfaceType("net"), CollisionSurfaceType::Default);
    EXPECT_EQ(GetSurfaceFromTerrain(TerrainType::Hard), CollisionSurfaceType::Concrete);
    EXPECT_EQ(GetSurfaceFromTerrain(static_cast<TerrainType>(3)), CollisionSurfaceType::Default);
    EXPECT_EQ(GetString(CollisionSurfaceType::Clay), "Clay");
    EXPECT_EQ(GetString(static_cast<CollisionSurfaceType>(9)), "Default");
}

struct RecordedAmbience final : Audio::IArenaAmbience {
    std::vector<std::string> log;
    void PlayArenaAmbience(SceneObject&) override { log.push_back("arena"); }
    void StopArenaAmbience(SceneObject*) override { log.push_back("no arena"); }
    void PlayCrowdLoops(SceneObject&) override { log.push_back("crowd"); }
    void StopCrowdLoops(SceneObject*) override { log.push_back("no crowd"); }
    void ResetAllRTCP() override { log.push_back("reset"); }
};

TEST_F(SurroundingsTest, AmbienceStopsWhenTheArenaIsDestroyed) {
    const auto heard = std::make_shared<RecordedAmbience>();
    for (const bool plays : {false, true}) {
        SceneObject& place = engine.scenes.Create("CrowdAmbience");
        auto& player = place.Add<AmbiencePlayer>();
        player.Setup(heard, eye);
        if (plays) player.Play();
        place.DestroyNow();
    }
    EXPECT_THAT(heard->log, ElementsAre("arena", "crowd", "reset", "no arena", "no crowd"));
}

}  // namespace
