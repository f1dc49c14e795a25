#include "screens/cards/compare/UIAttributeCompareView.h"

#include "scene/art/ItemAssetsManager.h"
#include "screens/cards/AttributeTooltip.h"

namespace Marrowvale {

void UIAttributeCompareView::Setup(Side leftSide, Side rightSide, Platform::SceneObject& tooltipLayer) {
    sides = {std::move(leftSide), std::move(rightSide)};
    const Attribute& known = sides.front().current;
    image->SetSprite(Metagame::ItemAssetsManager::Of(GetEngine()).GetAbilitySprite(known.AttributeIconName()));
    nameLabel->SetText(known.Name);
    clicks.clear();
    const auto explain = [&](Platform::Button& side, TooltipPlacement placement) {
        clicks.push_back(side.onClick.Add([this, &side, &tooltipLayer, placement] {
            ShowAttributeTooltip(sides.front().current, side.Object(), tooltipLayer, placement);
        }));
    };
    explain(*left, &UITooltipAttributeView::SetupLeft);
    explain(*right, &UITooltipAttributeView::SetupRightSecond);
    SetMaxStatsVisible(false);
}

void UIAttributeCompareView::SetMaxStatsVisible(bool visible) {
    if (sides.empty()) return;
    visible ? Show(sides[0].maximum, sides[1].maximum) : Show(sides[0].current, sides[1].current);
}

float UIAttributeCompareView::Share(const Attribute& shown) const {
    return Platform::Mathf::Clamp01(slowdownFactor > 0.0f
                                        ? shown.GetStartValueNormalizedBySlowdownFactor(slowdownFactor)
                                        : shown.GetStartValueNormalized());
}

void UIAttributeCompareView::Show(const Attribute& shownLeft, const Attribute& shownRight) {
    const float lead = shownLeft.StartValue() - shownRight.StartValue();
    leftLabel->SetText(shownLeft.GetDisplayValue());
    rightLabel->SetText(shownRight.GetDisplayValue());
    leftLabel->SetColor(lead > 0.0f ? strongText : weakText);
    rightLabel->SetColor(lead < 0.0f ? strongText : weakText);
    leftBar->SetColor(lead > 0.0f ? leftColor : weakColor);
    rightBar->SetColor(lead < 0.0f ? rightColor : weakColor);
    leftBar->GetRect().SetAnchors({1.0f - Share(shownLeft), 0.0f}, {1.0f, 1.0f});
    rightBar->GetRect().SetAnchors({0.0f, 0.0f}, {Share(shownRight), 1.0f});
}

}  // namespace Marrowvale
