#include "core/bundles/AssetFolder.h"
#include "court/presentation/CourtTemplates.h"
#include "court/presentation/characters/cinematic/MatchmakingCinematicController.h"
#include "scene/arenas/TourAssetsManager.h"
#include "stage/ui/drawing/Picture.h"
#include "tests/court/presentation/characters/CharacterFixture.h"

using namespace Gameplay;
using Platform::Vector3;
namespace Parameter = AnimatorHash::Player;

namespace {

class CinematicTest : public CharacterFixture {
protected:
    void PassTo(double moment) {
        while (engine.time.time < moment) Frame();
    }
};

TEST_F(CinematicTest, CinematicShowsTwoPlayersHittingForehands) {
    const GameEntity &a = AddPlayer(1, {3, 0, 0}), &b = AddPlayer(2, {40, 0, 0});
    auto& cinematicA = Create<CharacterMatchmakingCinematicController>("MatchmakingCinematicCamera");
    auto& cinematicB = Create<CharacterMatchmakingCinematicController>("MatchmakingCinematicCamera");
    auto& image = engine.scenes.Create("Versus").Add<Platform::Picture>();
    image.SetMaterial(stage.assets.CreateMaterial("Ui"));
    MatchmakingCinematicController versus(image);
    versus.SetupCharacterA(VisualOf(a), {0.3f, 0.6f, 9.0f}, cinematicA);
    versus.SetupCharacterB(VisualOf(b), {0.7f, 0.6f, 0.0f}, cinematicB);
    EXPECT_TRUE(image.GetMaterial()->values.Find("_TexA"));
    EXPECT_TRUE(image.GetMaterial()->values.Find("_TexB"));

    Frame();
    const double begin = engine.time.time;
    versus.Play();
    PassTo(begin + 0.3);
    const auto* camera = cinematicA.Object().GetInChildren<Platform::Camera>();
    const Vector3 seen = camera->WorldToScreenPoint(Vector3{3, 1.25f, 0});
    const Platform::Rect picture = camera->PixelRect();
    EXPECT_NEAR(seen.x / picture.width, 0.3f, 0.01f);
    EXPECT_NEAR(seen.y / picture.height, 0.4f, 0.01f) << "screen heights are measured from the bottom";
    const Vector3 eye = camera->Object().transform.Position();

    PassTo(begin + 0.68);
    EXPECT_TRUE(Is(a, Parameter::Prepare));
    EXPECT_FALSE(Is(a, Parameter::Swing));
    EXPECT_GT(VisualOf(a).Animator().GetFloat(Parameter::Time), 0.8f);
    PassTo(begin + 0.76);
    EXPECT_TRUE(Is(a, Parameter::Swing));
    EXPECT_GT(Distance(camera->Object().transform.Position(), eye), 0.3f) << "the camera moves";
    PassTo(begin + 1.5);
    EXPECT_FALSE(Is(a, Parameter::Swing));
    EXPECT_FALSE(Is(b, Parameter::Prepare));
}

// The arena's data file contains the name of a camera for each tour.
TEST_F(CinematicTest, CinematicCameraIsFoundByTour) {
    CourtTemplates(engine);  // registers behaviours that the camera needs
    const Gameplay::AssetBundleWrapper assets = Gameplay::UnpackedBundle("");
    const Metagame::TourAssetsManager tours(engine, assets,
                                            assets.ReadAsset<Metagame::ArenaAssetsCollection>("ArenaAssets"));
    const Platform::SceneObject* camera = tours.CreateMatchmakingCinematicCameraPrefab("Tour1");
    ASSERT_TRUE(camera);
    EXPECT_TRUE(camera->Get<CharacterMatchmakingCinematicController>());
    EXPECT_FALSE(tours.CreateMatchmakingCinematicCameraPrefab("no tour"));
}

}  // namespace
