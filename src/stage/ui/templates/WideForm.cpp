#include "stage/ui/templates/WideForm.h"

#include <algorithm>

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
    // Unless the width decides whether it is seen, whoever works with it has done so since.
    const auto isHidden = [](const ViewAttribute& attribute) { return attribute.name == "hidden"; };
    if (std::ranges::none_of(whenWide, isHidden)) std::erase_if(attributes, isHidden);
    ElementAttributes used(std::move(attributes));
    Rearrange(Object(), used);
}

}  // namespace Platform
