#pragma once

#include <span>
#include <string_view>
#include <utility>

namespace Server {

// Where the server's measurements go.
class IMetricsReporter {
public:
    using Tags = std::span<const std::pair<std::string_view, std::string_view>>;

    virtual ~IMetricsReporter() = default;
    virtual void ReportCount(std::string_view name, Tags tags, double value) = 0;
    virtual void ReportGauge(std::string_view name, Tags tags, double value) = 0;
    // One of many values of which the distribution counts.
    virtual void ReportSummary(std::string_view name, Tags tags, double value) = 0;
};

}  // namespace Server
