#pragma once

#include "core/reports/IReportService.h"
#include "core/util/OrderedMap.h"

namespace Marrowvale {

// A report service that writes each report as a line of JSON:
//
//   {"time":"2026-12-23T12:00:00.0000000Z","event":"JoinGuild","parameters":{"guildId":"g1"},"userId":"ana"}
//   {"time":"2026-12-23T12:00:01.0000000Z","exception":"std::runtime_error","message":"...","keys":{...},"userId":"ana"}
class ReportLines : public IReportService {
public:
    void LogEvent(const std::string& name, const AnalyticsParameters& parameters, DateTime time) final;
    void SetUserId(const std::string& id) final { userId = id; }
    void SetCustomKey(const std::string& key, const std::string& value) final { keys[key] = value; }
    void RecordException(const std::string& type, const std::string& message, DateTime time) final;

private:
    // Writes a line, which already ends with a line break.
    virtual void Write(std::string line) = 0;
    static std::string Begin(DateTime time, const char* kind, const std::string& name);
    void End(std::string line);

    std::string userId;
    Utils::OrderedMap<std::string, std::string> keys;
};

}  // namespace Marrowvale
