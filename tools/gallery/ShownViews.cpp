#include "ShownViews.h"

#include "stage/Stage.h"
#include "stage/rendering/ImageFile.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/RawPicture.h"
#include "ui/views/Framework.h"

using namespace Platform;

namespace Gallery {

void ShowViews(Engine& engine, const std::vector<std::string>& names, const std::string& behind) {
    Views& views = Marrowvale::UI::Framework::Of(engine).Views();
    views.types.skipsUnknown = true;
    const auto addCanvas = [&]() -> Canvas& { return views.Get("Canvas").Create<Canvas>(engine.scenes.Active()); };
    // A coloured background for views that don't fill the whole screen.
    engine.scenes.Persistent().Create("Ground").Add<Camera>().background = Color(0.29f, 0.56f, 0.86f);
    float depth = 0.0f;
    if (!behind.empty()) {
        Canvas& canvas = addCanvas();
        canvas.camera->depth = depth;
        SceneObject& scene = canvas.Object().CreateChild("Scene");
        auto& rect = scene.Add<RectTransform>();
        rect.SetAnchors({0, 0}, {1, 1});
        rect.SetOffsets({}, {});
        scene.Add<RawPicture>().SetTexture(std::make_shared<Texture>("Scene", ReadImage(behind)));
    }
    for (const std::string& name : names) {
        SceneObject& view = views.Get(name).Create(engine.scenes.Active());
        auto* canvas = view.Get<Canvas>();
        if (!canvas) {  // not a whole screen but a part of one, such as a card
            canvas = &addCanvas();
            view.SetParent(canvas->Object());
        }
        canvas->camera->depth = ++depth;
    }
}

}  // namespace Gallery
