/*
 * Runs animators, clip players, timelines and the arm solver on a clock that the test moves by
 * hand, and compares the resulting transforms, states and events. The first tests write small door
 * animations to a temporary folder, where each position can be worked out on paper. The later ones
 * load the game's own player animations by a relative path, so they must run from a directory that
 * contains the assets folder. Changes to parameters take effect with the next Frame, or with
 * Update(0) if no time may pass.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "core/bundles/AssetFolder.h"
#include "platform/loop/Engine.h"
#include "stage/animation/Animator.h"
#include "stage/animation/ArmIK.h"
#include "stage/animation/ClipPlayer.h"
#include "stage/animation/Timeline.h"
#include "tests/core/TemporaryFolder.h"

using namespace Platform;
using testing::ElementsAre;

namespace {

class AnimationTest : public testing::Test {
protected:
    // The temporary stream is closed at the end of the statement, so the file is complete before a
    // loader opens it.
    void Write(const std::string& name, const std::string& text) { std::ofstream(folder / name) << text; }
    // The clock must move first, because the frame plays the animations by the time that has
    // passed since the previous one.
    void Frame(double seconds) {
        clock->Advance(seconds);
        engine.RunFrame();
    }

    // Adds an animated player with the same bones as the game's player model. For simplicity, each bone is the parent
    // of the next one.
    Animator& AddPlayer(const std::string& name) {
        const auto controller = AnimatorController::Load(Marrowvale::AssetFolder("assets/animations"), name);
        // The list starts with the door itself, so there is a parent for the first bone. The bones
        // are created before the Animator is added to their root.
        for (const std::string& bone : controller->animations->bones) bones.push_back(&bones.back()->CreateChild(bone));
        return object.Add<Animator>(controller);
    }

    const TemporaryFolder folder;
    // The engine owns the clock. This pointer only serves to advance it, and is declared first
    // because the engine's initializer needs it.
    ManualClock* clock = new ManualClock;
    Engine engine{std::unique_ptr<Clock>(clock)};
    SceneObject& object = engine.scenes.Create("door");
    std::vector<SceneObject*> bones{&object};
    std::vector<std::string> log;
};

// An empty path stands for the animated object itself. Open lifts it by 2 in half a second, so its
// height is 4 times the clip time. Wave lists its events out of order on purpose: they must still
// be raised by time. The trailing commas are accepted by the loader.
constexpr const char* DoorClips = R"({
    "Closed": { "length": 1, "tracks": [{ "path": "", "property": "position.y", "curve": [[0, 0]] }] },
    "Open": {
        "length": 0.5,
        "tracks": [{ "path": "", "property": "position.y", "curve": [[0, 0], [0.5, 2]] }],
        "events": [{ "time": 0.25, "name": "Creak" }],
    },
    "Wave": { "length": 1, "loop": true, "tracks": [], "events": [{ "time": 0.5, "name": "Top" }, { "time": 0, "name": "Turn" }] },
})";

// Open plays at the speed given by Force. Its way back needs the trigger Shut and, because of
// "after", a clip that has played through once. With 0 seconds, both transitions switch without
// blending. A test below replaces pieces of this text, so their spelling and spacing must match
// there.
constexpr const char* DoorController = R"({
    "clips": "Door",
    "parameters": { "Open": 0, "Shut": 0, "Force": 1 },
    "triggers": ["Shut"],
    "layers": [{
        "name": "Base",
        "states": [{ "name": "Closed", "clip": "Closed" }, { "name": "Open", "clip": "Open", "speedBy": "Force" }],
        "transitions": [
            { "from": "Closed", "to": "Open", "when": ["Open", "Force > 0.5"], "seconds": 0 },
            { "from": "Open", "to": "Closed", "when": ["Shut"], "after": 1, "seconds": 0 },
        ],
    }],
})";

TEST_F(AnimationTest, TransitionsFollowParametersAndConsumeTriggers) {
    Write("Door.clips.json", DoorClips);
    Write("Door.json", DoorController);
    auto& animator = object.Add<Animator>(AnimatorController::Load(Marrowvale::AssetFolder(folder.path), "Door"));
    const auto events = animator.onClipEvent.Add([&](const std::string& name) { log.push_back(name); });
    const auto exits = animator.onStateExit.Add(
        [&](int32_t state) { log.push_back(state == AnimatorId("Open") ? "left Open" : "left Closed"); });

    // The door is told to open, but 0.4 does not exceed the 0.5 that the transition demands.
    animator.SetFloat(AnimatorId("Force"), 0.4f);
    animator.SetBool(AnimatorId("Open"), true);
    Frame(0.1);
    EXPECT_EQ(animator.CurrentState(), AnimatorId("Closed"));
    animator.SetFloat(AnimatorId("Force"), 2.0f);
    Frame(0.1);
    EXPECT_EQ(animator.CurrentState(), AnimatorId("Open"));
    // Clearing Open does not close the door, but it keeps the door from opening again once it is
    // closed.
    animator.SetBool(AnimatorId("Open"), false);
    animator.SetTrigger(AnimatorId("Shut"));
    Frame(0.1);  // plays at double speed
    // The state was entered at the end of the previous frame, at clip time 0. Now 0.1 seconds at
    // speed 2 make 0.2 seconds of the clip, and 0.2 * 4 is 0.8.
    EXPECT_NEAR(object.transform.localPosition.y, 0.8f, 1e-4f);
    EXPECT_TRUE(animator.GetBool(AnimatorId("Shut")));  // the trigger stays set until the door is fully open
    // The clip would reach 0.2 + 0.4 = 0.6 seconds, which is past its end at 0.5. It passes Creak
    // at 0.25 on the way, and then the waiting trigger is used up.
    Frame(0.2);
    EXPECT_EQ(animator.CurrentState(), AnimatorId("Closed"));
    EXPECT_FALSE(animator.GetBool(AnimatorId("Shut")));
    EXPECT_THAT(log, ElementsAre("left Closed", "Creak", "left Open"));

    // The start is a fraction of the clip: half of 0.5 seconds is 0.25, where the height is 1.
    // Update(0) applies the pose without moving the clock.
    animator.Play(AnimatorId("Open"), 0, 0.5f);
    animator.Update(0.0f);
    EXPECT_NEAR(object.transform.localPosition.y, 1.0f, 1e-4f);
    // Rebind restores the parameters' initial values from the controller, as well as the first
    // state.
    animator.Rebind();
    EXPECT_EQ(animator.GetFloat(AnimatorId("Force")), 1.0f);
    EXPECT_EQ(animator.CurrentState(), AnimatorId("Closed"));
}

TEST_F(AnimationTest, InvalidReferencesInAControllerAreReported) {
    Write("Door.clips.json", DoorClips);
    // Loads the controller with one piece of text replaced, and returns the error message, or an
    // empty text if loading succeeds. Each call starts from the unchanged text, so the errors do
    // not add up. A piece that does not occur makes replace throw std::out_of_range, which ends
    // the test.
    const auto load = [&](const std::string& from, const std::string& to) -> std::string {
        std::string text = DoorController;
        text.replace(text.find(from), from.size(), to);
        Write("Door.json", text);
        try {
            AnimatorController::Load(Marrowvale::AssetFolder(folder.path), "Door");
            return "";
        } catch (const DataError& error) {
            return error.what();
        }
    };
    EXPECT_THAT(load(R"("clip": "Open")", R"("clip": "Opens")"),
                testing::HasSubstr("Door.json: there is no clip Opens"));
    // The word "after" is part of the pattern because the list of triggers also contains ["Shut"]
    // and comes first.
    EXPECT_THAT(load(R"(["Shut"], "after")", R"(["Shot"], "after")"), testing::HasSubstr("there is no parameter Shot"));
    EXPECT_THAT(load(R"("from": "Open")", R"("from": "Ajar")"), testing::HasSubstr("there is no state or group Ajar"));
}

TEST_F(AnimationTest, LoopRaisesItsEventsInEveryRound) {
    Write("Door.clips.json", DoorClips);
    auto& player = object.Add<ClipPlayer>(AnimationClips::Load(Marrowvale::AssetFolder(folder.path), "Door"));
    const auto events = player.onClipEvent.Add([&](const std::string& name) { log.push_back(name); });
    EXPECT_FALSE(player.Play("Slam"));
    ASSERT_TRUE(player.Play("Wave"));
    // Seven frames make 1.75 seconds. The events fall at 0, 0.5, 1 and 1.5, and the next one would
    // come at 2.
    for (int i = 0; i < 7; ++i) Frame(0.25);
    EXPECT_THAT(log, ElementsAre("Turn", "Top", "Turn", "Top"));
    object.transform.localPosition.y = 5.0f;
    player.Play("Open");
    EXPECT_EQ(object.transform.localPosition.y, 0.0f) << "the clip must apply its first frame at once";
    Frame(0.3);
    EXPECT_TRUE(player.IsPlaying("Open"));
    // After 0.6 seconds the clip of 0.5 seconds has ended, and the object keeps its last height.
    Frame(0.3);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_NEAR(object.transform.localPosition.y, 2.0f, 1e-5f);
}

// Writes each call from the timeline to a shared log, so that a test can check the order across
// several clips. The log is held by reference and must outlive the clip.
struct LoggingClip : ITimelineClip {
    LoggingClip(std::vector<std::string>& log, std::string name) : log(log), name(std::move(name)) {}
    void OnTimelineStart() override { log.push_back(name + " ready"); }
    void OnClipStart() override { log.push_back(name + " starts"); }
    void OnClipFrame(double time, double) override {
        // Times are logged as whole hundredths, so 0.25 becomes 25 and rounding errors do not
        // matter.
        log.push_back(name + " " + std::to_string(std::lround(time * 100)));
    }
    void OnTimelineStop() override { log.push_back(name + " ends"); }
    std::vector<std::string>& log;
    std::string name;
};

TEST_F(AnimationTest, TimelineCallsClipsWithTheirLocalTimes) {
    auto timeline = std::make_shared<Timeline>();
    timeline->entries = {{0.0, 0.5, std::make_shared<LoggingClip>(log, "a")},
                         {0.25, 0.75, std::make_shared<LoggingClip>(log, "b")}};
    auto& director = object.Add<TimelineDirector>();
    const auto stopped = director.onStopped.Add([&] { log.push_back("stopped"); });
    director.Play(timeline);
    for (int i = 0; i < 5; ++i) Frame(0.25);
    // Each clip gets the time since its own start: b starts at 0.25, so it sees 0.5 when the
    // timeline is at 0.75. All clips are ready before the first one starts, and a hears of the end
    // only when the whole timeline stops.
    EXPECT_THAT(log, ElementsAre("a ready", "b ready", "a starts", "a 0", "a 25", "b starts", "b 0", "b 25", "b 50",
                                 "a ends", "b ends", "stopped"));
    EXPECT_FALSE(director.IsPlaying());
}

TEST_F(AnimationTest, WeightDeterminesHowFarTheArmReaches) {
    SceneObject& upper = object.CreateChild("upper");
    SceneObject& lower = upper.CreateChild("lower");
    SceneObject& hand = lower.CreateChild("hand");
    SceneObject& target = engine.scenes.Create("target");
    SceneObject& goal = engine.scenes.Create("goal");
    auto& ik = object.Add<ArmIK>();
    ik.chain = {.chest = nullptr, .shoulder = nullptr, .upperArm = &upper, .forearm = &lower, .hand = &hand};
    ik.target = &target;
    ik.bendGoal = &goal;
    ik.bendGoalWeight = 1.0f;
    goal.transform.localPosition = {0, -5, 0};
    // Puts the arm back into its rest pose, stretched along x with the hand at 0.6, before it
    // solves. Without this, each result would depend on the one before.
    const auto solve = [&](Vector3 place, float weight) {
        for (SceneObject* bone : {&upper, &lower, &hand}) bone->transform.localRotation = {};
        lower.transform.localPosition = hand.transform.localPosition = {0.3f, 0, 0};
        target.transform.localPosition = place;
        ik.positionWeight = weight;
        ik.Solve();
        return hand.transform.Position();
    };
    // The target is about 0.37 away from the upper arm, within the arm's length of 0.6, so the
    // hand must reach it.
    EXPECT_LT(Distance(solve({0.1f, 0.2f, 0.3f}, 1.0f), {0.1f, 0.2f, 0.3f}), 1e-3f);
    EXPECT_LT(lower.transform.Position().y, 0.0f);  // the elbow bends towards its goal
    // The solver may only turn the bones, so the elbow stays 0.3 away from the upper arm.
    EXPECT_NEAR(Distance(lower.transform.Position(), {}), 0.3f, 1e-4f);
    EXPECT_LT(Distance(solve({0, 0, 9}, 1.0f), {0, 0, 0.6f}), 0.01f);  // out of reach
    // With half the weight, the hand ends midway between its rest position (0.6, 0, 0) and the
    // target (0.4, 0.2, 0).
    EXPECT_LT(Distance(solve({0.4f, 0.2f, 0.0f}, 0.5f), {0.5f, 0.1f, 0.0f}), 1e-3f);
    EXPECT_LT(Distance(solve({0.4f, 0.2f, 0.0f}, 0.0f), {0.6f, 0, 0}), 1e-5f);
}

// The game's player model must have all animations that a match needs.
TEST_F(AnimationTest, PlayerHasAnimationsForRunningAndSwinging) {
    const auto controller = AnimatorController::Load(Marrowvale::AssetFolder("assets/animations"), "Player");
    SceneObject* parent = &object;
    // The bones all become direct children of the door here. That is enough, because the test
    // finds them by name and reads only local rotations.
    for (const std::string& bone : controller->animations->bones) parent->CreateChild(bone);
    auto& animator = object.Add<Animator>(controller);
    const auto set = [&](const char* name, bool value) { animator.SetBool(AnimatorId(name), value); };
    set("InGame", true);
    set("Moving", true);
    animator.SetFloat(AnimatorId("RunSpeed"), 0.9f);
    animator.SetFloat(AnimatorId("GroundSpeed"), 3.5f);
    Frame(0.3);
    EXPECT_EQ(animator.CurrentClip()->name, "Run");
    set("ForehandGroundStroke", true);
    set("Strong", true);
    set("Prepare", true);
    Frame(0.1);
    EXPECT_EQ(animator.CurrentClip(1)->name, "PrepareForehand");  // the upper body, while the legs keep running
    set("Prepare", false);
    set("Swing", true);
    Frame(0.05);
    EXPECT_EQ(animator.CurrentClip()->name, "ForehandStrong");
    Frame(0.05);
    const Quaternion arm = object.Find("R_Upper_Arm_JNT")->transform.localRotation;
    const Quaternion leftArm = object.Find("L_Upper_Arm_JNT")->transform.localRotation;
    set("LeftHanded", true);
    // No time passes, so the pose is the same moment of the swing, with the sides exchanged.
    animator.Update(0.0f);
    const Quaternion mirrored = object.Find("L_Upper_Arm_JNT")->transform.localRotation;
    // A rotation is mirrored from right to left by keeping x and w and negating y and z. The
    // values must match exactly.
    EXPECT_EQ(mirrored, (Quaternion{arm.x, -arm.y, -arm.z, arm.w}));
    // This rules out that the left arm had the expected rotation from the start.
    EXPECT_NE(mirrored, leftArm);
    set("Swing", false);
    set("Moving", false);
    animator.SetFloat(AnimatorId("GroundSpeed"), 0.0f);
    Frame(0.05);
    EXPECT_EQ(animator.CurrentClip()->name, "Idle");
}

// The w of the rotation from a to b is the cosine of half the angle: 0.7071 gives 90 degrees. The
// absolute value is needed because a quaternion and its negative are the same rotation, and the
// limit of 1 because rounding could otherwise make acos return NaN. Both arguments must be unit
// quaternions.
float DegreesBetween(Quaternion a, Quaternion b) {
    return 2.0f * std::acos(std::min(std::abs((a.Inverse() * b).w), 1.0f)) * 57.2958f;
}

TEST_F(AnimationTest, LimbsMoveSmoothlyBetweenAnimations) {
    Animator& animator = AddPlayer("Player");
    // Switches are set as numbers here, 1 for on and 0 for off.
    const auto set = [&](const char* name, float value) { animator.SetFloat(AnimatorId(name), value); };
    // Plays frames at 60 per second and checks that no bone turns by 40 degrees or more from one
    // frame to the next. Call it directly after a change, because a hard cut would show in the
    // first frame.
    const auto watch = [&](const std::string& what, int frames) {
        constexpr float MostDegrees = 40.0f;
        for (int frame = 0; frame < frames; ++frame) {
            std::vector<Quaternion> before;
            for (const SceneObject* bone : bones) before.push_back(bone->transform.localRotation);
            Frame(1.0 / 60.0);
            for (size_t i = 0; i < bones.size(); ++i) {
                EXPECT_LT(DegreesBetween(before[i], bones[i]->transform.localRotation), MostDegrees)
                    << bones[i]->name << " in frame " << frame << " after " << what;
            }
        }
    };
    for (const char* name : {"InGame", "Moving", "ForehandGroundStroke"}) set(name, 1.0f);
    set("GroundSpeed", 3.5f);
    set("RunSpeed", -0.3f);
    // The step from the bones' initial rotations into the first pose is a jump, so it is left out
    // of the checks.
    Frame(0.3);
    watch("the player started to run backwards", 20);
    set("RunSpeed", 0.8f);
    watch("the player started to run forwards", 20);
    set("LookDirection", 1.6f);
    watch("the player looked back over one shoulder", 20);
    set("LookDirection", -1.6f);
    // The look swings from one extreme to the other, so it is watched for a full second.
    watch("the player looked back over the other shoulder", 60);
    set("Time", 1.0f);
    set("Prepare", 1.0f);
    // Only 3 frames pass, so the blend into the preparation is probably still under way when it is
    // cancelled.
    watch("the upper body started to prepare a stroke", 3);
    set("Prepare", 0.0f);
    watch("the preparation was cancelled early", 20);
}

// The free hand must let go of the racket before the stroke ends. Otherwise, the hand would jump when the player starts
// to run.
TEST_F(AnimationTest, FreeHandLetsGoOfTheRacketBeforeTheStrokeEnds) {
    constexpr int32_t HoldsRacket = AnimatorId("NonDominantHandIK");
    Animator& animator = AddPlayer("Player");
    const auto set = [&](const char* name, float value) { animator.SetFloat(AnimatorId(name), value); };
    for (const char* name : {"InGame", "BackhandGroundStroke", "Swing"}) set(name, 1.0f);
    // The hand must hold the racket firmly at this point. Otherwise, the checks below could pass
    // without any release.
    for (int i = 0; i < 2; ++i) Frame(0.1);
    EXPECT_EQ(animator.GetFloat(HoldsRacket), 1.0f);
    for (int frame = 0; frame < 60; ++frame) {
        const float before = animator.GetFloat(HoldsRacket);
        set("SwingTime", std::min(static_cast<float>(frame) / 40.0f, 1.0f));
        // The stroke time reaches 1 in this frame, and the player starts to run. If the hand still
        // held the racket fully and let go at once, the value would fall from 1 to 0 and break the
        // limit of 0.2 per frame.
        if (frame == 40) {
            set("Swing", 0.0f);
            set("Moving", 1.0f);
        }
        Frame(1.0 / 60.0);
        EXPECT_NEAR(animator.GetFloat(HoldsRacket), before, 0.2f) << frame;
    }
    EXPECT_EQ(animator.GetFloat(HoldsRacket), 0.0f);
}

TEST_F(AnimationTest, TwirledRacketNeverJumps) {
    constexpr int32_t RacketTurn = AnimatorId("RacketTurn");
    constexpr float MostDegrees = 25.0f;  // per frame; the twirl itself is slower
    Animator& animator = AddPlayer("PlayerMenu");
    animator.Play(AnimatorId("Twirl"));
    for (int frame = 0; frame < 180; ++frame) {
        const float before = animator.GetFloat(RacketTurn);
        Frame(1.0 / 60.0);
        // The remainder gives the shortest way round the circle. A turn from 355 to 5 degrees
        // differs by -350, which becomes 10, so passing the full circle does not count as a jump.
        EXPECT_LT(std::abs(std::remainder(animator.GetFloat(RacketTurn) - before, 360.0f)), MostDegrees) << frame;
    }
}

}  // namespace
