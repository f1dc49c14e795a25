// A viewer for the people who make the game's assets. Shows single models, animations, arenas and views.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <string>

#include "Figures.h"
#include "ShownViews.h"
#include "court/presentation/CourtTemplates.h"
#include "court/presentation/cameras/DebugGameplayCamera.h"
#include "gameplay/simulation/tuning/GameplayParametersManager.h"
#include "platform/data/Arguments.h"
#include "scene/arenas/ArenaScene.h"
#include "scene/arenas/ArenaStaticBatchingUtil.h"
#include "stage/animation/Animator.h"
#include "stage/particles/ParticleSystem.h"
#include "stage/pictures/Photographer.h"
#include "stage/rendering/Light.h"
#include "stage/rendering/LineRenderer.h"
#include "stage/rendering/MeshRenderer.h"
#include "ui/views/Framework.h"

using namespace Gallery;

namespace {

constexpr const char* Help = R"(gallery [court | wide | flipped | match | serve | stand | hub] [ARENA]
gallery [cast | faces] [coarse]
gallery equipment
gallery [around] CLIP...
gallery OBJECT...                      templates of assets/objects
gallery VIEW... [--behind FILE.png]    templates of assets/views on top of each other, with a picture behind them
Opens a window that shows every change of a template at once. To take pictures instead, add the "options of the game and
of scenes" from ./play --help.
)";

// Shows a number on one of the scoreboard's displays. The first child of the display is the last digit.
void ShowNumber(const SceneObject& arena, const std::string& panel, int number) {
    for (const auto& digit : arena.Find("Scoreboard/" + panel)->Children()) {
        digit->Get<MeshRenderer>()->values.Set("_DisplayNumber", static_cast<float>(number % 10));
        number /= 10;
    }
}

SceneObject& BuildArena(Engine& engine, const std::string& name) {
    const SceneObject& arena = Utils::CreateArena(engine.scenes.Active(), name);
    ShowNumber(arena, "HomeScore", 30);
    ShowNumber(arena, "OpponentScore", 15);
    ShowNumber(arena, "BallSpeed", 187);
    return engine.scenes.Create("Players");
}

Animator& AddPlayer(SceneObject& scene, const char* name, Vector3 position, float turn) {
    const auto animator = Stage::Of(scene.GetEngine())->assets.LoadAnimator("Player");
    return AddFigure(scene, name, false, position, turn).Add<Animator>(animator);
}

constexpr const char* Cast[] = {"Alma", "Bruno", "Chiara", "Dario", "Emi", "Farid", "Sofia"};

SceneObject& BuildStudio(Engine& engine) {
    SceneObject& scene = engine.scenes.Create("Studio");
    AddStudioLight(scene);
    return scene;
}

// Shows each animation clip as a row of poses, from start to end. If `around` is set, shows a single pose from all
// sides instead.
void BuildClips(Engine& engine, const std::vector<std::string>& clips, bool around) {
    constexpr int Moments = 8;
    SceneObject& scene = BuildStudio(engine);
    const auto rows = static_cast<float>(clips.size());
    for (size_t row = 0; row < clips.size(); ++row) {
        for (int moment = 0; moment < Moments; ++moment) {
            const Vector3 place{1.6f * static_cast<float>(moment), -2.5f * static_cast<float>(row), 0};
            const float turn = around ? 360.0f * static_cast<float>(moment) / Moments : 205.0f;
            const float when = around ? 0.3f : static_cast<float>(moment) / (Moments - 1);
            Pose(AddFigure(scene, Cast[row % std::size(Cast)], around, place, turn), clips[row], when);
        }
    }
    const Vector3 middle{5.6f, 1.25f - 1.25f * (rows - 1.0f), 0};
    Camera& camera = AddCamera(scene, middle + Vector3{0, 0, -20}, middle, 0);
    camera.orthographic = true;
    camera.orthographicSize = 1.28f * rows;
    camera.background = Color(0.25f, 0.51f, 0.95f);
}

