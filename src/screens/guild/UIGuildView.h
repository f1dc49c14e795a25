#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// A button that scrolls to a section of the guild page.
class UIGuildViewButton final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> title;
    Platform::Ref<Platform::SceneObject> newsBadge;  // a badge for a section with news

    void SetSelect(bool isSelected);

    FIELDS(title, newsBadge)
};

// The sections of the guild page, side by side. The player swipes between them, or taps their buttons.
class UIGuildView final : public UI::RegularView, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *titleView = nullptr, *guildButton = nullptr;
    Platform::Ref<Platform::SceneObject> shopButtonGroup;
    Platform::Ref<Platform::RowList> enhanceScroll;

    Platform::Event<int> SectionSelected;

    void AddSection(UI::View& section, const std::string& title);
    void ClearAllSections();
    void ScrollToSection(int index, bool isAnimated);
    // Returns the index of the visible section, or -1 if no section is visible.
    int CurrentIndex() const { return currentIndex; }
    // Shows or hides the badge for news in a section. Never shows it while the section is visible.
    void SetGiftAlter(int index, bool isShown);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    int RowCount(const Platform::RowList&) override { return static_cast<int>(sections.size()); }
    float RowSize(const Platform::RowList& list, int) override { return list.ViewSize(); }
    Platform::SceneObject& RowView(Platform::RowList& list, int index) override;

    FIELDS(titleView, guildButton, shopButtonGroup, enhanceScroll)

private:
    struct Section {
        Platform::Ref<UI::View> view;
        Platform::Ref<UIGuildViewButton> button;
        Platform::Subscription clicks;
    };
    void ReloadData();

    std::vector<Section> sections;
    int currentIndex = -1;
    float pageWidth = 0.0f;
};

}  // namespace Marrowvale
