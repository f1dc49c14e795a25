#pragma once

#include <string>

namespace Monitoring {

// Measures how smoothly the game runs while a screen or a match is shown. Call Complete before the next Start.
class IGameMonitor {
public:
    virtual ~IGameMonitor() = default;
    // The source is the name of a screen or a kind of match, such as "Home".
    virtual void Start(const std::string& source) = 0;
    virtual void Stop() = 0;
    // Ends the measurement and reports the result.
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