// Shows all characters, or only their faces, from three sides. Each side has its own row on the screen.
void BuildCast(Engine& engine, bool faces, bool fine) {
    SceneObject& scene = BuildStudio(engine);
    const std::vector<float> turns = faces ? std::vector{180.0f, 215.0f, 330.0f} : std::vector{180.0f, 270.0f, 0.0f};
    const float across = faces ? 0.62f : 1.25f, strip = 1.0f / static_cast<float>(turns.size());
    for (size_t row = 0; row < turns.size(); ++row) {
        const float depth = 30.0f * static_cast<float>(row);
        for (size_t i = 0; i < std::size(Cast); ++i) {
            const Vector3 place{across * static_cast<float>(i), 0, depth};
            Pose(AddFigure(scene, Cast[i], fine, place, turns[row]), faces ? "Relax" : "Idle", 0);
        }
        const Vector3 middle{across * 3.0f, faces ? 1.70f : 1.03f, depth};
        Camera& camera = AddCamera(scene, middle + Vector3{0, 0, -10}, middle, 0);
        camera.viewport = {0, 1.0f - strip * static_cast<float>(row + 1), 1, strip};
        camera.farClip = 20.0f;
        camera.orthographic = true;
        camera.orthographicSize = faces ? 0.42f : 1.12f;
        camera.background = Color(0.25f, 0.51f, 0.95f);
    }
}

// Shows rackets, grips, wristbands, shoes and the ball.
void BuildEquipment(Engine& engine) {
    SceneObject& scene = BuildStudio(engine);
    StageAssets& assets = Stage::Of(engine)->assets;
    const auto add = [&](const char* model, Vector3 position, Quaternion rotation) {
        SceneObject& thing = assets.LoadModel(model)->Instantiate(scene);
        thing.transform.localPosition = position;
        thing.transform.localRotation = rotation;
    };
    const Quaternion upright = Quaternion::AngleAxis(-90.0f, Vector3::Right);  // shows the front of the racket
    float x = 0.0f;
    for (const char* racket : {"Racket", "RacketClub", "RacketCannon", "RacketFeather"}) {
        add(racket, {x, 0.0f, 0.0f}, upright);
        x += 0.36f;
    }
    add("GripCotton", {0.36f, 0, 0}, upright);
    add("GripLeather", {0.72f, 0, 0}, upright);
    add("GripLeather", {1.08f, 0, 0}, upright);
    for (const char* wristband : {"WristbandPlain", "WristbandWeighted"}) {
        add(wristband, {x, 0.4f, 0.0f}, Quaternion::Euler({0, 30, 90}));
        x += 0.18f;
    }
    add("ShoesCanvasPortrait", {1.56f, 0.06f, 0}, Quaternion::AngleAxis(145.0f, Vector3::Up));
    add("ShoesSprintPortrait", {2.06f, 0.06f, 0}, Quaternion::AngleAxis(145.0f, Vector3::Up));
    add("Ball", {2.0f, 0.42f, 0}, Quaternion::Euler({20, 30, 0}));
    Camera& camera = AddCamera(scene, {1.0f, 0.25f, -5.0f}, {1.0f, 0.25f, 0}, 0);
    camera.orthographic = true;
    camera.orthographicSize = 0.5f;
    camera.background = Color(0.25f, 0.51f, 0.95f);
}

// Makes a player run from side to side and hit a ball each time, in an endless loop.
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

// A ball that flies back and forth between the two players. Leaves a trail and shows an effect when it is hit.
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

void BuildHub(Engine& engine, const std::string& arena) {
    SceneObject& scene = BuildArena(engine, arena);
    Utils::LightArena(engine.scenes.Active(), "hub");
    SceneObject& player = AddFigure(scene, "Alma", true, {0, 0, -9.4f}, 196.0f);
    player.Add<Animator>(Stage::Of(engine)->assets.LoadAnimator("PlayerMenu"));
    AddCamera(scene, {0, 1.36f, -15.4f}, {0, 0.8f, -9.4f}, 27.5f);
}

