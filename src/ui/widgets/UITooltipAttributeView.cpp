#include "ui/widgets/UITooltipAttributeView.h"

#include <algorithm>

#include "stage/ui/drawing/Canvas.h"

using Platform::Vector2;

namespace {

// Returns how far the element must move to the right so that its whole width is inside its canvas. The result is
// negative if the element must move to the left.
float WayIntoSight(const Platform::RectTransform& rect) {
    constexpr float Margin = 20.0f;
    const auto place = rect.WorldCorners(), seen = rect.GetCanvas()->GetRect().WorldCorners();
    const float unit = (place[3].x - place[0].x) / rect.Size().x;
    const float left = (seen[0].x - place[0].x) / unit + Margin, right = (seen[3].x - place[3].x) / unit - Margin;
    return std::max(std::min(0.0f, right), left);
}

}  // namespace

void UITooltipAttributeView::Place(Vector2 bubble, Vector2 pointer) {
    rectTooltip->SetAnchoredPosition(bubble);
    const Vector2 aside{WayIntoSight(*rectTooltip), 0.0f};
    rectTooltip->SetAnchoredPosition(bubble + aside);
    // The bubble has moved sideways. Move its arrows back, so that they still point at the element that the player has
    // tapped.
    rectTriangle->SetAnchoredPosition(pointer - aside);
    rectTriangleRight->SetAnchoredPosition(rectTriangleRight->AnchoredPosition() - aside);
}

void UITooltipAttributeView::Explain(const Icon& icon, const std::string& name, const std::string& description) {
    imgAttribute->SetSprite(icon);
    lblAttribute->SetText(name);
    UITooltipView::Setup(description);
    rectTriangleRight->Object().SetActive(false);
}

void UITooltipAttributeView::Setup(const Icon& icon, const std::string& name, const std::string& description) {
    Explain(icon, name, description);
    Place({179, 50}, {-230, 2});
}

void UITooltipAttributeView::SetupLeft(const Icon& icon, const std::string& name, const std::string& description) {
    Explain(icon, name, description);
    Place({180, 0}, {-180, 0});
}

void UITooltipAttributeView::SetupRightSecond(const Icon& icon, const std::string& name,
                                              const std::string& description) {
    Explain(icon, name, description);
    Place({-180, 0}, {50, 0});
    rectTriangle->Object().SetActive(false);
    rectTriangleRight->Object().SetActive(true);
}

void UITooltipAttributeView::SetupBottom(const Icon& icon, const std::string& name, const std::string& description) {
    Explain(icon, name, description);
    Place({480, -195}, {0, -4});
}

void UITooltipAttributeView::SetupRight(const std::string& text) {
    tooltipText->SetText(text);
    activeUpdate = false;
}
