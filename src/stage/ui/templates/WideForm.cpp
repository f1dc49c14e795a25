#include "stage/ui/templates/WideForm.h"

#include "stage/Stage.h"
#include "stage/ui/templates/ElementAttributes.h"

namespace Platform {

bool WideForm::IsWide(const Screen& screen) { return screen.Width() > screen.Height(); }

void WideForm::OnCreated() {
    Screen& screen = Stage::Of(GetEngine())->screen;
    wide = IsWide(screen);
    resizing = screen.onChanged.Add([this, &screen] { Follow(screen); });
}

void WideForm::Follow(const Screen& screen) {
    if (IsWide(screen) == wide) return;
    wide = !wide;
    std::vector<ViewAttribute> attributes = always;
    if (wide) attributes.insert(attributes.end(), whenWide.begin(), whenWide.end());
    ElementAttributes used(std::move(attributes));
    Rearrange(Object(), used, ElementAttributes(whenWide));
}

}  // namespace Platform
