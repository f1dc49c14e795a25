#include "ui/views/ScreenTree.h"

#include <algorithm>
#include <ranges>

#include "stage/ui/drawing/Canvas.h"
#include "stage/ui/drawing/CanvasGroup.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/views/Framework.h"

using namespace Platform;

namespace Marrowvale::UI {

namespace {

bool IsSeen(const SceneObject& object) {
    const auto* group = object.Get<CanvasGroup>();
    return object.IsActive() && (!group || group->alpha > 0.0f);
}

void Describe(const SceneObject& object, const std::string& indent, std::string& out) {
    if (!IsSeen(object)) return;
    std::string below = indent;
    if (object.Get<View>()) {
        out += indent + object.name + "\n";
        below += "  ";
    }
    const auto* text = object.Get<Text>();
    if (text && !text->GetText().empty()) {
        const bool onButton = object.GetInParents<Button>() != nullptr;
        out += below + (onButton ? "[" : "") + text->GetText() + (onButton ? "]" : "") + "\n";
    }
    for (const auto& child : object.Children()) Describe(*child, below, out);
}

// Returns the topmost element with this name or text, or null. Searches the children from last to first, because later
// children are drawn above earlier ones.
const RectTransform* Find(const SceneObject& object, const std::string& element) {
    if (!IsSeen(object)) return nullptr;
    for (const auto& child : object.Children() | std::views::reverse) {
        if (const auto* found = Find(*child, element)) return found;
    }
    const auto* text = object.Get<Text>();
    return object.name == element || (text && text->GetText() == element) ? object.Get<RectTransform>() : nullptr;
}

// Returns the active screens, from the bottommost to the topmost.
std::vector<const SceneObject*> Screens(Engine& engine) {
    std::vector<const SceneObject*> screens;
    for (const auto& root : Framework::Of(engine).RootScene().Roots()) {
        if (root->IsActive() && root->Get<View>()) screens.push_back(root.get());
    }
    std::ranges::stable_sort(screens, {}, [](const SceneObject* screen) { return screen->Get<View>()->GetDepth(); });
    return screens;
}

}  // namespace

std::string DescribeScreens(Engine& engine) {
    std::string out;
    for (const SceneObject* screen : Screens(engine)) Describe(*screen, "", out);
    return out;
}

const RectTransform* FindOnScreens(Engine& engine, const std::string& element) {
    const RectTransform* uppermost = nullptr;
    for (const SceneObject* screen : Screens(engine)) {
        if (const auto* found = Find(*screen, element)) uppermost = found;
    }
    return uppermost;
}

Vector2 MiddleOf(const RectTransform& element) {
    const auto corners = element.WorldCorners();
    const Vector3 point = element.GetCanvas()->camera->WorldToScreenPoint((corners[0] + corners[2]) * 0.5f);
    return {point.x, point.y};
}

}  // namespace Marrowvale::UI
