#include "stage/ui/layout/UiBehaviour.h"

namespace Platform {

void UiBehaviour::OnPlaced() {
    if (!rect) rect = Object().Get<RectTransform>();
    if (!rect) rect = &Object().Add<RectTransform>();
}

}  // namespace Platform
