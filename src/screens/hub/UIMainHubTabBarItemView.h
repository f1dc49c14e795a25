#pragma once

#include <optional>

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/LayoutElement.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A tab in the hub's tab bar. A tab without a callback is locked. An unlocked tab can show a hint from the tutorial,
// news about its page, or a badge. If several of these apply, only the first one is visible. The news is hidden while
// the page is open.
class UIMainHubTabBarItemView final : public Platform::UiBehaviour {
public:
    enum class BadgeType { Green, Red };

    Platform::Ref<Platform::SceneObject> closed, open, message, highlight, characterTutorial, lockImage;
    Platform::Ref<Platform::RectTransform> marks;  // covers the tab's picture, and has the badges in its corner
    Platform::Ref<Platform::Button> closedTab, openTab;
    Platform::Ref<Platform::Button> locked;  // covers the tab while it's locked
    Platform::Ref<Platform::Text> closedName, openName, textMsg;
    // The next two lists have an element for each BadgeType.
    std::vector<Platform::Ref<Platform::SceneObject>> badge;
    std::vector<Platform::Ref<Platform::Text>> textBadge;

    void Setup(const std::string& name, std::function<void()> newCallback);
    void Select(bool isAnimated);
    void Deselect();
    void ActivateBadge(const std::string& text, BadgeType type);
    void DeactivateBadge();
    void ActivateMessage(const std::string& text);
    void DeactivateMessage();
    // Highlights the tab, because its page has news. While the tab has a message, the message replaces the highlight.
    void ActivateHighlight();
    void SetCharacterTutorial(bool show);

    FIELDS(closed, open, message, highlight, characterTutorial, marks, badge, lockImage, closedTab, openTab, locked,
           closedName, openName, textMsg, textBadge)

private:
    void Show(bool isSelected);
    void ShakeLock();
    void AnimateWidth(float share, bool isAnimated);
    void RefreshBadgeState();

    std::function<void()> callback;
    Platform::Subscription clicks[3];
    Platform::Tween widening, shaking;
    std::optional<BadgeType> badgeType;
    bool isSelected = false, hasMessage = false, isHighlighted = false, isInTutorial = false;
};

}  // namespace Marrowvale
