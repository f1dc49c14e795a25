#pragma once

#include <span>
#include <string_view>
#include <utility>

namespace Server {

// Receives metrics about the match server.
class IMetricsReporter {
public:
    using Tags = std::span<const std::pair<std::string_view, std::string_view>>;

    virtual ~IMetricsReporter() = default;
    virtual void ReportCount(std::string_view name, Tags tags, double value) = 0;
    virtual void ReportGauge(std::string_view name, Tags tags, double value) = 0;
    // Reports one sample of a distribution, such as the duration of a request.
    virtual void ReportSummary(std::string_view name, Tags tags, double value) = 0;
};

}  // namespace Server
