// Shows view templates, for whoever writes them: in a window, or as pictures.
//
//   views NAME... [--size 1125x2436] [--notch TOP,BOTTOM] [--behind FILE.png] [--picture FILE.png]
//
// In the window, every change of a file below assets/views is seen at once.

#include <cstdio>
#include <cstring>
#include <filesystem>
#include <string>
#include <vector>

#include "platform/data/DataError.h"
#include "platform/scene/SceneObject.h"
#include "platform/stage/Stage.h"
#include "platform/stage/rendering/ImageFile.h"
#include "platform/stage/ui/Ui.h"
#include "platform/stage/ui/drawing/Canvas.h"
#include "platform/stage/ui/drawing/RawPicture.h"
#include "ui/framework/views/Framework.h"

using namespace Platform;

namespace {

// Command-line words become Options, and each turn of the loop in main builds a new Engine and
// Stage from them and creates the named templates there. In a window, a turn lasts until the user
// closes it or the watch on the views folder asks for another. Nothing but the Options passes from
// one turn to the next, so a reload starts from an empty scene. With a picture path there is a
// single turn, which runs a few frames and writes a PNG.
struct Options {
    std::vector<std::string> views;
    StageSettings stage{.width = 540, .height = 1170, .audible = false};
    int notch = 0, foot = 0;
    std::string picture, behind;
};

// Flags and names may come in any order, and names keep theirs. A flag counts only if another word
// follows it; any word not taken as a flag or its value becomes a view name.
Options ReadOptions(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const bool more = i + 1 < count;
        if (std::strcmp(words[i], "--size") == 0 && more) {
            // Numbers that do not parse keep their defaults: "800" alone gives 800 by 1170.
            std::sscanf(words[++i], "%dx%d", &options.stage.width, &options.stage.height);
        } else if (std::strcmp(words[i], "--notch") == 0 && more) {
            std::sscanf(words[++i], "%d,%d", &options.notch, &options.foot);
        } else if (std::strcmp(words[i], "--picture") == 0 && more) {
            options.picture = words[++i];
        } else if (std::strcmp(words[i], "--behind") == 0 && more) {
            options.behind = words[++i];
        } else {
            options.views.push_back(words[i]);
        }
    }
    return options;
}

std::filesystem::file_time_type LatestChange(const std::filesystem::path& folder) {
    std::filesystem::file_time_type latest{};
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        latest = std::max(latest, entry.last_write_time());
    }
    return latest;
}

void Show(const Options& options, Engine& engine, Stage& stage) {
    const auto width = static_cast<float>(stage.screen.Width()), height = static_cast<float>(stage.screen.Height());
    const auto notch = static_cast<float>(options.notch), foot = static_cast<float>(options.foot);
    // The foot is the lower edge and both margins come off the height: 2436 high with --notch
    // 132,102 gives an area from 102, 2202 high.
    stage.screen.SetSafeArea({0.0f, foot, width, height - notch - foot});
    // Views count up from 1 in the order named, which leaves 0 for the picture behind them.
    float depth = 1.0f;
    if (!options.behind.empty()) {
        // What the scene will be.
        auto& canvas = Ui::Of(engine).views.Get("Canvas").Create<Canvas>(engine.scenes.Active());
        canvas.camera->depth = 0.0f;
        auto& scene = canvas.Object().CreateChild("Scene");
        auto& rect = scene.Add<RectTransform>();
        // Anchors at opposite corners with zero offsets stretch the picture over its whole canvas.
        rect.SetAnchors({0, 0}, {1, 1});
        rect.SetOffsets({}, {});
        scene.Add<RawPicture>().SetTexture(std::make_shared<Texture>("Scene", ReadImage(options.behind)));
    }
    for (const std::string& name : options.views) {
        Views& views = Marrowvale::UI::Framework::Of(engine).Views();
        views.types.skipsUnknown = true;
        SceneObject& view = views.Get(name).Create(engine.scenes.Active());
        auto* canvas = view.Get<Canvas>();
        if (!canvas) {
            // A part of a screen, such as a card.
            canvas = &views.Get("Canvas").Create<Canvas>(engine.scenes.Active());
            view.SetParent(canvas->Object());
        }
        canvas->camera->depth = depth++;
    }
}

// Until the window is closed: true, or until a file changes.
bool ShowUntilChange(const Options& options) {
    Engine engine;
    Stage& stage = Stage::Create(engine, options.stage);
    // Behind views that do not fill the screen.
    engine.scenes.Persistent().Create("Ground").Add<Camera>().background = Color(0.29f, 0.56f, 0.86f);
    const std::filesystem::path folder = options.stage.assets / "views";
    // Taken before the views load, so that a file saved during loading still differs from it.
    const auto changed = LatestChange(folder);
    try {
        Show(options, engine, stage);
    } catch (const DataError& error) {
        // Whoever writes it will mend it.
        std::fprintf(stderr, "%s\n", error.what());
        // In a window the error is only printed and the watch below still starts, so the next save
        // tries again. For a picture, main must end with 1 and no file be written.
        if (!options.picture.empty()) throw;
    }
    if (!options.picture.empty()) {
        // A frame runs before Finish so that work the views start in it is included; two more let
        // the results reach the picture.
        engine.RunFrame();
        stage.assets.background.Finish();
        for (int i = 0; i < 2; ++i) engine.RunFrame();
        WritePng(stage.rendering.Capture(), options.picture);
        return true;
    }
    bool again = false;
    const auto watch = engine.onFrame.Add([&] {
        // The frame count is tested first because LatestChange walks the whole folder tree.
        if (engine.time.frameCount % 30 != 0 || LatestChange(folder) == changed) return;
        again = true;
        engine.Quit();
    });
    engine.Run(60);
    // Tells a Quit by the watch from a window closed by the user.
    return !again;
}

}  // namespace

int main(int count, char** words) try {
    const Options options = ReadOptions(count, words);
    while (!ShowUntilChange(options)) {
    }
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
