#include "stage/ui/Ui.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/Stage.h"
#include "stage/objects/StageBehaviours.h"
#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"
#include "stage/ui/widgets/SafeArea.h"
#include "stage/ui/widgets/Scrollbar.h"
#include "stage/ui/widgets/Slider.h"
#include "stage/ui/widgets/TextField.h"
#include "stage/ui/widgets/Toggle.h"

namespace Platform {

namespace {

UiMaterials CreateMaterials(StageAssets& assets, const std::string& shader) {
    const UiMaterials made{assets.CreateMaterial(shader), assets.CreateMaterial(shader), assets.CreateMaterial(shader)};
    made.glyphs->SetKeyword("_GLYPHS", true);
    made.all->SetKeyword("_GLYPHS", true);
    made.all->SetKeyword("_PICTURES", true);
    return made;
}

}  // namespace

Ui& Ui::Of(Engine& engine) {
    const auto known = engine.singletons.find(typeid(Ui));
    if (known != engine.singletons.end() && known->second) return static_cast<Ui&>(*known->second);
    Stage* stage = Stage::Of(engine);
    if (!stage) throw std::logic_error("canvases need a Stage, but this engine has none");
    return stage->Object().CreateChild("Ui").Add<Ui>(*stage);
}

Ui::Ui(Stage& stage)
    : stage(stage),
      fonts(stage.assets),
      sprites(stage.assets),
      views(stage.assets, sprites),
      events(*this),
      materials(CreateMaterials(stage.assets, "Ui")),
      worldMaterials(CreateMaterials(stage.assets, "WorldUi")) {
    AddStageBehaviours(views.types);
    views.types.Add<Button, Canvas, CanvasGroup, CanvasScaler, RowList, SafeArea, ScrollArea, Scrollbar, Slider,
                    TextField, Toggle>();
}

void Ui::OnCreated() {
    GetEngine().singletons[typeid(Ui)] = this;
    // Pass the input to the canvases. The stage subscribed to onBegin earlier, so `stage.input` is already up to date.
    begin = GetEngine().onBegin.Add([this] { events.Handle(stage.input); });
}

void Ui::OnLateFrame() {
    for (size_t i = 0; i < canvases.size(); ++i) {
        GetEngine().Guard([canvas = canvases[i]] { canvas->Update(); });
    }
}

void Ui::RayCast(Vector2 screenPoint, std::vector<UiHit>& hits) {
    // Sort the canvases by the order in which they are drawn, because a touch hits the topmost one first.
    struct Place {
        float depth;
        size_t camera;
        int order;
        size_t number;
        auto operator<=>(const Place&) const = default;
    };
    std::vector<std::pair<Place, const Canvas*>> drawn;
    for (size_t i = 0; i < canvases.size(); ++i) {
        const Canvas& canvas = *canvases[i];
        if (!canvas.camera || !canvas.camera->IsRunning()) continue;
        const size_t number = stage.rendering.NumberOf(*canvas.camera);
        drawn.push_back({{canvas.camera->depth, number, canvas.sortingOrder, i}, &canvas});
    }
    std::ranges::sort(drawn, [](const auto& a, const auto& b) { return a.first > b.first; });
    for (const auto& [place, canvas] : drawn) canvas->RayCast(screenPoint, hits);
}

}  // namespace Platform
