#pragma once

#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale::UI {

// The minimum and maximum height of the area for a popup's message. If the message is taller than the maximum, the
// player can scroll it.
struct MessageHeight {
    float lowest, highest;
};

void ShowMessage(const std::string& text, Platform::Text& message, Platform::ScrollArea& area, const CanvasView& popup,
                 MessageHeight height);

}  // namespace Marrowvale::UI
