#include "screens/guild/UIGuildView.h"

#include "ui/views/Framework.h"

namespace Marrowvale {

void UIGuildViewButton::SetSelect(bool isSelected) {
    UI::Framework::Of(GetEngine()).Views().Repaint(Object(), isSelected ? "Page.open" : "Page");
    if (isSelected) newsBadge->SetActive(false);
}

void UIGuildView::OnCreated() { enhanceScroll->SetSource(*this); }

// Returns to the first section whenever the page is shown.
void UIGuildView::OnEnabled() {
    RegularView::OnEnabled();
    if (!sections.empty()) ReloadData();
}

void UIGuildView::AddSection(UI::View& section, const std::string& title) {
    auto& button = guildButton->Create<UIGuildViewButton>(*shopButtonGroup);
    button.title->SetText(title);
    button.newsBadge->SetActive(false);
    const int index = static_cast<int>(sections.size());
    sections.push_back({&section, &button, button.Object().Get<Platform::Button>()->onClick.Add([this, index] {
                            ScrollToSection(index, true);
                        })});
    section.Object().SetParent(enhanceScroll->Area().content->Object());
    section.Object().SetActive(false);
    ReloadData();
}

void UIGuildView::ClearAllSections() {
    for (const Section& section : std::exchange(sections, {})) {
        if (section.view) section.view->Destroy();
        section.button->Object().Destroy();
    }
    ReloadData();
}

void UIGuildView::ReloadData() {
    pageWidth = enhanceScroll->ViewSize();
    enhanceScroll->Reload();
    currentIndex = -1;
}

Platform::SceneObject& UIGuildView::RowView(Platform::RowList& list, int index) {
    Platform::SceneObject& page = list.Take(*titleView);
    for (const auto& earlier : page.Children()) earlier->SetActive(false);
    Platform::SceneObject& section = sections.at(static_cast<size_t>(index)).view->Object();
    section.SetParent(page);
    section.SetActive(true);
    return page;
}

void UIGuildView::ScrollToSection(int index, bool isAnimated) {
    constexpr float Seconds = 0.5f;
    enhanceScroll->JumpTo(
        {.index = index, .seconds = isAnimated ? Seconds : 0.0f, .easing = Platform::Ease::InOutQuart});
}

void UIGuildView::OnFrame() {
    if (sections.empty()) return;
    if (pageWidth != enhanceScroll->ViewSize()) {  // the window was resized
        const int shown = currentIndex;
        ReloadData();
        if (shown > 0) ScrollToSection(shown, false);
    }
    const int index = enhanceScroll->IndexAt(enhanceScroll->ScrollPosition() + pageWidth * 0.5f);
    if (index < 0 || index == currentIndex) return;
    currentIndex = index;
    for (int i = 0; i < RowCount(*enhanceScroll); ++i) {
        sections[static_cast<size_t>(i)].button->SetSelect(i == index);
    }
    SectionSelected(index);
}

void UIGuildView::SetGiftAlter(int index, bool isShown) {
    sections.at(static_cast<size_t>(index)).button->newsBadge->SetActive(isShown && index != currentIndex);
}

}  // namespace Marrowvale
