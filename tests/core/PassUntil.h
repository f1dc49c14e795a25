#pragma once

#include <chrono>
#include <thread>

#include "platform/loop/Engine.h"

// Runs frames until something has happened, which other threads or programs work at. False when it does not come.
template <class Condition>
bool PassUntil(Platform::Engine& engine, Condition condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition() && std::chrono::steady_clock::now() < end) {
        engine.RunFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return condition();
}
