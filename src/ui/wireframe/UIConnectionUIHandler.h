#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/util/OrderedMap.h"
#include "ui/wireframe/UIBasicViewControllerFactory.h"

// Shows a popup when a connection is lost or can't be established. If several parts of the program report an error,
// they share one popup, whose button calls all their callbacks.
class UIConnectionUIHandler {
public:
    using Callback = std::function<void()>;

    // The popup opens above `window`.
    UIConnectionUIHandler(UIBasicViewControllerFactory& factory, Marrowvale::UI::View& window)
        : factory(factory), window(&window) {}

    void PresentConnectionError(const std::string& requester, Callback callback);
    void PresentDisconnectedError(const std::string& requester, Callback callback);
    // Call this if the game's own files can't be read.
    void PresentDamagedError(const std::string& requester, Callback callback);
    // Discards the requester's callbacks. The popup stays open.
    void CancelConnectionError(const std::string& requester) { callbacks.erase(requester); }
    void DismissConnectionErrorPopUp();

private:
    void Present(const char* titleKey, const char* messageKey, const char* buttonKey);
    void TryAgain();

    UIBasicViewControllerFactory& factory;
    Platform::Ref<Marrowvale::UI::View> window;
    Utils::OrderedMap<std::string, std::vector<Callback>> callbacks;  // callbacks of each requester
    Platform::Ref<Marrowvale::UI::ViewController> popup;
};
