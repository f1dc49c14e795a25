#include "screens/cards/widgets/UIUpgradeableAttributeView.h"

#include <cmath>

#include "scene/art/ItemAssetsManager.h"

namespace Marrowvale {

void UIUpgradeableAttributeView::OnCreated() {
    auto* button = Object().Get<Platform::Button>();
    if (!button) return;
    clicks = button->onClick.Add([this] {
        if (tooltipLayer && !shown.empty())
            ShowAttributeTooltip(shown.front(), Object(), *tooltipLayer, tooltipPlacement);
    });
}

void UIUpgradeableAttributeView::SetupAttribute(const Attribute& current, const Attribute& maximum) {
    SetupAttributeWithComparison(current, current, maximum);
}

void UIUpgradeableAttributeView::SetupAttributeWithComparison(const Attribute& current, const Attribute& upgraded,
                                                              const Attribute& maximum) {
    shown = {current, upgraded, maximum};
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(current.AttributeIconName()));
    nameLabel->SetText(current.Name);
    ShowCurrent();
}

void UIUpgradeableAttributeView::ShowCurrent() {
    const Attribute &current = shown[0], &upgraded = shown[1];
    valueLabel->SetText(current.GetDisplayValue());
    const int32_t gain = current.GetDeltaValue(upgraded);
    if (gain == 0) {
        SetImprovement("");
        return SetBars(current.GetStartValueNormalized(), 0.0f);
    }
    SetImprovement((gain > 0 ? "+" : "") + std::to_string(gain));
    if (improvementLabel) improvementLabel->SetColor(gain > 0 ? gainColor : lossColor);
    SetBars(std::min(current.GetStartValueNormalized(), upgraded.GetStartValueNormalized()),
            std::max(current.GetStartValueNormalized(), upgraded.GetStartValueNormalized()));
}

void UIUpgradeableAttributeView::SetMaxStatsVisible(bool visible) {
    if (shown.empty()) return;
    if (!visible) return ShowCurrent();
    const Attribute &current = shown[0], &maximum = shown[2];
    valueLabel->SetText(maximum.GetDisplayValue());
    SetImprovement("");
    SetBars(current.GetStartValueNormalized(), maximum.GetStartValueNormalized());
}

void UIUpgradeableAttributeView::SetupSkinAttribute(const std::string& value) {
    SetImprovement(value.empty() ? "" : "+" + value);
}

void UIUpgradeableAttributeView::SetImprovement(const std::string& text) {
    if (improvementLabel) improvementLabel->SetText(text);
}

void UIUpgradeableAttributeView::SetBars(float value, float improvement) {
    if (bar) bar->SetValue(value);
    if (improvementBar) improvementBar->SetValue(improvement);
}

void UIUpgradeableAttributeView::SetupTooltip(Platform::SceneObject& layer, TooltipPlacement placement) {
    tooltipLayer = &layer;
    tooltipPlacement = placement;
}

}  // namespace Marrowvale
