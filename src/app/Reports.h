#pragma once

#include <string>

#include "platform/loop/Engine.h"

// What whoever makes the game hears of it.
namespace App {

// Where events and error reports go: to the collector of the settings, or into a file of the app below local/reports.
// Tells first how the last run has broken off, if it has.
void StartReports(Platform::Engine& engine, const std::string& app);
// Reports what an engine catches since nobody else has, as long as it is kept.
[[nodiscard]] Platform::Subscription ReportExceptions(Platform::Engine& engine);
// For whoever may end at once: returns when they have left, or in three seconds.
void SendReports(Platform::Engine& engine);

}  // namespace App
