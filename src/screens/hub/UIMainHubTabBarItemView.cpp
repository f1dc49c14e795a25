#include "screens/hub/UIMainHubTabBarItemView.h"

#include "platform/loop/Engine.h"

namespace Marrowvale {

using Platform::LayoutElement;

void UIMainHubTabBarItemView::Setup(const std::string& name, std::function<void()> newCallback) {
    callback = std::move(newCallback);
    closedName->SetText(name);
    openName->SetText(name);
    lockImage->SetActive(!callback);
    closedTab->SetInteractable(static_cast<bool>(callback));
    locked->Object().SetActive(!callback);
    const auto click = [this] {
        if (callback) callback();
    };
    clicks[0] = closedTab->onClick.Add(click);
    clicks[1] = openTab->onClick.Add(click);
    clicks[2] = locked->onClick.Add([this] { ShakeLock(); });
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::ShakeLock() {
    constexpr float Seconds = 0.3f, SwingsPerSecond = 12.0f;
    if (shaking.IsPlaying()) return;
    Platform::RectTransform& lock = *lockImage->Get<Platform::RectTransform>();
    shaking = GetEngine().tweens.Punch([&lock] { return lock.AnchoredPosition(); }, Platform::Vector2{16.0f, 0.0f},
                                       Seconds, SwingsPerSecond, 1.0f,
                                       [&lock](const Platform::Vector2& place) { lock.SetAnchoredPosition(place); });
    shaking.SetObject(*this);
}

void UIMainHubTabBarItemView::Select(bool isAnimated) {
    Show(true);
    AnimateWidth(1.75f, isAnimated);
}

void UIMainHubTabBarItemView::Deselect() {
    Show(false);
    AnimateWidth(1.0f, true);
}

void UIMainHubTabBarItemView::Show(bool selected) {
    // The position of the badges on the selected tab, whose picture is larger than those of the other tabs.
    constexpr Platform::Vector2 CornerOfOpenPicture{32.0f, 76.0f};
    isSelected = selected;
    closed->SetActive(!selected);
    open->SetActive(selected);
    marks->SetAnchoredPosition(selected ? CornerOfOpenPicture : Platform::Vector2{});
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::AnimateWidth(float share, bool isAnimated) {
    constexpr float Seconds = 0.3f;
    LayoutElement& element = *Object().Get<LayoutElement>();
    const auto set = [&element](float width) { element.SetFlexible({width, element.Flexible().y}); };
    widening.Kill();
    if (!isAnimated) return set(share);
    widening = GetEngine()
                   .tweens.FromTo(element.Flexible().x, share, Seconds, set)
                   .SetObject(*this)
                   .SetEase(Platform::Ease::OutQuad);
}

void UIMainHubTabBarItemView::ActivateBadge(const std::string& text, BadgeType type) {
    badgeType = type;
    textBadge.at(static_cast<size_t>(type))->SetText(text);
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::DeactivateBadge() {
    badgeType.reset();
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::ActivateMessage(const std::string& text) {
    hasMessage = true;
    textMsg->SetText(text);
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::DeactivateMessage() {
    hasMessage = false;
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::ActivateHighlight() {
    isHighlighted = true;
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::SetCharacterTutorial(bool show) {
    isInTutorial = show;
    RefreshBadgeState();
}

void UIMainHubTabBarItemView::RefreshBadgeState() {
    const bool showsNews = callback && !isInTutorial && !isSelected && (hasMessage || isHighlighted);
    characterTutorial->SetActive(callback && isInTutorial);
    message->SetActive(showsNews && hasMessage);
    highlight->SetActive(showsNews && !hasMessage);
    const bool showsBadge = callback && !isInTutorial && !showsNews;
    for (size_t type = 0; type < badge.size(); ++type) {
        badge[type]->SetActive(showsBadge && badgeType == static_cast<BadgeType>(type));
    }
}

}  // namespace Marrowvale
