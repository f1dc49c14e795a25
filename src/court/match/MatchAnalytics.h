#pragma once

#include "match/building/MatchPresentation.h"
#include "modules/monitoring/MonitorManager.h"

namespace Gameplay {

// Reports what the player does in a match, and how smoothly the match runs.
class MatchAnalytics : public Platform::Tracked {
public:
    // The performance monitor runs until the screen is destroyed. The analytics must outlive this object.
    MatchAnalytics(Platform::Behaviour& screen, Analytics::IAppAnalytics& analytics);

    Monitoring::IGameMonitor& Monitor() { return *monitor; }
    PresentationParts AddTo(PresentationParts parts) const;

private:
    Analytics::IAppAnalytics& analytics;
    Platform::CoroutineUtil coroutines;
    const std::unique_ptr<Monitoring::IGameMonitor> monitor;
};

}  // namespace Gameplay
