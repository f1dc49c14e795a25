// Shows what the stage can show, for whoever works on its look: in a window, or as pictures of some moments.
//
//   gallery [court | flipped | stand | figure | CLIP...] [--size 540x1170] [--picture FILE.png SECONDS]...

#include <cmath>
#include <cstdio>
#include <cstring>
#include <string>

#include "platform/stage/Stage.h"
#include "platform/stage/animation/Animator.h"
#include "platform/stage/particles/ParticleSystem.h"
#include "platform/stage/rendering/ImageFile.h"
#include "platform/stage/rendering/Light.h"
#include "platform/stage/rendering/LineRenderer.h"
#include "scene/arenas/ArenaScene.h"

using namespace Platform;

namespace {

struct Picture {
    std::string file;
    double seconds;
};

struct Options {
    std::vector<std::string> scenes;
    StageSettings stage;
    std::vector<Picture> pictures;
};

Options ReadOptions(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        if (std::strcmp(words[i], "--size") == 0 && i + 1 < count) {
            std::sscanf(words[++i], "%dx%d", &options.stage.width, &options.stage.height);
        } else if (std::strcmp(words[i], "--picture") == 0 && i + 2 < count) {
            options.pictures.push_back({words[i + 1], std::atof(words[i + 2])});
            i += 2;
        } else {
            options.scenes.push_back(words[i]);
        }
    }
    return options;
}

Camera& AddCamera(SceneObject& scene, Vector3 from, Vector3 to) {
    SceneObject& eye = scene.CreateChild("Camera");
    eye.transform.localPosition = from;
    eye.transform.localRotation = Quaternion::LookRotation(to - from);
    return eye.Add<Camera>();
}

SceneObject& BuildArena(Engine& engine) {
    Utils::CreateArena(engine.scenes.Active());
    return engine.scenes.Create("Players");
}

Animator& AddPlayer(Stage& stage, SceneObject& scene, Vector3 position, float turn, const char* model = "Player") {
    SceneObject& player = stage.assets.LoadModel(model)->Instantiate(scene);
    player.transform.localPosition = position;
    player.transform.localRotation = Quaternion::AngleAxis(turn, Vector3::Up);
    stage.assets.LoadModel("Racket")->Instantiate(*player.Find("R_Prop_JNT"));
    return player.Add<Animator>(stage.assets.LoadAnimator("Player"));
}

// Every clip from its start to its end, a row for each: as an animator sees his work.
void BuildClips(Engine& engine, Stage& stage, const std::vector<std::string>& clips) {
    constexpr int Moments = 8;
    SceneObject& scene = engine.scenes.Create("Clips");
    SceneObject& sun = scene.CreateChild("Sun");
    sun.transform.localRotation = Quaternion::LookRotation({0.5f, -1.0f, 0.7f});
    sun.Add<Light>();
    const auto animations = stage.assets.LoadAnimator("Player")->animations;
    const auto rows = static_cast<float>(clips.size());
    for (size_t row = 0; row < clips.size(); ++row) {
        const AnimationClip* clip = animations->Find(clips[row]);
        if (!clip) continue;
        for (int moment = 0; moment < Moments; ++moment) {
            SceneObject& player = stage.assets.LoadModel("Player")->Instantiate(scene);
            player.transform.localPosition = {1.5f * static_cast<float>(moment), -2.4f * static_cast<float>(row), 0};
            player.transform.localRotation = Quaternion::AngleAxis(205.0f, Vector3::Up);
            stage.assets.LoadModel("Racket")->Instantiate(*player.Find("R_Prop_JNT"));
            SkeletonPose pose;
            clip->Sample(clip->length * static_cast<float>(moment) / (Moments - 1) * 0.999f, pose);
            for (size_t bone = 0; bone < pose.rotations.size(); ++bone) {
                player.Find(animations->bones[bone])->transform.localRotation = pose.rotations[bone];
            }
            player.Find("Hips_JNT")->transform.localPosition = pose.position;
        }
    }
    Camera& camera =
        AddCamera(scene, {5.25f, 1.2f - 1.2f * (rows - 1.0f) + 0.0f, -20}, {5.25f, 1.2f - 1.2f * (rows - 1.0f), 0});
    camera.orthographic = true;
    camera.orthographicSize = 1.25f * rows;
    camera.background = Color(0.85f, 0.88f, 0.92f);
}

// Plays by itself: runs from side to side and strikes in between.
class Rally : public Behaviour {
public:
    explicit Rally(float phase) : time(phase) {}

    void OnFrame() override {
        constexpr float Round = 2.4f, Swing = 0.65f;
        auto& animator = *Object().Get<Animator>();
        const float delta = GetEngine().time.deltaTime;
        const auto set = [&](const char* name, bool value) { animator.SetBool(AnimatorId(name), value); };
        time += delta;
        const float at = std::fmod(time, Round);
        const bool right = std::fmod(time, 2.0f * Round) < Round;
        const bool running = at < 1.1f, swinging = at > 1.55f && at < 1.55f + Swing;
        const char* stroke = right ? "ForehandGroundStroke" : "BackhandGroundStroke";
        set("InGame", true);
        set("Moving", running);
        set("Prepare", at > 0.8f && !swinging && at < 1.6f);
        set("Swing", swinging);
        set("ForehandGroundStroke", false);
        set("BackhandGroundStroke", false);
        set(stroke, true);
        set("Strong", true);
        animator.SetFloat(AnimatorId("RunSpeed"), 1.0f);
        animator.SetFloat(AnimatorId("Time"), Mathf::Clamp01((at - 0.8f) / 0.75f));

        Transform& transform = Object().transform;
        const float side = transform.localPosition.z < 0.0f ? 1.0f : -1.0f;
        const Vector3 way = Vector3::Right * (right ? side : -side);
        if (running) transform.localPosition += way * (3.4f * delta);
        const Quaternion aim = Quaternion::LookRotation(running && at < 0.9f ? way : Vector3::Forward * side);
        transform.localRotation = Quaternion::Slerp(transform.localRotation, aim, 1.0f - std::exp(-12.0f * delta));
    }

private:
    float time;
};

