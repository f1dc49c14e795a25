#include "screens/shop/page/UIShopView.h"

#include <algorithm>

#include "platform/loop/Engine.h"
#include "stage/ui/Ui.h"

namespace Marrowvale {

UIShopSectionTitle& UIShopView::AddSection(UI::View& section, const std::string& name, const std::string& picture) {
    auto& title = titleView->Create<UIShopSectionTitle>(scrollRect->content->Object());
    title.Setup(name, picture.empty() ? nullptr : Platform::Ui::Of(GetEngine()).sprites.Load(picture));
    section.Object().SetParent(*title.Contentview);
    section.Show();
    if (!name.empty()) {
        title.button = &shopButton->Create<UIShopViewButton>(*shopButtonGroup);
        title.button->title->SetText(name);
        title.button->SetSelected(false);
        taps.push_back(
            title.button->Object().Get<Platform::Button>()->onClick.Add([this, &title] { ScrollToSection(title); }));
    }
    sections.push_back(&title);
    return title;
}

UIShopSectionTitle& UIShopView::AddFirstSection(UI::View& section) {
    const float before = scrollRect->Range().y, offset = scrollRect->Offset().y;
    auto& title = AddSection(section);
    title.Object().SetSiblingIndex(0);
    scrollRect->content->UpdateLayout();
    if (offset > 0.0f) scrollRect->SetOffset({0.0f, offset + scrollRect->Range().y - before});
    return title;
}

void UIShopView::RemoveSection(UIShopSectionTitle& section) {
    std::erase(sections, &section);
    if (section.button) section.button->Object().Destroy();
    section.Object().Destroy();
}

float UIShopView::OffsetOf(const UIShopSectionTitle& section) const {
    const Platform::RectTransform& content = *scrollRect->content;
    const float top = content.Object().transform.ToLocal(section.GetRect().WorldCorners()[1]).y;
    constexpr float RoomAbove = 20.0f;
    return std::clamp(content.LocalRect().YMax() - top - RoomAbove, 0.0f, scrollRect->Range().y);
}

void UIShopView::ScrollToSection(UIShopSectionTitle& section) {
    constexpr float Seconds = 0.5f;
    target = &section;
    scrollRect->Stop();
    scrolling.Kill();
    scrolling = GetEngine()
                    .tweens
                    .FromTo(scrollRect->Offset().y, OffsetOf(section), Seconds,
                            [this](float offset) { scrollRect->SetOffset({0.0f, offset}); })
                    .SetEase(Platform::Ease::InOutQuart)
                    .SetObject(section);
}

void UIShopView::ScrollToSectionImmediate(const UIShopSectionTitle& section) {
    scrolling.Kill();
    scrollRect->Stop();
    scrollRect->content->UpdateLayout();
    scrollRect->SetOffset({0.0f, OffsetOf(section)});
}

// Returns the last section that begins at or above the top of the visible area. If the page is scrolled to its end,
// returns the last section, because a short section can't reach the top.
UIShopSectionTitle* UIShopView::GetCurrentSection() const {
    // While the page scrolls automatically, return the section where it will stop. Otherwise, the buttons of all
    // sections in between would be highlighted one after another.
    if (scrolling.IsActive() && target) return target.Get();
    constexpr float Tolerance = 60.0f;
    const float offset = scrollRect->Offset().y, range = scrollRect->Range().y;
    const bool isAtEnd = range > 0.0f && offset >= range - 1.0f;
    UIShopSectionTitle* current = nullptr;
    for (const auto& section : sections) {
        if (!section->button || !section->Object().IsActive()) continue;
        if (!current || isAtEnd || OffsetOf(*section) <= offset + Tolerance) current = section.Get();
    }
    return current;
}

void UIShopView::HideEmptySections() {
    for (const auto& section : sections) {
        if (!section->button) continue;
        const auto& cells = section->Contentview->Children().back()->Children();
        const bool sellsSomething = std::ranges::any_of(cells, [](const auto& cell) { return cell->IsActive(); });
        section->Object().SetActive(sellsSomething);
        section->button->Object().SetActive(sellsSomething);
    }
}

void UIShopView::OnFrame() {
    HideEmptySections();
    // Dragging the page stops automatic scrolling.
    if (scrollRect->IsDragged()) scrolling.Kill();
    UIShopSectionTitle* const current = GetCurrentSection();
    if (current != onShow.Get()) {
        if (onShow && onShow->button) onShow->button->SetSelected(false);
        onShow = current;
        if (current) current->button->SetSelected(true);
        SectionChanged();
    }
    Updated();
}

}  // namespace Marrowvale
