#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Engine.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale::UI {

// Runs a request to a server as a routine of the host. The button is disabled until the request is done, so that the
// player can't send it twice.
inline void StartAsking(Platform::Behaviour& host, Platform::Selectable& button, Platform::Task<> asked) {
    const auto run = [](std::shared_ptr<const void> occupation, Platform::Task<> asked) -> Platform::Task<> {
        // Release the button when this body ends, because the coroutine's own copy of the parameter may live longer.
        const auto untilItIsDone = std::move(occupation);
        co_await asked;
    };
    host.StartRoutine(run(button.Occupy(), std::move(asked)));
}

// Sends a request to a server whenever the button is clicked, and disables the button meanwhile:
//
//   joining = Ask(*this, *join, [this] { return Join(); });
//
// Don't use this for buttons in the rows of a list, because rows are reused for other data. Such a row must store in
// its data that it's waiting for a response.
[[nodiscard]] inline Platform::Subscription Ask(Platform::Behaviour& host, Platform::Button& button,
                                                std::function<Platform::Task<>()> handle) {
    return button.onClick.Add([&host, &button, handle = std::move(handle)] { StartAsking(host, button, handle()); });
}

}  // namespace Marrowvale::UI
