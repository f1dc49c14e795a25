#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

#include "core/logging/EngineConsole.h"
#include "stage/Stage.h"
#include "stage/ui/text/Text.h"
#include "tests/core/logging/LogListener.h"
#include "ui/blur/UILastPicture.h"
#include "ui/popup/UIGenericPopupViewController.h"
#include "ui/popup/UIShortLivedMessageViewController.h"
#include "ui/views/Framework.h"
#include "ui/widgets/UIBackdropInputBlock.h"
#include "ui/wireframe/UILoadingViewController.h"

using namespace Platform;

namespace {

// Creates a view from every template in assets/views, with all its fields. Add new view classes to the list below,
// otherwise their templates are skipped.
TEST(EveryViewTest, CanBeCreatedFromItsTemplate) {
    Engine engine{std::make_unique<ManualClock>()};
    Stage::Create(engine, {.display = StageSettings::Display::None});
    Views& views = Marrowvale::UI::Framework::Of(engine).Views();
    views.types.Add<Marrowvale::UI::CanvasView, UIBackdropInputBlock, UIGenericPopupView, Marrowvale::UI::UILastPicture,
                    UILoadingView, UIShortLivedMessageView>();
    SceneObject& canvas = views.Get("Canvas").Create(engine.scenes.Active());  // parent of views that need a canvas
    for (const std::string& name : views.Names()) {
        try {
            views.Get(name).Create(canvas).Destroy();
        } catch (const DataError& error) {
            // Skip templates with behaviours from other folders. The tests of those folders create them.
            const bool isTheirs =
                std::string_view(error.what()).find("there is no behaviour") != std::string_view::npos;
            if (!isTheirs) ADD_FAILURE() << error.what();
        }
    }
    engine.RunFrame();
}

// Adds a line for this object and each of its children. The line describes the object's position and text style.
void Describe(const SceneObject& object, const std::string& path, std::vector<std::string>& lines) {
    std::ostringstream line;
    line << path;
    if (!object.IsActive()) {
        lines.push_back(line.str() + " hidden");
        return;
    }
    if (const auto* rect = object.Get<RectTransform>()) {
        const Vector3 scale = object.transform.localScale;
        line << " pivot " << rect->Pivot().x << "," << rect->Pivot().y << " scale " << scale.x << "," << scale.y
             << " turn " << object.transform.localRotation.z;
        for (const Vector2 value : {rect->AnchorMin(), rect->AnchorMax(), rect->OffsetMin(), rect->OffsetMax()})
            line << " " << std::lround(value.x * 10.0f) << "," << std::lround(value.y * 10.0f);
    }
    if (const auto* text = object.Get<Text>()) {
        const TextSettings& settings = text->Settings();
        line << " font " << settings.fontSize << " align " << settings.alignment.x << "," << settings.alignment.y;
    }
    lines.push_back(line.str());
    for (const auto& child : object.Children()) Describe(*child, path + "/" + child->name, lines);
}

// Creates all views at the first window size, then changes the window to each size in turn. Returns a description of
// the final layout.
std::vector<std::string> StandAfter(const std::vector<std::pair<int, int>>& sizes) {
    std::string logged;  // logged errors, such as missing pictures
    const LogListener listener([&](const LogEvent& event) { logged += Marrowvale::RenderMessage(event) + "\n"; });
    Engine engine{std::make_unique<ManualClock>()};
    const auto [width, height] = sizes.front();
    Stage::Create(engine, {.display = StageSettings::Display::None, .width = width, .height = height});
    Views& views = Marrowvale::UI::Framework::Of(engine).Views();
    views.types.skipsUnknown = true;
    SceneObject& canvas = views.Get("Canvas").Create(engine.scenes.Active());
    for (const std::string& name : views.Names()) views.Get(name).Create(canvas);
    for (const auto& size : sizes) {
        Stage::Of(engine)->screen.Set(size.first, size.second, Screen::UsualDpi);
        for (int frame = 0; frame < 2; ++frame) engine.RunFrame();
    }
    EXPECT_EQ(logged, "");
    std::vector<std::string> lines;
    Describe(canvas, "", lines);
    return lines;
}

// After the window is resized or the device is turned, all views must have the same layout as if they had been created
// at the new size.
TEST(EveryViewTest, HasTheRightLayoutAfterTheWindowIsRotated) {
    constexpr std::pair Tall{540, 1170}, Wide{1170, 540};
    const auto expectAlike = [](const std::vector<std::string>& turned, const std::vector<std::string>& made) {
        ASSERT_EQ(turned.size(), made.size());
        for (size_t i = 0; i < made.size(); ++i) EXPECT_EQ(turned[i], made[i]);
    };
    expectAlike(StandAfter({Tall, Wide}), StandAfter({Wide}));
    expectAlike(StandAfter({Tall, Wide, Tall}), StandAfter({Tall}));
}

}  // namespace
