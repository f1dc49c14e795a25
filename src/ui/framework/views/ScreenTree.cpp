/*
 * Writes the visible screens as indented text. DescribeScreens sorts the active root views by
 * depth, and Describe walks down each one, adding the names of views and the texts.
 */
#include "ui/framework/views/ScreenTree.h"

#include <algorithm>

#include "platform/stage/ui/drawing/CanvasGroup.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "ui/framework/views/Framework.h"

using namespace Platform;

namespace Marrowvale::UI {

namespace {

void Describe(const SceneObject& object, const std::string& indent, std::string& out) {
    if (!object.IsActive()) return;
    const auto* group = object.Get<CanvasGroup>();
    // A fully transparent group hides its whole subtree, so the walk ends here.
    if (group && group->alpha <= 0.0f) return;
    // Only a view deepens the indent; plain objects pass theirs on, however deeply they are
    // nested.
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

}  // namespace

std::string DescribeScreens(Engine& engine) {
    std::vector<std::pair<float, const SceneObject*>> screens;
    for (const auto& root : Framework::Of(engine).RootScene().Roots()) {
        const View* view = root->IsActive() ? root->Get<View>() : nullptr;
        if (view) screens.emplace_back(view->GetDepth(), root.get());
    }
    // Stable, so that screens of equal depth keep the order of the scene's roots.
    std::ranges::stable_sort(screens, {}, &std::pair<float, const SceneObject*>::first);
    std::string out;
    for (const auto& [depth, object] : screens) Describe(*object, "", out);
    return out;
}

}  // namespace Marrowvale::UI
