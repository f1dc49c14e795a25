#pragma once

#include "platform/data/Fields.h"
#include "screens/hub/UIMainHubTabBarItemView.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The hub's frame: its pages and the bar of their tabs. The bar also has the tabs that there are no pages for yet.
class UIMainHubView final : public UI::CanvasView, public UI::IUITabBarSelector {
public:
    Platform::Ref<Platform::SceneObject> tabs, mainTabBar, ground;
    std::vector<Platform::Ref<UIMainHubTabBarItemView>> tab;

    Platform::Event<> Updated;  // every frame

    // The page that is added next is shown by this tab.
    void AddPage(size_t itemIndex) { items.push_back(itemIndex); }
    UIMainHubTabBarItemView& GetItemViewAtIndex(int page) const { return *tab.at(items.at(static_cast<size_t>(page))); }
    void DisplayHub(bool visible);

    void SelectTab(int index) override { GetItemViewAtIndex(index).Select(true); }
    void SelectTabInitial(int index) override { GetItemViewAtIndex(index).Select(false); }
    void DeselectTab(int index) override { GetItemViewAtIndex(index).Deselect(); }
    Platform::SceneObject& GetTabObject() override { return *tabs; }

    void OnFrame() override { Updated(); }

    FIELDS_AFTER(CanvasView, tabs, mainTabBar, ground, tab)

private:
    std::vector<size_t> items;  // in the bar, by page
};

}  // namespace Marrowvale
