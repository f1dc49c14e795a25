#pragma once

#include <chrono>
#include <thread>

#include "platform/loop/Engine.h"

// Runs frames until the condition is true, and returns true. Returns false if that takes longer than `patience`, in
// real time. This is for conditions that depend on another thread or program.
template <class Frame, class Condition>
bool PassFramesUntil(Frame frame, Condition condition,
                     std::chrono::duration<double> patience = std::chrono::minutes(1)) {
    const auto end = std::chrono::steady_clock::now() + patience;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        frame();
    }
    return true;
}

template <class Condition>
bool PassUntil(Platform::Engine& engine, Condition condition) {
    const auto frame = [&] {
        engine.RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    };
    return PassFramesUntil(frame, condition);
}
