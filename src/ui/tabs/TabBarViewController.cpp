#include "ui/tabs/TabBarViewController.h"

#include <algorithm>
#include <stdexcept>

namespace Marrowvale::UI {

void TabBarViewController::AddViewController(ViewController& page) {
    auto& item = dynamic_cast<TabBarItem&>(page);
    page.GetView().Object().SetParent(Selector().GetTabObject());
    page.GetView().Hide();
    page.SetParent(this);
    viewControllers.push_back(&page);
    item.tabBar = this;
    item.hasFocus = false;
}

void TabBarViewController::ShowPage() {
    ViewController& page = ShownViewController();
    page.PresentImplementation();
    dynamic_cast<TabBarItem&>(page).hasFocus = true;
}

void TabBarViewController::HidePage() {
    ViewController& page = ShownViewController();
    page.DismissImplementation();
    dynamic_cast<TabBarItem&>(page).hasFocus = false;
}

void TabBarViewController::ShowInitial(int index) {
    Selector().SelectTabInitial(index);
    selectedIndex = initialIndex = index;
    ShowPage();
}

void TabBarViewController::Show(int index) {
    ViewControllerAtIndex(index);  // throws if the index is invalid, before anything has changed
    for (ViewController* covered : {static_cast<ViewController*>(this), &ShownViewController()}) {
        if (auto* above = covered->PresentedViewController()) above->Close();
    }
    if (index == selectedIndex) return;
    HidePage();
    Selector().DeselectTab(selectedIndex);
    Selector().SelectTab(index);
    selectedIndex = index;
    ShowPage();
}

void TabBarViewController::ShowTabViewController(const ViewController& page) {
    const auto found = std::ranges::find(viewControllers, &page, &Platform::Ref<ViewController>::Get);
    if (found == viewControllers.end()) throw std::invalid_argument("this controller is not a page of the tab bar");
    Show(static_cast<int>(found - viewControllers.begin()));
}

void TabBarViewController::Refresh() { ShowPage(); }

void TabBarViewController::Dismiss() {
    for (const auto& page : viewControllers) {
        if (page) page->DismissImplementation();
    }
}

void TabBarViewController::Destroy() {
    for (const auto& page : viewControllers) {
        if (page) page->Destroy();
    }
    ViewController::Destroy();
}

void TabBarViewController::OnApplicationFocus(bool focused) {
    for (const auto& page : viewControllers) {
        if (page) page->OnApplicationFocusInternal(focused);
    }
}

void TabBarViewController::OnApplicationPause(bool paused) {
    for (const auto& page : viewControllers) {
        if (page) page->OnApplicationPauseInternal(paused);
    }
}

void TabBarViewController::OnApplicationBackKeyPressed() {
    if (PresentedViewController()) {
        PresentedViewController()->OnApplicationBackKeyPressed();
    } else if (selectedIndex != initialIndex) {
        Show(initialIndex);
    } else {
        ShownViewController().Back();
    }
}

}  // namespace Marrowvale::UI
