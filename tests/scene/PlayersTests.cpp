#include <gtest/gtest.h>

#include "stage/Stage.h"

using namespace Platform;

namespace {

// Checks the game's player model in every frame of every animation.
class PlayersTest : public testing::Test {
protected:
    void SetUp() override {
        for (const std::string& name : clips->bones) {
            bones.push_back(player.Find(name));
            ASSERT_TRUE(bones.back()) << name;
        }
    }
    void Show(const SkeletonPose& frame) {
        for (size_t i = 0; i < bones.size(); ++i) bones[i]->transform.localRotation = frame.rotations[i];
        bones[0]->transform.localPosition = frame.position;
    }

    Engine engine{std::make_unique<ManualClock>()};
    Stage& stage = Stage::Create(engine, {.display = StageSettings::Display::None});
    SceneObject& player = stage.assets.LoadModel("Alma")->Instantiate(engine.scenes.Create("players"));
    const std::shared_ptr<const AnimationClips> clips = stage.assets.LoadClips("Player");
    std::vector<SceneObject*> bones;
};

TEST_F(PlayersTest, NoArmPassesThroughAFace) {
    const auto place = [&](const char* name) { return player.Find(name)->transform.Position(); };
    constexpr float HeadRadius = 0.17f, Wrist = 0.03f;
    for (const auto& [name, clip] : clips->clips) {
        for (const SkeletonPose& frame : clip.frames) {
            Show(frame);
            const Transform& neck = player.Find("Head_JNT")->transform;
            const Vector3 head = neck.Position() + neck.Rotation() * Vector3{0, 0.19f, 0.01f};
            for (const std::string side : {"R_", "L_"}) {
                const Vector3 elbow = place((side + "Lower_Arm_JNT").c_str()),
                              hand = place((side + "Hand_JNT").c_str());
                for (const Vector3 point : {Lerp(elbow, hand, 0.5f), hand}) {
                    ASSERT_GT((point - head).Magnitude(), HeadRadius + Wrist)
                        << side << " in " << name << " at frame " << &frame - clip.frames.data();
                }
            }
        }
    }
}

// Checks all animations except strokes, because players change their grip on the racket during a stroke. Strokes are
// recognized by the curve "NonDominantHandIK", which no other animation has.
TEST_F(PlayersTest, HandsTurnSmoothlyBetweenFrames) {
    const float most = std::cos(0.5f * 60.0f * Mathf::Deg2Rad);  // a turn of 60 degrees
    const auto handIn = [&](const SkeletonPose& frame) {
        Show(frame);
        return player.Find("R_Hand_JNT")->transform.Rotation();
    };
    for (const auto& [name, clip] : clips->clips) {
        if (clip.curves.contains("NonDominantHandIK")) continue;
        for (size_t i = 1; i < clip.frames.size(); ++i) {
            const Quaternion turn = handIn(clip.frames[i - 1]).Inverse() * handIn(clip.frames[i]);
            EXPECT_GT(std::abs(turn.w), most) << "in " << name << " at frame " << i;
        }
    }
}

}  // namespace
