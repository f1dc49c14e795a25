#pragma once

#include "match/building/MatchPresentation.h"
#include "modules/monitoring/MonitorManager.h"

namespace Gameplay {

// What the analytics hear of a match: what its player does on the court, and how smoothly it runs.
class MatchAnalytics : public Platform::Tracked {
public:
    // The monitor runs on the screen. The analytics must outlive it.
    MatchAnalytics(Platform::Behaviour& screen, Analytics::IAppAnalytics& analytics);

    Monitoring::IGameMonitor& Monitor() { return *monitor; }
    PresentationParts AddTo(PresentationParts parts) const;

private:
    Analytics::IAppAnalytics& analytics;
    Platform::CoroutineUtil coroutines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
};

}  // namespace Gameplay
