#include "stage/ui/templates/WideForm.h"

#include "stage/Stage.h"
#include "stage/ui/templates/ElementAttributes.h"

namespace Platform {

void WideForm::OnPlaced() {
    if (turning) return;
    turning = Stage::Of(GetEngine())->screen.onTurned.Add([this](bool isWide) { Arrange(isWide); });
}

void WideForm::Arrange(bool isWide) {
    std::vector<ViewAttribute> attributes = always;
    if (isWide) attributes.insert(attributes.end(), whenWide.begin(), whenWide.end());
    ElementAttributes used(std::move(attributes));
    Rearrange(Object(), used, ElementAttributes(whenWide));
}

}  // namespace Platform
