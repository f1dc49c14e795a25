#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Engine.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale::UI {

// Runs a server request as a coroutine of `host`. The button is disabled until the request is done, so that the player
// can't send the request twice.
inline void RunRequest(Platform::Behaviour& host, Platform::Selectable& button, Platform::Task<> asked) {
    const auto run = [](std::shared_ptr<const void> occupation, Platform::Task<> asked) -> Platform::Task<> {
        // Move the parameter into this scope, so that the button is released when the coroutine's body ends. The
        // parameter itself might live longer.
        const auto untilItIsDone = std::move(occupation);
        co_await asked;
    };
    host.StartRoutine(run(button.DisableWhileHeld(), std::move(asked)));
}

// Calls `handle` whenever the button is clicked, for example to send a request to a server. The button is disabled
// until the returned task is done.
//
//   joining = Ask(*this, *join, [this] { return Join(); });
//
// Don't use this for a button in the row of a list, because the row might show other data when the response arrives.
// Instead, store in the row's data that it's waiting for a response.
[[nodiscard]] inline Platform::Subscription Ask(Platform::Behaviour& host, Platform::Button& button,
                                                std::function<Platform::Task<>()> handle) {
    return button.onClick.Add([&host, &button, handle = std::move(handle)] { RunRequest(host, button, handle()); });
}

}  // namespace Marrowvale::UI
