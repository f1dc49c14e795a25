#pragma once

#include <functional>
#include <memory>

#include "platform/loop/Engine.h"
#include "stage/ui/widgets/Button.h"

namespace Marrowvale::UI {

// Runs on the host what a button has asked a server for. Until it is done the button is off, so that nobody asks twice.
inline void StartAsking(Platform::Behaviour& host, Platform::Selectable& button, Platform::Task<> asked) {
    const auto run = [](std::shared_ptr<const void> occupation, Platform::Task<> asked) -> Platform::Task<> {
        const auto untilItIsDone = std::move(occupation);  // while the routine's own may live on
        co_await asked;
    };
    host.StartRoutine(run(button.Occupy(), std::move(asked)));
}

// For a button that does nothing else:
//
//   joining = Ask(*this, *join, [this] { return Join(); });
//
// One in a row of a list, which is filled anew, takes from the row's data whether it waits for an answer.
[[nodiscard]] inline Platform::Subscription Ask(Platform::Behaviour& host, Platform::Button& button,
                                                std::function<Platform::Task<>()> handle) {
    return button.onClick.Add([&host, &button, handle = std::move(handle)] { StartAsking(host, button, handle()); });
}

}  // namespace Marrowvale::UI
