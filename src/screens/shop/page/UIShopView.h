#pragma once

#include "platform/tween/Tween.h"
#include "screens/shop/page/UIShopSectionTitle.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// The shop's page: a list of sections, and above it a row of buttons, one for each section with a title. The button of
// the current section is highlighted.
class UIShopView final : public UI::RegularView {
public:
    Platform::Ref<Platform::ScrollArea> scrollRect;
    Platform::Ref<Platform::SceneObject> shopButtonGroup;
    const Platform::ViewTemplate *titleView = nullptr, *shopButton = nullptr;
    Platform::Ref<UIShopBuyConsumableAnimationManager> flight;  // animates cards that the player has won

    // Adds a section with this view below its header. The section has a button only if the name isn't empty.
    UIShopSectionTitle& AddSection(UI::View& section, const std::string& name = {}, const std::string& picture = {});
    // Adds a section without header and button above all others. The part of the page that the player sees stays in
    // place.
    UIShopSectionTitle& AddFirstSection(UI::View& section);
    void RemoveSection(UIShopSectionTitle& section);

    void ScrollToSection(UIShopSectionTitle& section);
    void ScrollToSectionImmediate(const UIShopSectionTitle& section);
    void ScrollToTop() { scrollRect->SetOffset({}); }
    bool IsOnShow(const UIShopSectionTitle& section) const { return onShow.Get() == &section; }

    Platform::Event<> SectionChanged;  // another section is the current one
    Platform::Event<> Updated;         // called every frame
    void OnFrame() override;

    FIELDS(scrollRect, shopButtonGroup, titleView, shopButton, flight)

private:
    // Hides the headers and buttons of sections that have nothing for sale.
    void HideEmptySections();
    UIShopSectionTitle* GetCurrentSection() const;
    // Returns the scroll offset at which the section begins at the top of the page.
    float OffsetOf(const UIShopSectionTitle& section) const;

    std::vector<Platform::Ref<UIShopSectionTitle>> sections;
    std::vector<Platform::Subscription> taps;
    Platform::Ref<UIShopSectionTitle> onShow, target;
    Platform::Tween scrolling;
};

}  // namespace Marrowvale
