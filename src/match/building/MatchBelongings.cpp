#include "match/building/MatchBelongings.h"

#include "gameplay/flight/FixedStep.h"

namespace Gameplay {

namespace {

std::unique_ptr<MatchAssets> AssetsFor(const MatchServices& services, const GameRemoteConfig& remoteConfig) {
    services.engine.time.fixedDeltaTime = remoteConfig.FixedDeltaTime;
    FixedStep::Set(remoteConfig.FixedDeltaTime);
    return services.parameters.CreateMatchAssets();
}

}  // namespace

MatchBelongings::MatchBelongings(const MatchServices& services, const GameRemoteConfig& remoteConfig)
    : services(services), remoteConfig(remoteConfig), assets(AssetsFor(services, remoteConfig)) {}

}  // namespace Gameplay
