#pragma once

#include "platform/data/Fields.h"
#include "stage/ui/text/Text.h"
#include "stage/ui/widgets/Button.h"
#include "ui/animation/UIFxActionPlayer.h"
#include "ui/tabs/TabBarViewController.h"
#include "ui/views/CanvasView.h"

namespace Marrowvale::UI {

// The view of a screen with several pages. At its top is a button for each page.
class PagesView : public CanvasView, public IUITabBarSelector {
public:
    Platform::Ref<Platform::SceneObject> tabContent, tabBar;
    std::vector<Platform::Ref<Platform::Button>> page;
    std::vector<Platform::Ref<Platform::Text>> pageLabel;
    Platform::Ref<Platform::Button> close;
    Platform::Ref<UIFxActionPlayer> transitionEnter;

    void SelectTab(int index) override { Paint(index, "Page.open"); }
    void SelectTabInitial(int index) override { SelectTab(index); }
    void DeselectTab(int index) override { Paint(index, "Page"); }
    Platform::SceneObject& GetTabObject() override { return *tabContent; }

    FIELDS_AFTER(CanvasView, tabContent, tabBar, page, pageLabel, close, transitionEnter)

private:
    void Paint(int index, const char* style);
};

class PagesViewController : public UITabBarViewController<PagesView> {
public:
    PagesViewController(PagesView& view, int initialTab);

    void AddTab(TabBarItemViewController& page, const std::string& name);
    // Sets the callback for when the screen closes. It's called exactly once, no matter how the screen is closed.
    void SetCloseCallback(std::function<void()> callback) { closeCallback = std::move(callback); }

    void Present() override;
    void Dismiss() override;
    void Back() override { OnClose(); }
    // The back key closes the screen, whichever page is open. In other tab bars, the back key first returns to the page
    // with which the tab bar opened.
    void OnApplicationBackKeyPressed() override {
        PresentedViewController() ? PresentedViewController()->OnApplicationBackKeyPressed() : OnClose();
    }

private:
    void OnClose();
    void RunCloseCallback();

    const int initialTab;
    std::function<void()> closeCallback;
};

}  // namespace Marrowvale::UI
