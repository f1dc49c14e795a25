#include "ui/widgets/UITooltipAttributeView.h"

void UITooltipAttributeView::Place(Platform::Vector2 bubble, Platform::Vector2 pointer) {
    rectTooltip->SetAnchoredPosition(bubble);
    rectTriangle->SetAnchoredPosition(pointer);
}

void UITooltipAttributeView::Setup(const Icon& icon, const std::string& name, const std::string& description) {
    imgAttribute->SetSprite(icon);
    lblAttribute->SetText(name);
    UITooltipView::Setup(description);
    rectTriangleRight->Object().SetActive(false);
    Place({179, 50}, {-230, 2});
}

void UITooltipAttributeView::SetupLeft(const Icon& icon, const std::string& name, const std::string& description) {
    Setup(icon, name, description);
    Place({180, 0}, {-180, 0});
}

void UITooltipAttributeView::SetupRightSecond(const Icon& icon, const std::string& name,
                                              const std::string& description) {
    Setup(icon, name, description);
    Place({-180, 0}, {50, 0});
    rectTriangle->Object().SetActive(false);
    rectTriangleRight->Object().SetActive(true);
}

void UITooltipAttributeView::SetupBottom(const Icon& icon, const std::string& name, const std::string& description) {
    Setup(icon, name, description);
    Place({480, -195}, {0, -4});
}

void UITooltipAttributeView::SetupRight(const std::string& text) {
    tooltipText->SetText(text);
    activeUpdate = false;
}
