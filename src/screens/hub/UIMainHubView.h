#pragma once

#include "platform/data/Fields.h"
#include "screens/hub/UIMainHubTabBarItemView.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale {

// The frame of the hub: its pages and the tab bar. The bar also shows tabs whose page the player doesn't have yet.
class UIMainHubView final : public UI::CanvasView, public UI::IUITabBarSelector {
public:
    Platform::Ref<Platform::SceneObject> tabs, mainTabBar, ground;
    std::vector<Platform::Ref<UIMainHubTabBarItemView>> tab;

    Platform::Event<> Updated;  // raised every frame

    // Assigns the next page that is added to this tab.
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
    std::vector<size_t> items;  // the index of each page's tab
};

}  // namespace Marrowvale
