#pragma once

#include "platform/data/Fields.h"
#include "screens/hub/UIMainHubTabBarItemView.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The view of the hub, which contains its pages and the tab bar. The tab bar also shows the tabs of pages that the
// player hasn't unlocked yet.
class UIMainHubView final : public UI::CanvasView, public UI::IUITabBarSelector {
public:
    Platform::Ref<Platform::SceneObject> tabs, mainTabBar, ground;
    std::vector<Platform::Ref<UIMainHubTabBarItemView>> tab;

    Platform::Event<> Updated;  // raised every frame

    // Assigns the next page to the tab with this index. Call this once for each page, in the order of the pages.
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
    std::vector<size_t> items;  // the index of the tab for each page
};

}  // namespace Marrowvale
