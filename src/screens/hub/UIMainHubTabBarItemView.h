#pragma once

#include <optional>

#include "platform/data/Fields.h"
#include "platform/tween/Tween.h"
#include "stage/ui/layout/LayoutElement.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale {

// A tab in the hub's bar. Without a callback it is locked. At most one mark is seen on it: that of a lesson that
// leads there, else a word about news on its page, which is not seen while the page is on show, else a badge.
class UIMainHubTabBarItemView final : public Platform::UiBehaviour {
public:
    enum class BadgeType { Green, Red };

    Platform::Ref<Platform::SceneObject> closed, open, message, highlight, characterTutorial, lockImage;
    Platform::Ref<Platform::RectTransform> marks;  // over the picture, at whose corner a badge is
    Platform::Ref<Platform::Button> closedTab, openTab;
    Platform::Ref<Platform::Button> locked;  // over a tab that does not open yet
    Platform::Ref<Platform::Text> closedName, openName, textMsg;
    // For each type.
    std::vector<Platform::Ref<Platform::SceneObject>> badge;
    std::vector<Platform::Ref<Platform::Text>> textBadge;

    void Setup(const std::string& name, std::function<void()> newCallback);
    void Select(bool isAnimated);
    void Deselect();
    void ActivateBadge(const std::string& text, BadgeType type);
    void DeactivateBadge();
    void ActivateMessage(const std::string& text);
    void DeactivateMessage();
    // Says that there is something new, as long as no message says what.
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
