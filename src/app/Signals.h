#pragma once

// Lets a process end in order when it is asked to: by Ctrl-C, or by whoever started it.
namespace App::Signals {

// From now on such a signal no longer ends the process at once.
void Watch();
bool HasToEnd();
// By Ctrl-C, or when it was asked twice: whatever goes on has to be broken off.
bool HasToEndAtOnce();
// Returns once there was a signal.
void WaitForEnd();

}  // namespace App::Signals
