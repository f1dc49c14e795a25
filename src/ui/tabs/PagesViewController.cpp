#include "ui/tabs/PagesViewController.h"

#include "platform/scene/WhileAlive.h"
#include "ui/views/Framework.h"

namespace Marrowvale::UI {

void PagesView::Paint(int index, const char* style) {
    Framework::Of(GetEngine()).Views().Repaint(page.at(static_cast<size_t>(index))->Object(), style);
}

PagesViewController::PagesViewController(PagesView& view, int initialTab)
    : ViewControllerImplementation(view), initialTab(initialTab) {
    Subscribe(view.close->onClick, [this] { OnClose(); });
    for (const auto& button : view.page) {
        // In the template, the buttons look as if their pages were open, so change them to the normal style first.
        Framework::Of(GetEngine()).Views().Repaint(button->Object(), "Page");
        button->Object().SetActive(false);
    }
}

void PagesViewController::AddTab(TabBarItemViewController& page, const std::string& name) {
    const size_t index = GetViewControllers().size();
    AddViewController(page);
    TView().pageLabel.at(index)->SetText(name);
    TView().page.at(index)->Object().SetActive(true);
    Subscribe(TView().page.at(index)->onClick, [this, index] { Show(static_cast<int>(index)); });
    TView().tabBar->SetActive(index > 0);  // hide the tab bar if there is only one page
}

void PagesViewController::Present() {
    ShowInitial(initialTab);
    TView().transitionEnter->Play();
}

void PagesViewController::OnClose() {
    TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this] { RunCloseCallback(); }));
}

void PagesViewController::RunCloseCallback() {
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
}

void PagesViewController::Dismiss() {
    TabBarViewController::Dismiss();
    RunCloseCallback();
}

}  // namespace Marrowvale::UI
