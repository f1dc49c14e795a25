#include <gtest/gtest.h>

#include "stage/Stage.h"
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

}  // namespace
