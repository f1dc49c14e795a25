#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/logging/LogEvent.h"

namespace Marrowvale {

// The value of an event's parameter: a string, an integer or a floating-point number. An empty std::optional gives an
// empty value.
class AnalyticsValue : public LogValue {
public:
    using LogValue::LogValue;
    AnalyticsValue() = default;
    AnalyticsValue(bool value) : LogValue(int64_t{value}) {}
    AnalyticsValue(const std::optional<std::string>& text) : LogValue(text ? LogValue(*text) : LogValue()) {}
};

// The parameters of an event. They are sent in this order.
//
//   AnalyticsParameters({{"Tour", 2}, {"Kind", "Ads"}}).Add(Standing()).Add({{"Location", location}})
class AnalyticsParameters {
public:
    using Parameter = std::pair<std::string, AnalyticsValue>;

    AnalyticsParameters() = default;
    AnalyticsParameters(std::initializer_list<Parameter> parameters) : parameters(parameters) {}

    AnalyticsParameters& Add(const AnalyticsParameters& more) {
        parameters.insert(parameters.end(), more.begin(), more.end());
        return *this;
    }
    bool empty() const { return parameters.empty(); }
    std::vector<Parameter>::const_iterator begin() const { return parameters.begin(); }
    std::vector<Parameter>::const_iterator end() const { return parameters.end(); }

private:
    std::vector<Parameter> parameters;
};

}  // namespace Marrowvale
