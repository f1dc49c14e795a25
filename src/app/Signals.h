#pragma once

#include "platform/loop/Engine.h"

// Lets a process shut down cleanly when it receives SIGINT (Ctrl-C) or SIGTERM.
namespace App::Signals {

// From now on, SIGINT and SIGTERM no longer end the process. The next two functions report them instead.
void Watch();
bool HasToEnd();
// Returns true after Ctrl-C or a second signal. The process must then end without waiting for running matches.
bool HasToEndAtOnce();
// Blocks until the process receives a signal.
void WaitForEnd();
// Makes the engine quit in the next frame after a signal, until the subscription ends.
[[nodiscard]] Platform::Subscription Quit(Platform::Engine& engine);

}  // namespace App::Signals
