#include "match/building/MatchBelongings.h"

#include "gameplay/flight/FixedStep.h"

namespace Gameplay {

namespace {

std::unique_ptr<MatchAssets> AssetsFor(const MatchServices& services, const GameRemoteConfig& remoteConfig) {
    services.engine.time.fixedDeltaTime = remoteConfig.FixedDeltaTime;
    FixedStep::Set(remoteConfig.FixedDeltaTime);
    auto assets = services.parameters.CreateMatchAssets();
    assets->Config.Remote = remoteConfig;
    return assets;
}

}  // namespace

MatchBelongings::MatchBelongings(const MatchServices& services, const GameRemoteConfig& remoteConfig)
    : services(services), remoteConfig(remoteConfig), assets(AssetsFor(services, remoteConfig)) {}

}  // namespace Gameplay
