#pragma once

#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale::UI {

// Between which heights a popup's message makes it higher. A longer one scrolls.
struct MessageHeight {
    float lowest, highest;
};

void ShowMessage(const std::string& text, Platform::Text& message, Platform::ScrollArea& area, const CanvasView& popup,
                 MessageHeight height);

}  // namespace Marrowvale::UI
