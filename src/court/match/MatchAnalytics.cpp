#include "court/match/MatchAnalytics.h"

#include "metagame/analytics/match/ECSAnalyticsSystems.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

MatchAnalytics::MatchAnalytics(Platform::Behaviour& screen, Analytics::IAppAnalytics& analytics)
    : analytics(analytics),
      coroutines(screen),
      monitor(Monitoring::MonitorManager::CreatePerformanceMonitor(screen.GetEngine(), coroutines, analytics)) {}

PresentationParts MatchAnalytics::AddTo(PresentationParts parts) const {
    // The match world may outlive this object until the end of the frame, and still calls this function. So capture a
    // weak reference instead of `this`.
    parts.push_back(AnalyticsPart(analytics, [self = Platform::Ref<const MatchAnalytics>(this)] {
        return self ? self->monitor->LastMeasure() : 0.0f;
    }));
    return parts;
}

}  // namespace Gameplay
