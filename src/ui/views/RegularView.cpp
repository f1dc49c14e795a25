#include "ui/views/RegularView.h"

#include <stdexcept>

#include "ui/views/Framework.h"

namespace Marrowvale::UI {

void RegularView::AddAsSubview(View* newParent) {
    parent = newParent;
    if (newParent) {
        Object().SetParent(newParent->Object());
    } else {
        Object().MoveTo(Framework::Of(GetEngine()).RootScene());
    }
}

float RegularView::GetDepth() const {
    const Platform::SceneObject* above = Object().Parent();
    const View* view = above ? above->GetInParents<View>() : nullptr;
    if (!view) throw std::logic_error("RegularView cannot be a root view in the hierarchy.");
    return view->GetDepth();
}

}  // namespace Marrowvale::UI
