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

    // Checks whether the service can be used. Then calls `answer` with an empty string, or with the reason why the
    // service can't be used. This call might come much later, and on another thread.
    virtual void CheckDependencies(std::function<void(const std::string& problem)> answer) = 0;

    // Sends an event, together with the time when it happened. That time can be long ago, because events can wait in a
    // queue.
    virtual void LogEvent(const std::string& name, const AnalyticsParameters& parameters, DateTime time) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    // Adds a key and its value to all later error reports.
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void RecordException(const std::string& type, const std::string& message, DateTime time) = 0;

    // Returns true if no event or report is waiting or being sent.
    virtual bool HasSentAll() const = 0;
};

}  // namespace Marrowvale
