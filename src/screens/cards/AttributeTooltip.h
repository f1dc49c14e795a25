#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "ui/widgets/UITooltipAttributeView.h"

namespace Marrowvale {

// The function that fills and places the tooltip, such as &UITooltipAttributeView::SetupLeft for tapped objects on the
// left of the screen.
using TooltipPlacement = void (UITooltipAttributeView::*)(const UITooltipAttributeView::Icon& icon,
                                                          const std::string& name, const std::string& description);

// Shows a tooltip that explains an attribute, next to the tapped object. The tooltip becomes a child of `layer`, in
// front of everything else there. Closes any other tooltip of this kind, because only one can be open at a time.
UITooltipAttributeView& ShowAttributeTooltip(const Metagame::UIItemAttributeData& attribute,
                                             Platform::SceneObject& tapped, Platform::SceneObject& layer,
                                             TooltipPlacement placement);

}  // namespace Marrowvale
