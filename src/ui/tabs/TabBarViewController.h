#pragma once

#include <functional>

#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

class TabBarViewController;

// The view of a tab bar.
class IUITabBarSelector {
public:
    virtual ~IUITabBarSelector() = default;
    virtual void SelectTab(int index) = 0;
    // The first one, without any animation.
    virtual void SelectTabInitial(int index) = 0;
    virtual void DeselectTab(int index) = 0;
    // The views of the pages come below it.
    virtual Platform::SceneObject& GetTabObject() = 0;
};

// What a controller is besides when it is a page of a tab bar.
class TabBarItem {
public:
    virtual ~TabBarItem() = default;
    // Clears the page before another screen comes in its place.
    virtual void TransitionExit(std::function<void()> completion) { completion(); }

    TabBarViewController* tabBar = nullptr;
    bool hasFocus = false;
};

// Shows one of its pages at a time. The back key leads back to the page that was shown first, and from there to the
// page itself.
class TabBarViewController : public ViewController {
public:
    // The page must be a TabBarItem too. It is linked to the tab bar without being presented by it, and ends with it.
    void AddViewController(ViewController& page);

    virtual void ShowInitial(int index);
    // Closes what covers the page on show, also when it is the wanted one.
    virtual void Show(int index);
    void ShowTabViewController(const ViewController& page);
    // Presents the page on show once more.
    void Refresh();
    virtual void TransitionExit(std::function<void()> completion) { completion(); }

    int ShownIndex() const { return selectedIndex; }
    int InitialIndex() const { return initialIndex; }
    const std::vector<Platform::Ref<ViewController>>& GetViewControllers() const { return viewControllers; }
    ViewController& ViewControllerAtIndex(int index) const { return *viewControllers.at(static_cast<size_t>(index)); }
    ViewController& ShownViewController() const { return ViewControllerAtIndex(selectedIndex); }

    // The first page of a type.
    template <class T>
    T* FindViewController() const {
        for (const auto& page : viewControllers) {
            if (auto* found = dynamic_cast<T*>(page.Get())) return found;
        }
        return nullptr;
    }

    void Dismiss() override;
    void Destroy() override;
    void OnApplicationFocus(bool focused) override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationBackKeyPressed() override;

private:
    IUITabBarSelector& Selector() const { return dynamic_cast<IUITabBarSelector&>(GetView()); }
    void ShowPage();
    void HidePage();

    std::vector<Platform::Ref<ViewController>> viewControllers;
    int selectedIndex = 0;
    int initialIndex = 0;
};

class TabBarItemViewController : public ViewController, public TabBarItem {};

// A tab bar whose view is a T, which is an IUITabBarSelector, and a page whose view is a T.
template <class T>
using UITabBarViewController = ViewControllerImplementation<T, TabBarViewController>;
template <class T>
using UITabBarItemViewController = ViewControllerImplementation<T, TabBarItemViewController>;

}  // namespace Marrowvale::UI
