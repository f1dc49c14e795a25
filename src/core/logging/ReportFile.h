#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include "core/logging/LogEvent.h"
#include "platform/loop/Event.h"

namespace Marrowvale {

// Stands in for the services that collect analytics events and crash reports: keeps both in a file, a JSON object a
// line. Every exception that is reported while it lives goes there. For the main thread.
class ReportFile {
public:
    // Adds to a file that is there, or makes it with its folder. Throws a DataError when it cannot be opened.
    explicit ReportFile(const std::filesystem::path& path);

    using Parameters = std::vector<std::pair<std::string, LogValue>>;
    void LogEvent(std::string eventId, Parameters parameters = {});

private:
    void Write(const ::LogEvent& event);

    std::ofstream file;
    Platform::Subscription exceptions;
};

}  // namespace Marrowvale
