#include "court/presentation/characters/FigurePlacement.h"
#include "court/presentation/characters/rig/CharacterMenuVisualController.h"
#include "scene/art/ItemAssetsManager.h"
#include "tests/court/presentation/characters/CharacterFixture.h"

using namespace Gameplay;
using Platform::SceneObject;
using Platform::Vector3;
namespace Parameter = AnimatorHash::Player;

namespace {

class CharacterTest : public CharacterFixture {};

TEST_F(CharacterTest, ResetKeepsTheDominantHand) {
    CharacterVisual& visual = VisualOf(AddPlayer(1, {0, 0, -10}, true));
    visual.SetBummer(true);
    visual.SetLookDirection(0.5f);
    EXPECT_EQ(visual.Animator().GetFloat(Parameter::LookDirection), -0.5f);
    visual.ResetAnimatorParameters();
    EXPECT_FALSE(visual.GetBummer());
    EXPECT_TRUE(visual.GetLeftHanded());
    EXPECT_EQ(visual.Animator().GetFloat(Parameter::LeftHandedFloat), -1.0f);
}

TEST_F(CharacterTest, StateIsTranslatedToAnimatorParameters) {
    CharacterVisual& visual = VisualOf(AddPlayer(1, {0, 0, -10}));
    const auto tired = [&](float stamina) {
        visual.SetStamina(stamina);
        return visual.Animator().GetLayerWeight(AnimatorHash::Layers::AdditiveLayer);
    };
    EXPECT_EQ(tired(1.0f), 0.0f);
    EXPECT_EQ(tired(0.2f), 0.5f);
    const auto idle = [&](bool closeToNet, bool receives, bool serves) {
        visual.SetIdleIndex(closeToNet, receives, serves);
        return visual.Animator().GetFloat(Parameter::IdleIndex);
    };
    EXPECT_EQ(idle(true, true, true), -1.0f);
    EXPECT_EQ(idle(true, false, true), 2.0f);
    EXPECT_EQ(idle(true, false, false), 1.0f);
    const auto drawn = [&](int32_t seed) {
        visual.SetRandomSeed(seed);
        return visual.Animator().GetInteger(Parameter::Random);
    };
    EXPECT_EQ(drawn(77), drawn(77));
    EXPECT_NE(drawn(77), drawn(78));
    visual.SetInGame(true);
    EXPECT_FALSE(visual.Animator().GetBool(Parameter::InGame));
}

TEST_F(CharacterTest, CharacterWearsEquippedItems) {
    SceneObject& object = engine.scenes.Create("Player");
    auto& rig = AddRig(object, "Alma", "Player", false);
    Equip(rig, {.wristband = "WristbandPlain", .armband = "models/WristbandPlainArmband.png"});
    Equip(rig, {.shoes = "ShoesSprint"});
    Frame();
    EXPECT_EQ(rig.currentShoeMeshRenderer->Object().Parent()->name, "ShoesSprint");
    EXPECT_FALSE(object.Find("ShoesCanvas/Shoes")) << "the old shoes must be gone";
    for (const auto& bone : rig.currentShoeMeshRenderer->bones) {
        EXPECT_EQ(bone.Get(), object.Find(bone->name)) << "the shoes use the character's own bones";
    }
    EXPECT_TRUE(rig.currentBodyMeshRenderer->materials[0]->HasKeyword("_ELEMENT_MAP_ON"));
    rig.SetArmbandTexture(nullptr);
    EXPECT_FALSE(rig.currentBodyMeshRenderer->materials[0]->HasKeyword("_ELEMENT_MAP_ON"));

    Equip(rig, {.shoes = "ShoesGlide", .traits = {.LockCustomizations = true}});
    EXPECT_EQ(rig.currentShoeMeshRenderer->Object().Parent()->name, "ShoesSprint");
}

TEST_F(CharacterTest, OutfitCanReplaceTheRacket) {
    const auto racketWith = [this](const char* skin) {
        const auto& art = Metagame::ItemAssetsManager::Of(engine);
        return CharacterOutfit::Of(engine, art.GetVisualItemAssets({"character-farid", "racket-cannon"}, skin)).racket;
    };
    EXPECT_EQ(racketWith(""), "RacketCannon");
    EXPECT_EQ(racketWith("skin-farid-royal"), "FaridRoyalRacket");
}

TEST_F(CharacterTest, CharacterHoldsItsPropInMenus) {
    SceneObject& object = engine.scenes.Create("Player");
    auto& rig = AddRig(object, "Alma", "PlayerMenu", false);
    Equip(rig, {.traits = {.useProp = true, .leftHandProp = "Ball"}});
    const size_t before = rig.ballSlotOnHand->Children().size();
    auto& visual = object.Add<CharacterMenuVisualController>();
    visual.SetCharacterCustomization(rig);
    Frame();
    EXPECT_EQ(rig.ballSlotOnHand->Children().size(), before + 1);
}

TEST_F(CharacterTest, RacketIsInTheDominantHand) {
    for (const bool leftHanded : {false, true}) {
        SceneObject& object = engine.scenes.Create("Player");
        auto& rig = AddRig(object, "Alma", "Player", leftHanded);
        EXPECT_EQ(rig.GetArmChain(true)[4]->name, leftHanded ? "L_Hand_JNT" : "R_Hand_JNT");
        EXPECT_EQ(rig.GetArmChain(false)[5]->name, leftHanded ? "R_ArmBendGoal_U" : "L_ArmBendGoal_U");
        EXPECT_EQ(rig.racketParent.Get(), rig.GetRacketStrokeTarget().Parent()->Parent());
    }
}

TEST_F(CharacterTest, FeetDoNotSlideWhileRunning) {
    constexpr int MostStepsInASecond = 6;
    for (const float speed : {2.0f, 3.5f, 5.0f, 7.0f, 9.0f}) {
        SceneObject& object = engine.scenes.Create("Player");
        CharacterVisual& visual = AddGameplayCharacter(object, {}, false, config.AnimationMetadata);
        visual.SetInGame(false);
        visual.SetMoving(true);
        float slid = 0.0f, way = 0.0f;
        int steps = 0;
        for (int frame = 0; frame < 160; ++frame) {
            constexpr float Seconds = 1.0f / 60.0f, OnGround = 0.1f;
            std::array<Vector3, 2> feet;
            const auto find = [&](size_t i) {
                return object.Find(i ? "R_Foot_JNT" : "L_Foot_JNT")->transform.Position();
            };
            for (size_t i = 0; i < 2; ++i) feet[i] = find(i);
            object.transform.localPosition.z += speed * Seconds;
            visual.SetRunSpeed(4.0f, false);
            Frame(Seconds);
            if (frame < 40) continue;
            steps += (feet[0].y < feet[1].y) != (find(0).y < find(1).y);
            for (size_t i = 0; i < 2; ++i) {
                if (feet[i].y > OnGround || find(i).y > OnGround) continue;
                slid += Distance(find(i), feet[i]);
                way += speed * Seconds;
            }
        }
        EXPECT_LT(slid, 0.2f * way) << "at " << speed << " m/s";
        EXPECT_LE(steps, 2 * MostStepsInASecond) << "at " << speed << " m/s";
        object.Destroy();
    }
}

TEST_F(CharacterTest, SideStepsMatchTheDirection) {
    CharacterVisual& visual = VisualOf(AddPlayer(1, {0, 0, -10}));
    Platform::Transform& place = visual.Object().transform;
    for (const bool showsFaceToCamera : {false, true}) {
        place.localRotation = Platform::Quaternion::AngleAxis(showsFaceToCamera ? 180.0f : 0.0f, Vector3::Up);
        for (int i = 0; i < 6; ++i) {
            place.localPosition.x += 0.02f;
            Frame();
        }
        visual.SetSideWalkSpeed(4.0f);
        EXPECT_EQ(visual.Animator().GetFloat(Parameter::SideWalkSpeed) > 0.0f, !showsFaceToCamera);
    }
}

TEST_F(CharacterTest, ChestStaysStillWhileRunningBackwards) {
    constexpr float MostDegrees = 20.0f;  // per frame
    CharacterVisual& visual = VisualOf(AddPlayer(1, {0, 0, -10}));
    Platform::Transform& place = visual.Object().transform;
    const SceneObject& chest = *visual.Object().Find("Spine2_JNT");
    visual.SetInGame(false);
    visual.SetMoving(true);
    for (int frame = 0; frame < 120; ++frame) {
        const Vector3 before = chest.transform.Forward();
        place.localPosition += Vector3{frame < 60 ? 0.01f : -0.01f, 0, -0.05f};
        visual.SetRunSpeed(4.0f, false);
        Frame(1.0f / 60.0f);
        EXPECT_LT(Angle(before, chest.transform.Forward()), MostDegrees) << frame;
    }
}

TEST_F(CharacterTest, RacketStaysAwayFromHeadWhenLookingBack) {
    constexpr float OfHeadAndStrings = 0.3f, ToMiddleOfHead = 0.2f;
    CharacterVisual& visual = VisualOf(AddPlayer(1, {0, 0, -10}));
    const SceneObject &head = visual.HeadJoint(), &strings = *visual.Object().Find("RacketStrokeIK_U");
    visual.SetInGame(false);
    visual.SetMoving(true);
    for (const float direction : {-1.6f, 1.6f}) {
        visual.SetLookDirection(direction);
        for (int frame = 0; frame < 90; ++frame) {
            visual.Object().transform.localPosition.z += 0.06f;
            visual.SetRunSpeed(3.4f, false);
            Frame(1.0f / 60.0f);
            const Vector3 middle = head.transform.Position() + head.transform.Up() * ToMiddleOfHead;
            EXPECT_GT(Distance(strings.transform.Position(), middle), OfHeadAndStrings) << direction << ", " << frame;
        }
    }
}

TEST_F(CharacterTest, ThunderStringShowsAfterimagesOfThePlayer) {
    SceneObject& object = engine.scenes.Create("Player");
    CharacterVisual& visual =
        AddGameplayCharacter(object, {.strings = "StringThunder"}, false, config.AnimationMetadata);
    const auto find = [&]() -> const SceneObject* {
        const auto& roots = engine.scenes.Active().Roots();
        const auto found = std::ranges::find_if(roots, [](const auto& root) { return root->name == "Body Ghost"; });
        return found == roots.end() ? nullptr : found->get();
    };
    const SceneObject* holder = find();
    ASSERT_TRUE(holder);
    const auto seen = [&] {
        return std::ranges::count_if(holder->Children(), [](const auto& ghost) { return ghost->IsActive(); });
    };
    EXPECT_EQ(seen(), 0);
    visual.RunGhostEffect(0.2f);
    EXPECT_EQ(seen(), 1) << "the first ghost appears at once";
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_GE(seen(), 3);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_EQ(seen(), 0);
    object.DestroyNow();
    Frame();
    EXPECT_FALSE(find());
}

// In the match's simulation, players reach full speed within one step. The character models, however, must speed up and
// slow down gradually.
TEST_F(CharacterTest, CharacterSpeedsUpAndSlowsDownGradually) {
    constexpr float Fastest = 8.0f, MostInAFrame = 3.0f;  // in m/s
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    SceneObject& object = VisualOf(player).Object();
    SceneObject& figure = VisualOf(player).Animator().Object();
    float speed = 0.0f;
    for (int frame = 0; frame < 90; ++frame) {
        const float before = figure.transform.Position().z, lastSpeed = speed;
        if (frame >= 10 && frame < 40) object.transform.localPosition.z += Fastest / 60.0f;
        Frame(1.0f / 60.0f);
        speed = (figure.transform.Position().z - before) * 60.0f;
        if (frame > 2) {
            EXPECT_LT(std::abs(speed - lastSpeed), MostInAFrame) << frame;
        }
        if (frame == 39) {
            EXPECT_NEAR(speed, Fastest, 0.5f);
        }
    }
    EXPECT_NEAR(speed, 0.0f, 0.1f);
}

// If the match server corrects a player's position, the character model must glide to the new position instead of
// appearing there suddenly.
TEST_F(CharacterTest, CharacterGlidesToACorrectedPosition) {
    GameEntity& player = AddPlayer(1, {0, 0, -10});
    SceneObject& object = VisualOf(player).Object();
    SceneObject& figure = VisualOf(player).Animator().Object();
    constexpr float Running = 3.5f / 60.0f;
    const auto run = [&](float correction = 0.0f) {
        const Vector3 before = figure.transform.Position();
        object.transform.localPosition.x += Running + correction;
        Frame();
        return Distance(before, figure.transform.Position());
    };
    for (int i = 0; i < 3; ++i) run();
    for (int i = 0; i < 10; ++i) EXPECT_LT(run(), 0.1f);
    EXPECT_LT(run(-0.8f), 0.2f);
    for (int i = 0; i < 40; ++i) EXPECT_LT(run(), 0.2f);
    const Vector3 atEase = figure.transform.localPosition;
    EXPECT_LT(std::abs(atEase.x), 0.02f);
    // When players are placed for a serve, they must be there immediately. So if the distance is long, the character
    // model must teleport instead of gliding.
    object.transform.localPosition.x += 5.0f;
    Frame();
    EXPECT_LT(Distance(figure.transform.localPosition, atEase), 0.02f);
}

}  // namespace
