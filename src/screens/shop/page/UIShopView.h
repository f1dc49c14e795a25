#pragma once

#include "platform/tween/Tween.h"
#include "screens/shop/page/UIShopSectionTitle.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// The shop's page. It contains a list of sections, and above it a row with a button for each section that has a title.
// The button of the current section is highlighted.
class UIShopView final : public UI::RegularView {
public:
    Platform::Ref<Platform::ScrollArea> scrollRect;
    Platform::Ref<Platform::SceneObject> shopButtonGroup;
    const Platform::ViewTemplate *titleView = nullptr, *shopButton = nullptr;
    Platform::Ref<UIShopBuyConsumableAnimationManager> flight;  // animates the cards that the player gets

    // Adds a section that shows the given view below a header. If the name isn't empty, also adds a button that scrolls
    // to the section.
    UIShopSectionTitle& AddSection(UI::View& section, const std::string& name = {}, const std::string& picture = {});
    // Adds a section at the top of the page, without a header or a button. Adjusts the scroll position so that the
    // visible part of the page doesn't move.
    UIShopSectionTitle& AddFirstSection(UI::View& section);
    void RemoveSection(UIShopSectionTitle& section);

    void ScrollToSection(UIShopSectionTitle& section);
    void ScrollToSectionImmediate(const UIShopSectionTitle& section);
    void ScrollToTop() { scrollRect->SetOffset({}); }
    bool IsOnShow(const UIShopSectionTitle& section) const { return onShow.Get() == &section; }

    Platform::Event<> SectionChanged;  // raised when another section becomes the current one
    Platform::Event<> Updated;         // called every frame
    void OnFrame() override;

    FIELDS(scrollRect, shopButtonGroup, titleView, shopButton, flight)

private:
    // Hides sections without any offers, together with their buttons.
    void HideEmptySections();
    UIShopSectionTitle* GetCurrentSection() const;
    // Returns the scroll offset at which the section is at the top of the visible area.
    float OffsetOf(const UIShopSectionTitle& section) const;

    std::vector<Platform::Ref<UIShopSectionTitle>> sections;
    std::vector<Platform::Subscription> taps;
    Platform::Ref<UIShopSectionTitle> onShow, target;
    Platform::Tween scrolling;
};

}  // namespace Marrowvale