// Adds two players who hit a ball back and forth. Returns the near player first.
std::pair<SceneObject&, SceneObject&> AddRally(SceneObject& scene) {
    SceneObject& player = AddPlayer(scene, "Alma", {-1.9f, 0, -12.4f}, 0.0f).Object();
    SceneObject& opponent = AddPlayer(scene, "Bruno", {1.9f, 0, 12.2f}, 180.0f).Object();
    player.Add<Rally>(0.0f);
    opponent.Add<Rally>(1.2f);
    SceneObject& ball = Stage::Of(scene.GetEngine())->assets.LoadModel("Ball")->Instantiate(scene);
    ball.transform.localScale = Vector3::One * 4.2f;  // enlarged, so that it can be seen on a small screen
    ball.Add<RallyBall>();
    return {player, opponent};
}

void BuildCourt(Engine& engine, const std::string& arena, bool wide) {
    SceneObject& scene = BuildArena(engine, arena);
    AddRally(scene);
    Camera& camera = wide ? AddCamera(scene, {0, 6.0f, -27.5f}, {0, 0, -2.0f}, 24.0f)
                          : AddCamera(scene, {0, 13.2f, -30.6f}, {0, 0.2f, 0.1f}, 43.0f);
    camera.nearClip = wide ? 10.4f : 17.0f;  // cuts off the stand that would block the view
}

// Shows a match through the same camera as in the game, which follows the players.
void BuildMatch(Engine& engine, const std::string& arena, bool isServing) {
    static const auto assets = Gameplay::GameplayParametersManager().CreateMatchAssets();
    SceneObject& scene = BuildArena(engine, arena);
    const auto [player, opponent] = AddRally(scene);
    scene.CreateChild("Camera")
        .Add<Gameplay::DebugGameplayCamera>(player, opponent, assets->TennisCourtInterestPoints)
        .isServing = isServing;
}

// Makes all spectators stand up and clap after one second.
void Cheer(const Scene& scene) {
    constexpr float Start = 1.0f, Seconds = 5.0f, Standing = 3.0f / 8.0f;
    std::vector<MeshRenderer*> spectators;
    const SceneObject& arena = Utils::ArenaStaticBatchingSceneExtensions::GetFromScene(scene)->Object();
    arena.Find("Audience")->CollectInChildren(spectators);
    for (MeshRenderer* renderer : spectators) {
        renderer->values.Set("_CustomAnimParams", Vector4{Start, 1.0f / Seconds, Standing, 0});
    }
}

void BuildStand(Engine& engine, const std::string& arena) {
    SceneObject& scene = BuildArena(engine, arena);
    Cheer(engine.scenes.Active());
    AddCamera(scene, {6.5f, 3.6f, -16.5f}, {-3.0f, 3.4f, 6.0f}, 52.0f);
}

// Shows object templates in a row on the court, seen from a few metres away.
void BuildObjects(Engine& engine, const std::vector<std::string>& names) {
    constexpr float Apart = 1.6f;
    SceneObject& scene = BuildArena(engine, "Seaside");
    const float width = Apart * static_cast<float>(names.size());
    Camera& camera = AddCamera(scene, {0, 1.7f, -7.0f - width}, {0, 0.9f, -5.0f}, 28.0f);
    camera.Object().tag = "MainCamera";
    for (size_t i = 0; i < names.size(); ++i) {
        SceneObject& place = scene.CreateChild("Place");
        place.transform.localPosition = {Apart * (static_cast<float>(i) + 0.5f) - width / 2.0f, 0.8f, -5.0f};
        try {
            // Activate the object, because some templates are hidden at first.
            Gameplay::CourtTemplates(engine).Get(names[i]).Create(place).SetActive(true);
        } catch (const DataError& error) {
            std::fprintf(stderr, "%s\n", error.what());
        }
    }
}

