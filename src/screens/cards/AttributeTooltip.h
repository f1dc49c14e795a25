#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "ui/widgets/UITooltipAttributeView.h"

namespace Marrowvale {

// The function that places the tooltip: &UITooltipAttributeView::SetupLeft if the tapped object is on the left of the
// screen, and so on.
using TooltipPlacement = void (UITooltipAttributeView::*)(const UITooltipAttributeView::Icon& icon,
                                                          const std::string& name, const std::string& description);

// Shows a tooltip that explains an attribute, next to the tapped object. The tooltip becomes a child of the layer, in
// front of everything else there. Replaces any other tooltip of this kind, because only one may be open.
UITooltipAttributeView& ShowAttributeTooltip(const Metagame::UIItemAttributeData& attribute,
                                             Platform::SceneObject& tapped, Platform::SceneObject& layer,
                                             TooltipPlacement placement);

}  // namespace Marrowvale
