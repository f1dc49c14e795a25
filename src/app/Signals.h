#pragma once

#include "platform/loop/Engine.h"

// Lets a process shut down cleanly when it receives SIGINT (Ctrl-C) or SIGTERM.
namespace App::Signals {

// Makes SIGINT and SIGTERM set HasToEnd and HasToEndAtOnce instead of killing the process.
void Watch();
bool HasToEnd();
// Returns true after Ctrl-C, or after a second signal of either kind. The process must then end at once, even if
// matches are still running.
bool HasToEndAtOnce();
// Blocks until the process receives SIGINT or SIGTERM, or until `hasFailed` returns true.
void WaitForEnd(const std::function<bool()>& hasFailed);
// Makes the engine quit when the process receives a signal. This works for as long as the subscription exists.
[[nodiscard]] Platform::Subscription Quit(Platform::Engine& engine);

}  // namespace App::Signals
