#include "screens/cards/widgets/UIDeckTabItem.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UIDeckTabItem::Setup(int32_t index, std::function<void(int32_t)> onClick) {
    label->SetText(std::to_string(index + 1));
    clicks = Object().Get<Platform::Button>()->onClick.Add([index, onClick = std::move(onClick)] { onClick(index); });
}

void UIDeckTabItem::SetSelected(bool selected) {
    UI::Framework::Of(GetEngine()).Views().Repaint(Object(), selected ? "Button.white" : "Button.dark");
}

}  // namespace Marrowvale
