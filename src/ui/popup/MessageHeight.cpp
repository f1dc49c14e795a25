/*
 * Shows a text in a popup and fits the height of its scroll area to it.
 */
#include "ui/popup/MessageHeight.h"

#include "platform/math/Mathf.h"
#include "stage/ui/layout/LayoutElement.h"

namespace Marrowvale::UI {

void ShowMessage(const std::string& text, Platform::Text& message, Platform::ScrollArea& area, const CanvasView& popup,
                 MessageHeight height) {
    message.SetText(text);
    popup.GetRect().UpdateLayout();  // determines the text's width, on which its height depends
    // With limits of 130 and 900, a text 1200 high gets an area of 900.
    const float room = Platform::Mathf::Clamp(message.PreferredHeight(), height.lowest, height.highest);
    area.Object().Get<Platform::LayoutElement>()->SetFixed({-1.0f, room});
    // Undoes any scrolling of an earlier message.
    area.SetOffset({});
}

}  // namespace Marrowvale::UI
