#include "screens/cards/AttributeTooltip.h"

#include "core/tasks/Singleton.h"
#include "scene/art/ItemAssetsManager.h"
#include "ui/views/Framework.h"

namespace Marrowvale {

namespace {

struct OpenTooltip {
    explicit OpenTooltip(Platform::Engine&) {}
    Platform::Ref<UITooltipAttributeView> view;
};

}  // namespace

UITooltipAttributeView& ShowAttributeTooltip(const Metagame::UIItemAttributeData& attribute,
                                             Platform::SceneObject& tapped, Platform::SceneObject& layer,
                                             TooltipPlacement placement) {
    Platform::Engine& engine = tapped.GetEngine();
    auto& open = ServiceOf<OpenTooltip>(engine).view;
    // Destroy the old tooltip now. This tap has already dismissed it, but its closing animation is still running.
    if (open) open->Destroy();
    auto& tooltip = UI::Framework::Of(engine).CreateView<UITooltipAttributeView>("AttributeTooltip");
    open = &tooltip;
    tooltip.Object().SetParent(tapped);
    tooltip.Object().SetParent(layer, true);
    const auto icon = Metagame::ItemAssetsManager::Of(engine).GetAbilitySprite(attribute.AttributeIconName());
    (tooltip.*placement)(icon, attribute.Name, attribute.Description);
    tooltip.Show();
    return tooltip;
}

}  // namespace Marrowvale
