#pragma once

#include <string>

#include "platform/loop/Engine.h"

// Sends analytics events and error reports to the game's developers.
namespace App {

// Starts sending reports to the address in the settings. Without an address, writes the reports to the file
// local/reports/APP.log. If the program crashed the last time, first reports that crash.
void StartReports(Platform::Engine& engine, const std::string& app);
// Reports uncaught exceptions for as long as the subscription exists.
[[nodiscard]] Platform::Subscription ReportExceptions(Platform::Engine& engine);
// Waits until all reports have been sent, but at most three seconds. Call this before the program ends, because unsent
// reports would be lost.
void SendReports(Platform::Engine& engine);

}  // namespace App
