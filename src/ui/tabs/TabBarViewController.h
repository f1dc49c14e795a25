#pragma once

#include <functional>

#include "ui/views/ViewController.h"

namespace Marrowvale::UI {

class TabBarViewController;

// The interface that a tab bar's view must implement.
class IUITabBarSelector {
public:
    virtual ~IUITabBarSelector() = default;
    virtual void SelectTab(int index) = 0;
    // Selects the tab that is open at first, without an animation.
    virtual void SelectTabInitial(int index) = 0;
    virtual void DeselectTab(int index) = 0;
    // Returns the object to which the views of all pages are added.
    virtual Platform::SceneObject& GetTabObject() = 0;
};

// All pages of a tab bar must derive from this class, in addition to ViewController.
class TabBarItem {
public:
    virtual ~TabBarItem() = default;
    // Plays the page's exit animation, if there is one, and then calls completion. Called before another page replaces
    // this one.
    virtual void TransitionExit(std::function<void()> completion) { completion(); }

    TabBarViewController* tabBar = nullptr;
    bool hasFocus = false;
};

// Shows one of several pages at a time. The back key leads to the page that was shown first. On that first page, the
// page itself handles the back key.
class TabBarViewController : public ViewController {
public:
    // Adds a page, which must also be a TabBarItem. The page isn't presented yet. It's destroyed together with the tab
    // bar.
    void AddViewController(ViewController& page);

    virtual void ShowInitial(int index);
    // Shows a page. Closes all screens that cover the current page, even if the current page is the requested one.
    virtual void Show(int index);
    void ShowTabViewController(const ViewController& page);
    // Presents the current page again.
    void Refresh();
    virtual void TransitionExit(std::function<void()> completion) { completion(); }

    int ShownIndex() const { return selectedIndex; }
    int InitialIndex() const { return initialIndex; }
    const std::vector<Platform::Ref<ViewController>>& GetViewControllers() const { return viewControllers; }
    ViewController& ViewControllerAtIndex(int index) const { return *viewControllers.at(static_cast<size_t>(index)); }
    ViewController& ShownViewController() const { return ViewControllerAtIndex(selectedIndex); }

    // Returns the first page of type T, or null if there is none.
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

// The next two types are controllers for a tab bar and for one of its pages. T is the type of the controller's view.
// The tab bar's view must implement IUITabBarSelector.
template <class T>
using UITabBarViewController = ViewControllerImplementation<T, TabBarViewController>;
template <class T>
using UITabBarItemViewController = ViewControllerImplementation<T, TabBarItemViewController>;

}  // namespace Marrowvale::UI
