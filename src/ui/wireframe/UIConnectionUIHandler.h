#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

// Tells the player that a connection was lost, in one popup for all who lost theirs. Its button calls every one of them
// back.
class UIConnectionUIHandler {
public:
    using Callback = std::function<void()>;

    // The popup comes above the window.
    UIConnectionUIHandler(UIBasicViewControllerFactory& factory, Marrowvale::UI::View& window)
        : factory(factory), window(&window) {}

    void PresentConnectionError(const std::string& requester, Callback callback);
    void PresentDisconnectedError(const std::string& requester, Callback callback);
    // What ships with the game cannot be read.
    void PresentDamagedError(const std::string& requester, Callback callback);
    // The requester is no longer called back; the popup stays.
    void CancelConnectionError(const std::string& requester) { callbacks.erase(requester); }
    void DismissConnectionErrorPopUp();

private:
    void Present(const char* titleKey, const char* messageKey, const char* buttonKey);
    void TryAgain();

    UIBasicViewControllerFactory& factory;
    Platform::Ref<Marrowvale::UI::View> window;
    Utils::OrderedMap<std::string, std::vector<Callback>> callbacks;  // by requester
    Platform::Ref<Marrowvale::UI::ViewController> popup;
};
