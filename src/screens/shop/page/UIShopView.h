#pragma once

#include "platform/tween/Tween.h"
#include "screens/shop/page/UIShopSectionTitle.h"
#include "screens/shop/strings/UIShopBuyConsumableAnimationManager.h"
#include "stage/ui/templates/ViewTemplate.h"
#include "stage/ui/widgets/ScrollArea.h"
#include "ui/views/RegularView.h"

namespace Marrowvale {

// The shop's page: sections below each other, and above them a button for each that has a name. The button of the
// section on show stands out.
class UIShopView final : public UI::RegularView {
public:
    Platform::Ref<Platform::ScrollArea> scrollRect;
    Platform::Ref<Platform::SceneObject> shopButtonGroup;
    const Platform::ViewTemplate *titleView = nullptr, *shopButton = nullptr;
    Platform::Ref<UIShopBuyConsumableAnimationManager> flight;  // of cards that were won

    // The view comes below a new head.
    UIShopSectionTitle& AddSection(UI::View& section, const std::string& name = {}, const std::string& picture = {});
    // Above all others, with neither head nor button. What is on show stays where it is.
    UIShopSectionTitle& AddFirstSection(UI::View& section);
    void RemoveSection(UIShopSectionTitle& section);

    void ScrollToSection(UIShopSectionTitle& section);
    void ScrollToSectionImmediate(const UIShopSectionTitle& section);
    void ScrollToTop() { scrollRect->SetOffset({}); }
    bool IsOnShow(const UIShopSectionTitle& section) const { return onShow.Get() == &section; }

    Platform::Event<> SectionChanged;  // another one is on show
    Platform::Event<> Updated;         // every frame
    void OnFrame() override;

    FIELDS(scrollRect, shopButtonGroup, titleView, shopButton, flight)

private:
    // A head and a button without anything for sale would promise too much.
    void HideEmptySections();
    UIShopSectionTitle* GetCurrentSection() const;
    // How far the page has to be moved to show a section from its head on.
    float OffsetOf(const UIShopSectionTitle& section) const;

    std::vector<Platform::Ref<UIShopSectionTitle>> sections;
    std::vector<Platform::Subscription> taps;
    Platform::Ref<UIShopSectionTitle> onShow, target;
    Platform::Tween scrolling;
};

}  // namespace Marrowvale
