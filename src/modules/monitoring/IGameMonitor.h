#pragma once

#include <string>

namespace Monitoring {

// Measures how smoothly the game runs while something is shown. Whoever starts it completes it before the next start.
class IGameMonitor {
public:
    virtual ~IGameMonitor() = default;
    // The source is a screen or a kind of match, such as "Home".
    virtual void Start(const std::string& source) = 0;
    virtual void Stop() = 0;
    // Hands over what was measured.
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
