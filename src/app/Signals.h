#pragma once

#include "platform/loop/Engine.h"

// Lets a process end in order when it is asked to: by Ctrl-C, or by whoever started it.
namespace App::Signals {

// From now on such a signal no longer ends the process at once.
void Watch();
bool HasToEnd();
// By Ctrl-C, or when it was asked twice: whatever goes on has to be broken off.
bool HasToEndAtOnce();
// Returns once there was a signal or `hasFailed` returns true.
void WaitForEnd(const std::function<bool()>& hasFailed);
// Has the engine quit with the frame after a signal, as long as the subscription is kept.
[[nodiscard]] Platform::Subscription Quit(Platform::Engine& engine);

}  // namespace App::Signals
