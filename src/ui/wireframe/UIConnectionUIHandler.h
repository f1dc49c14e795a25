#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

// Shows a popup when connections are lost. All requesters share one popup, and its button calls all their callbacks.
class UIConnectionUIHandler {
public:
    using Callback = std::function<void()>;

    // The popup is shown above the window.
    UIConnectionUIHandler(UIBasicViewControllerFactory& factory, Marrowvale::UI::View& window)
        : factory(factory), window(&window) {}

    void PresentConnectionError(const std::string& requester, Callback callback);
    void PresentDisconnectedError(const std::string& requester, Callback callback);
    // Call this if files of the game itself are unreadable.
    void PresentDamagedError(const std::string& requester, Callback callback);
    // Drops the requester's callbacks. The popup stays open.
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