// Flies from one player to the other and back.
class RallyBall : public Behaviour {
public:
    void OnStart() override {
        Stage& stage = *Stage::Of(GetEngine());
        trail = &Object().Add<TrailRenderer>();
        trail->materials.push_back(stage.assets.CreateMaterial("Unlit"));
        trail->materials[0]->SetColor(Color::White);
        trail->time = 0.35f;
        trail->startWidth = 0.13f;
        trail->color = Gradient(Color(1, 1, 0.8f, 0.7f), Color(1, 1, 1, 0));
        SceneObject& flash = Object().GetScene().Create("Flash");
        hit = &flash.Add<ParticleSystem>(stage.assets.LoadParticles("HitStrong"));
    }
    void OnFrame() override {
        constexpr float Flight = 1.2f, FirstHit = 1.65f;
        const float time = static_cast<float>(GetEngine().time.time) - FirstHit;
        const float flights = std::floor(time / Flight), at = time / Flight - flights;
        const bool away = static_cast<int>(flights) % 2 == 0;
        const float bounce = 0.74f, x = 2.3f;
        const float height = at < bounce ? 1.0f + 6.6f * at * (bounce - at) - at / bounce * 0.96f
                                         : 0.04f + 11.0f * (at - bounce) * (1.16f - at);
        Object().transform.localPosition = {away ? x - 3.2f * at : x - 3.2f * (1 - at), height,
                                            (away ? 1.0f : -1.0f) * (-11.9f + 23.6f * at)};
        if (flights == latest) return;
        latest = flights;
        hit->Object().transform.localPosition = Object().transform.localPosition;
        hit->Restart();
    }

private:
    TrailRenderer* trail = nullptr;
    ParticleSystem* hit = nullptr;
    float latest = -100.0f;
};

void BuildFigure(Engine& engine, Stage& stage) {
    SceneObject& scene = BuildArena(engine);
    AddPlayer(stage, scene, {-0.35f, 0, -6.0f}, 200.0f, "PlayerPortrait").SetTrigger(AnimatorId("Taunt"));
    AddPlayer(stage, scene, {0.55f, 0, -5.4f}, 165.0f, "PlayerPortrait");
    AddCamera(scene, {0, 1.5f, -10.2f}, {0, 0.98f, -6.0f}).fieldOfView = 34.0f;
}

void BuildCourt(Engine& engine, Stage& stage) {
    SceneObject& scene = BuildArena(engine);
    AddPlayer(stage, scene, {-1.9f, 0, -12.4f}, 0.0f).Object().Add<Rally>(0.0f);
    AddPlayer(stage, scene, {1.9f, 0, 12.2f}, 180.0f).Object().Add<Rally>(1.2f);
    SceneObject& ball = stage.assets.LoadModel("Ball")->Instantiate(scene);
    ball.transform.localScale = Vector3::One * 2.2f;  // easier to follow on a small screen
    ball.Add<RallyBall>();
    Camera& camera = AddCamera(scene, {0, 13.5f, -31.0f}, {0, 0.2f, -1.0f});
    camera.fieldOfView = 44.0f;
    camera.nearClip = 17.0f;  // leaves out the stand that it looks over
}

void BuildStand(Engine& engine) {
    SceneObject& scene = BuildArena(engine);
    AddCamera(scene, {9.5f, 5.5f, -12.0f}, {-9.0f, 1.5f, 6.0f}).fieldOfView = 60.0f;
}

}  // namespace

int main(int count, char** words) {
    Options options = ReadOptions(count, words);
    const bool live = options.pictures.empty();
    options.stage.audible = live;
    if (!live) options.stage.smoothing = Smoothing::On;
    auto manual = std::make_unique<ManualClock>();
    ManualClock& clock = *manual;
    Engine engine(live ? std::unique_ptr<Clock>(std::make_unique<MonotonicClock>()) : std::move(manual));
    const auto report =
        engine.onException.Add([](const std::string& text) { std::fprintf(stderr, "%s\n", text.c_str()); });
    Stage& stage = Stage::Create(engine, options.stage);
    if (options.scenes.empty() || options.scenes.front() == "court") {
        BuildCourt(engine, stage);
    } else if (options.scenes.front() == "flipped") {
        BuildCourt(engine, stage);
        Utils::FlipArena(engine.scenes.Active(), true);
    } else if (options.scenes.front() == "stand") {
        BuildStand(engine);
    } else if (options.scenes.front() == "figure") {
        BuildFigure(engine, stage);
    } else {
        BuildClips(engine, stage, options.scenes);
    }
    if (live) engine.Run(60);
    for (const Picture& picture : options.pictures) {
        do {
            clock.Advance(1.0 / 60.0);
            engine.RunFrame();
        } while (engine.time.time < picture.seconds);
        WritePng(stage.rendering.Capture(), picture.file);
    }
}
