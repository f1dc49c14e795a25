#include "match/building/MatchBelongings.h"

#include "gameplay/flight/FixedStep.h"
#include "gameplay/simulation/ECSSimulationSystems.h"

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

MatchBelongings::~MatchBelongings() {
    for (const auto& object : destructionPool) {
        if (object) object->DestroyNow();
    }
    while (!kept.empty()) kept.pop_back();
}

void CreateLookAhead(MatchBelongings& belongings, int32_t seed) {
    ReceiveStrategyWrapper& lookAhead = belongings.lookAhead;
    lookAhead.Contexts = std::make_unique<ECSTennisContexts>(1.0f, seed);
    const Ecs::WorldMemory::Scope inItsMemory(lookAhead.Contexts->Memory());
    lookAhead.Systems =
        std::make_unique<ECSSimulationSystems>(belongings.assets->Config, *lookAhead.Contexts, lookAhead);
}

}  // namespace Gameplay
