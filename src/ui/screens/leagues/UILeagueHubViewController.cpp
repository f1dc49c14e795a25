#include "ui/screens/leagues/UILeagueHubViewController.h"

#include "platform/scene/WhileAlive.h"
#include "ui/framework/views/Framework.h"

namespace Marrowvale {

void UILeagueHubView::Paint(int index, const char* style) {
    UI::Framework::Of(GetEngine()).Views().Repaint(page.at(static_cast<size_t>(index))->Object(), style);
}

UILeagueHubViewController::UILeagueHubViewController(UILeagueHubView& view, int initialTab)
    : ViewControllerImplementation(view), initialTab(initialTab) {
    Subscribe(view.close->onClick, [this] { OnClose(); });
    for (const auto& button : view.page) button->Object().SetActive(false);
}

void UILeagueHubViewController::AddTab(UI::TabBarItemViewController& page, const std::string& name) {
    const size_t index = GetViewControllers().size();
    AddViewController(page);
    TView().pageLabel.at(index)->SetText(name);
    TView().page.at(index)->Object().SetActive(true);
    Subscribe(TView().page.at(index)->onClick, [this, index] { Show(static_cast<int>(index)); });
    TView().tabBar->SetActive(index > 0);  // one page alone needs no bar
}

void UILeagueHubViewController::Present() {
    ShowInitial(initialTab);
    TView().transitionEnter->Play();
}

void UILeagueHubViewController::OnClose() {
    TView().transitionEnter->PlayReverse(0.0, Platform::WhileAlive(this, [this] { RunCloseCallback(); }));
}

void UILeagueHubViewController::RunCloseCallback() {
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
}

void UILeagueHubViewController::Dismiss() {
    TabBarViewController::Dismiss();
    RunCloseCallback();
}

}  // namespace Marrowvale
