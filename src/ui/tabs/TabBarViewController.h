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
    // Selects the first tab without an animation.
    virtual void SelectTabInitial(int index) = 0;
    virtual void DeselectTab(int index) = 0;
    // Returns the parent object for the views of the pages.
    virtual Platform::SceneObject& GetTabObject() = 0;
};

// The second base class of controllers that are pages of a tab bar.
class TabBarItem {
public:
    virtual ~TabBarItem() = default;
    // Plays the page's exit animation, if it has one. Called before another page replaces this one.
    virtual void TransitionExit(std::function<void()> completion) { completion(); }

    TabBarViewController* tabBar = nullptr;
    bool hasFocus = false;
};

// Shows one of several pages at a time. The back key returns to the page that was shown first. On that page, the page
// itself handles the back key.
class TabBarViewController : public ViewController {
public:
    // The page must also be a TabBarItem. The tab bar becomes the page's parent without presenting it, and destroys the
    // page together with itself.
    void AddViewController(ViewController& page);

    virtual void ShowInitial(int index);
    // Shows a page and closes everything that covers the current one, even if that is the requested page.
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

// A tab bar and a page with a view of type T. The tab bar's view must be an IUITabBarSelector.
template <class T>
using UITabBarViewController = ViewControllerImplementation<T, TabBarViewController>;
template <class T>
using UITabBarItemViewController = ViewControllerImplementation<T, TabBarItemViewController>;

}  // namespace Marrowvale::UI
