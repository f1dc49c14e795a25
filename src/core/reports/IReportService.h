#pragma once

#include <functional>
#include <string>

#include "core/reports/AnalyticsParameters.h"
#include "core/time/DateTime.h"

namespace Marrowvale {

// Whoever collects a program's events and error reports.
class IReportService {
public:
    virtual ~IReportService() = default;

    // Answers once the service can be used, or with the reason why it never can. That may take long, and come
    // from another thread.
    virtual void CheckDependencies(std::function<void(const std::string& problem)> answer) = 0;

    // It may have happened a while ago.
    virtual void LogEvent(const std::string& name, const AnalyticsParameters& parameters, DateTime time) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    // A fact that every later error report has with it.
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void RecordException(const std::string& type, const std::string& message, DateTime time) = 0;

    // Whether nothing is on its way any more.
    virtual bool HasSentAll() const = 0;
};

}  // namespace Marrowvale
