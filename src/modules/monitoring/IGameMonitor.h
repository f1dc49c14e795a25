#pragma once

#include <string>

namespace Monitoring {

// Measures the game's performance while a screen or a match is shown. Before you call Start again, call Complete.
class IGameMonitor {
public:
    virtual ~IGameMonitor() = default;
    // Starts to measure. `source` is the name of a screen or the type of a match, such as "Home".
    virtual void Start(const std::string& source) = 0;
    virtual void Stop() = 0;
    // Stops measuring and reports the result.
    virtual void Complete() = 0;
    virtual float LastMeasure() const = 0;
};

class NullGameMonitor final : public IGameMonitor {
public:
    void Start(const std::string&) override {}
    void Stop() override {}
    void Complete() override {}
    float LastMeasure() const override { return 0.0f; }
};

}  // namespace Monitoring
