// Shows what the stage can show, for whoever works on its look: in a window, or as pictures of some moments.
//
//   gallery [--size 540x1170] [--picture FILE.png SECONDS]...

#include <charconv>
#include <cstdio>
#include <cstring>
#include <string>

#include "platform/stage/Stage.h"
#include "platform/stage/rendering/ImageFile.h"
#include "platform/stage/rendering/Light.h"

using namespace Platform;

namespace {

struct Picture {
    std::string file;
    double seconds;
};

struct Options {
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
        }
    }
    return options;
}

void BuildCourt(Engine& engine, Stage& stage) {
    SceneObject& scene = engine.scenes.Create("Court");
    SceneObject& sun = scene.CreateChild("Sun");
    sun.transform.localRotation = Quaternion::LookRotation({0.5f, -1.0f, 0.32f});
    sun.Add<Light>();
    stage.assets.LoadModel("Arena")->Instantiate(scene);

    SceneObject& eye = scene.CreateChild("Camera");
    eye.transform.localPosition = {0, 13.5f, -31.0f};
    eye.transform.localRotation = Quaternion::LookRotation(Vector3{0, 0.2f, -1.0f} - eye.transform.localPosition);
    Camera& camera = eye.Add<Camera>();
    camera.fieldOfView = 44.0f;
    camera.nearClip = 17.0f;  // leaves out the stand that it looks over
}

}  // namespace

int main(int count, char** words) {
    Options options = ReadOptions(count, words);
    const bool live = options.pictures.empty();
    if (!live) options.stage.smoothing = Smoothing::On;
    auto manual = std::make_unique<ManualClock>();
    ManualClock& clock = *manual;
    Engine engine(live ? std::unique_ptr<Clock>(std::make_unique<MonotonicClock>()) : std::move(manual));
    const auto report = engine.onException.Add([](const std::string& text) { std::fprintf(stderr, "%s\n", text.c_str()); });
    Stage stage(engine, options.stage);
    BuildCourt(engine, stage);
    if (live) engine.Run(60);
    for (const Picture& picture : options.pictures) {
        do {
            clock.Advance(1.0 / 60.0);
            engine.RunFrame();
        } while (engine.time.time < picture.seconds);
        WritePng(stage.rendering.Capture(), picture.file);
    }
}
