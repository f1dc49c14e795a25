#pragma once

#include <functional>
#include <string>

#include "core/reports/AnalyticsParameters.h"
#include "core/time/DateTime.h"

namespace Marrowvale {

// Receives the events and error reports of a program.
class IReportService {
public:
    virtual ~IReportService() = default;

    // Calls back with an empty text once the service can be used, or with the reason why it never can. The call may
    // come much later, and from another thread.
    virtual void CheckDependencies(std::function<void(const std::string& problem)> answer) = 0;

    // The time may be in the past, because events can wait in a queue.
    virtual void LogEvent(const std::string& name, const AnalyticsParameters& parameters, DateTime time) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    // Adds a key and its value to all later error reports.
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void RecordException(const std::string& type, const std::string& message, DateTime time) = 0;

    // Returns true if no report is waiting or being sent.
    virtual bool HasSentAll() const = 0;
};

}  // namespace Marrowvale
