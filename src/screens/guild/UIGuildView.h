#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "stage/ui/widgets/RowList.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// Leads to a section of the guild's tab.
class UIGuildViewButton final : public Platform::UiBehaviour {
public:
    Platform::Ref<Platform::Text> title;
    Platform::Ref<Platform::SceneObject> giftAlter;  // there is something new

    void SetSelect(bool isSelected);

    FIELDS(title, giftAlter)
};

// The sections of the guild's tab, side by side: a swipe or their buttons lead from one to the next.
class UIGuildView final : public UI::RegularView, public Platform::IRowListSource {
public:
    const Platform::ViewTemplate *titleView = nullptr, *guildButton = nullptr;
    Platform::Ref<Platform::SceneObject> shopButtonGroup;
    Platform::Ref<Platform::RowList> enhanceScroll;

    Platform::Event<int> SectionSelected;

    void AddSection(UI::View& section, const std::string& title);
    void ClearAllSections();
    void ScrollToSection(int index, bool isAnimated);
    // -1 without sections.
    int CurrentIndex() const { return currentIndex; }
    // Is not seen on the section that is on show.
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
