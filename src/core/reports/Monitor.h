#pragma once

#include <string>

#include "core/util/OrderedMap.h"

namespace Marrowvale {

// Prints the events of one module, such as "RemoteConfig", to the console for developers.
class Monitor {
public:
    using Parameters = Utils::OrderedMap<std::string, std::string>;

    explicit Monitor(std::string id, Parameters defaultParameters = {})
        : Id(std::move(id)), DefaultParameters(std::move(defaultParameters)) {}

    const std::string Id;
    const Parameters DefaultParameters;  // added to every event that has parameters

    void LogEvent(const std::string& eventId) const { Write(eventId, {}); }
    void LogEvent(const std::string& eventId, const Parameters& parameters) const;

private:
    void Write(const std::string& eventId, const std::string& parameters) const;
};

}  // namespace Marrowvale
