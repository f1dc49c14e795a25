#pragma once

#include <string>

#include "platform/loop/Engine.h"

// Sends events and error reports to the game's developers.
namespace App {

// Starts sending reports to the collector that the settings name, or writing them to local/reports/APP.log if there is
// no collector. If the previous run crashed, reports the crash first.
void StartReports(Platform::Engine& engine, const std::string& app);
// Reports exceptions that nobody else has handled, until the subscription ends.
[[nodiscard]] Platform::Subscription ReportExceptions(Platform::Engine& engine);
// Waits until all reports have been sent, but at most three seconds. Call this before the program ends.
void SendReports(Platform::Engine& engine);

}  // namespace App
