#include "screens/cards/widgets/UIUpgradeTagView.h"

#include "platform/scene/WhileAlive.h"

namespace Marrowvale {

void UIUpgradeTagView::StartUpgradeAnimation() {
    constexpr double Delay = 0.25;
    if (std::exchange(isAnimating, true)) return;
    intro->Play(Delay, Platform::WhileAlive(this, [this] {
                    if (isAnimating) loop->Play();
                }));
}

void UIUpgradeTagView::StopUpgradeAnimation() {
    if (std::exchange(isAnimating, false)) loop->Complete();
}

}  // namespace Marrowvale
