#pragma once

#include "platform/loop/Engine.h"

// Lets a process shut down cleanly when it receives SIGINT (Ctrl-C) or SIGTERM.
namespace App::Signals {

// Starts handling SIGINT and SIGTERM, which no longer end the process. HasToEnd and HasToEndAtOnce report them instead.
void Watch();
bool HasToEnd();
// Returns true after Ctrl-C, or if another signal has followed the first one. The process must then end at once, even
// if matches are still running.
bool HasToEndAtOnce();
// Waits until the process receives a signal or `hasFailed` returns true.
void WaitForEnd(const std::function<bool()>& hasFailed);
// Makes the engine quit after a signal, until the subscription ends.
[[nodiscard]] Platform::Subscription Quit(Platform::Engine& engine);

}  // namespace App::Signals