// Shows an arena. The first word chooses a view of the arena, for example "match" or "stand". Returns false if there is
// no such view.
bool BuildInArena(Engine& engine, const std::vector<std::string>& words) {
    const std::string scene = words.empty() ? "court" : words[0], arena = words.size() > 1 ? words[1] : "Seaside";
    if (scene == "court" || scene == "wide" || scene == "flipped") {
        BuildCourt(engine, arena, scene == "wide");
        if (scene == "flipped") Utils::FlipArena(engine.scenes.Active(), true);
    } else if (scene == "match" || scene == "serve") {
        BuildMatch(engine, arena, scene == "serve");
    } else if (scene == "stand") {
        BuildStand(engine, arena);
    } else if (scene == "hub") {
        BuildHub(engine, arena);
    } else {
        return false;
    }
    return true;
}

void Build(Engine& engine, const std::vector<std::string>& words, const std::string& behind) {
    if (BuildInArena(engine, words)) return;
    const std::string& first = words.front();
    const auto isAmong = [&](const auto& names) { return std::ranges::find(names, first) != names.end(); };
    if (first == "cast" || first == "faces") {
        BuildCast(engine, first == "faces", words.back() != "coarse");
    } else if (first == "equipment") {
        BuildEquipment(engine);
    } else if (isAmong(Gameplay::CourtTemplates(engine).Names())) {
        BuildObjects(engine, words);
    } else if (isAmong(Marrowvale::UI::Framework::Of(engine).Views().Names())) {
        ShowViews(engine, words, behind);
    } else {
        const bool around = first == "around";
        BuildClips(engine, {words.begin() + (around ? 1 : 0), words.end()}, around);
    }
}

std::filesystem::file_time_type LatestChange(const std::filesystem::path& assets) {
    std::filesystem::file_time_type latest{};
    for (const char* folder : {"views", "objects"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(assets / folder)) {
            latest = std::max(latest, entry.last_write_time());
        }
    }
    return latest;
}

// Shows a window until it is closed or a template is saved. Returns true if a template has changed. The caller must
// then open the window again to show the change.
bool ShowUntilChange(const PictureSettings& show, const std::vector<std::string>& words, const std::string& behind) {
    Engine engine;
    show.KeepNotchFree(Stage::Create(engine, show.stage).screen);
    const auto known = LatestChange(show.stage.assets);
    try {
        Build(engine, words, behind);
    } catch (const DataError& error) {
        std::fprintf(stderr, "%s\n", error.what());  // keep running, so that the template can be fixed
    }
    bool hasChanged = false;
    const auto watch = engine.onFrame.Add([&] {
        if (engine.time.frameCount % 30 != 0 || LatestChange(show.stage.assets) == known) return;
        hasChanged = true;
        engine.Quit();
    });
    engine.Run(60);
    return hasChanged;
}

}  // namespace

int main(int count, char** given) try {
    PictureSettings settings;
    std::vector<std::string> words;
    std::string behind;
    Arguments arguments({given + 1, static_cast<size_t>(count - 1)});
    while (!arguments.IsEmpty()) {
        const std::string_view word = arguments.Next();
        if (word == "--help") {
            std::printf("%s", Help);
            return 0;
        }
        if (!word.starts_with("--")) {
            words.emplace_back(word);
        } else if (word == "--behind") {
            behind = arguments.Value(word);
        } else if (!settings.Read(word, arguments)) {
            throw Arguments::Unknown(word);
        }
    }
    for (const PictureSettings& show : settings.SplitBySize()) {
        if (show.IsLive()) {
            while (ShowUntilChange(show, words, behind)) {
            }
        } else {
            Photographer photographer(show);
            show.KeepNotchFree(Stage::Create(photographer.engine, show.stage).screen);
            Build(photographer.engine, words, behind);
            photographer.TakePictures();
        }
    }
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
