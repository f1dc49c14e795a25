#pragma once

#include "platform/stage/ui/layout/LayoutElement.h"
#include "platform/stage/ui/text/Text.h"
#include "platform/stage/ui/widgets/Button.h"
#include "platform/tween/Tween.h"

namespace Marrowvale {

// A tab in the hub's bar. Without a callback it is locked. At most one mark is seen on it: the badge.
class UIMainHubTabBarItemView final : public Platform::UiBehaviour {
public:
    enum class BadgeType { Green, Red };

    Platform::Ref<Platform::SceneObject> closed, open, badge, lockImage;
    Platform::Ref<Platform::Button> closedTab, openTab;
    Platform::Ref<Platform::Text> closedName, openName, textBadge;

    void Setup(const std::string& name, std::function<void()> newCallback);
    void Select(bool isAnimated);
    void Deselect();
    void ActivateBadge(const std::string& text, BadgeType type);
    void DeactivateBadge();

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("closed", self.closed);
        visit("open", self.open);
        visit("badge", self.badge);
        visit("lockImage", self.lockImage);
        visit("closedTab", self.closedTab);
        visit("openTab", self.openTab);
        visit("closedName", self.closedName);
        visit("openName", self.openName);
        visit("textBadge", self.textBadge);
    }

private:
    void Show(bool isSelected);
    void AnimateWidth(float share, bool isAnimated);
    void RefreshBadgeState();

    std::function<void()> callback;
    Platform::Subscription clicks[2];
    Platform::Tween widening;
    bool isSelected = false, hasBadge = false;
};

}  // namespace Marrowvale
