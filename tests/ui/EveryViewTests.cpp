#include <gtest/gtest.h>

#include <cmath>
#include <sstream>

#include "stage/Stage.h"
#include "stage/ui/text/Text.h"
#include "ui/blur/UILastPicture.h"
#include "ui/popup/UIGenericPopupViewController.h"
#include "ui/popup/UIShortLivedMessageViewController.h"
#include "ui/views/Framework.h"
#include "ui/widgets/UIBackdropInputBlock.h"
#include "ui/wireframe/UILoadingViewController.h"

using namespace Platform;

namespace {

// Makes each template below assets/views once, with all its fields. A new view class is named here.
TEST(EveryViewTest, CanBeMade) {
    Engine engine{std::make_unique<ManualClock>()};
    Stage::Create(engine, {.display = StageSettings::Display::None});
    Views& views = Marrowvale::UI::Framework::Of(engine).Views();
    views.types.Add<Marrowvale::UI::CanvasView, UIBackdropInputBlock, UIGenericPopupView, Marrowvale::UI::UILastPicture,
                    UILoadingView, UIShortLivedMessageView>();
    SceneObject& canvas = views.Get("Canvas").Create(engine.scenes.Active());  // that parts of screens stand on
    for (const std::string& name : views.Names()) {
        try {
            views.Get(name).Create(canvas).Destroy();
        } catch (const DataError& error) {
            // Rooms further down test the views that only they can fill.
            const bool isTheirs =
                std::string_view(error.what()).find("there is no behaviour") != std::string_view::npos;
            if (!isTheirs) ADD_FAILURE() << error.what();
        }
    }
    engine.RunFrame();
}

// How everything below stands, a line for each element.
void Describe(const SceneObject& object, const std::string& path, std::vector<std::string>& lines) {
    std::ostringstream line;
    line << path << (object.IsActive() ? "" : " hidden");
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

// As after a turn of the device, or of a window's corner.
TEST(EveryViewTest, StandsAsBeforeAfterTheWindowWasWide) {
    Engine engine{std::make_unique<ManualClock>()};
    Stage::Create(engine, {.display = StageSettings::Display::None});
    Views& views = Marrowvale::UI::Framework::Of(engine).Views();
    views.types.skipsUnknown = true;
    const auto resize = [&](int width, int height) {
        Stage::Of(engine)->screen.Set(width, height, Screen::UsualDpi);
        engine.RunFrame();
    };
    resize(540, 1170);
    SceneObject& canvas = views.Get("Canvas").Create(engine.scenes.Active());
    for (const std::string& name : views.Names()) views.Get(name).Create(canvas);
    const auto describe = [&] {
        engine.RunFrame();
        std::vector<std::string> lines;
        Describe(canvas, "", lines);
        return lines;
    };
    const std::vector<std::string> before = describe();
    resize(1170, 540);
    resize(540, 1170);
    const std::vector<std::string> after = describe();
    ASSERT_EQ(after.size(), before.size());
    for (size_t i = 0; i < before.size(); ++i) EXPECT_EQ(after[i], before[i]);
}

}  // namespace
