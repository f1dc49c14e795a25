#include "app/Signals.h"

#include <chrono>
#include <csignal>
#include <thread>

namespace App::Signals {

namespace {

volatile std::sig_atomic_t hasToEnd = 0, hasToEndAtOnce = 0;

void Ask(int signal) {
    if (hasToEnd || signal == SIGINT) hasToEndAtOnce = 1;
    hasToEnd = 1;
}

}  // namespace

void Watch() {
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, Ask);
}

bool HasToEnd() { return hasToEnd != 0; }

bool HasToEndAtOnce() { return hasToEndAtOnce != 0; }

void WaitForEnd(const std::function<bool()>& hasFailed) {
    while (!HasToEnd() && !hasFailed()) std::this_thread::sleep_for(std::chrono::milliseconds(50));
}

Platform::Subscription Quit(Platform::Engine& engine) {
    return engine.onFrame.Add([&engine] {
        if (HasToEnd()) engine.Quit();
    });
}

}  // namespace App::Signals
