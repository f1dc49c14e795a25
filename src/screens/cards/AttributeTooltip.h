#pragma once

#include "model/cards/attributes/UIItemAttributeData.h"
#include "ui/widgets/UITooltipAttributeView.h"

namespace Marrowvale {

// Where the bubble stands: &UITooltipAttributeView::SetupLeft for what stands at the left of the screen, and so on.
using TooltipPlacement = void (UITooltipAttributeView::*)(const UITooltipAttributeView::Icon& icon,
                                                          const std::string& name, const std::string& description);

// Explains an attribute over what was tapped. It lies in the layer, over all that is in there. Only one is open at a
// time, in the whole game.
UITooltipAttributeView& ShowAttributeTooltip(const Metagame::UIItemAttributeData& attribute,
                                             Platform::SceneObject& tapped, Platform::SceneObject& layer,
                                             TooltipPlacement placement);

}  // namespace Marrowvale
