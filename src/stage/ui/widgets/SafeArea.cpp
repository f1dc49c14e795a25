#include "stage/ui/widgets/SafeArea.h"

#include "stage/Stage.h"
#include "stage/ui/Ui.h"
#include "stage/ui/drawing/Canvas.h"

namespace Platform {

void SafeArea::OnEnabled() {
    UiBehaviour::OnEnabled();
    Apply();
}

void SafeArea::Apply() {
    const Canvas* canvas = GetRect().GetCanvas();
    if (!canvas) return;
    const Screen& screen = canvas->GetUi().stage.screen;
    const Rect area = screen.SafeArea();
    const float unit = 1.0f / canvas->ScaleFactor();
    const auto width = static_cast<float>(screen.Width()), height = static_cast<float>(screen.Height());
    GetRect().SetOffsets({left ? area.x * unit : 0.0f, bottom ? area.y * unit : 0.0f},
                         {right ? (area.XMax() - width) * unit : 0.0f, top ? (area.YMax() - height) * unit : 0.0f});
}

}  // namespace Platform
