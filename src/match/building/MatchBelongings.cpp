#include "match/building/MatchBelongings.h"

#include <algorithm>

#include "core/tasks/Singleton.h"
#include "flight/FixedStep.h"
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

namespace {

struct LookAhead {
    explicit LookAhead(const GameConfig& config) : config(config) {
        world.Contexts = std::make_unique<ECSTennisContexts>(1.0f);
        const Ecs::WorldMemory::Scope inItsMemory(world.Contexts->Memory());
        world.Systems = std::make_unique<ECSSimulationSystems>(this->config, *world.Contexts, world);
    }

    const GameConfig config;
    ReceiveStrategyWrapper world;
};

// The look-ahead worlds of all matches that run in an engine. Matches with the same parameters share one.
struct LookAheads {
    struct Entry {
        const GameplayParametersManager* parameters;
        GameRemoteConfig remoteConfig;
        ActiveCurves curves;
        std::weak_ptr<LookAhead> lookAhead;
    };

    explicit LookAheads(Platform::Engine&) {}

    std::vector<Entry> entries;
};

}  // namespace

void CreateLookAhead(MatchBelongings& belongings) {
    const MatchServices& services = belongings.services;
    auto& entries = Marrowvale::ServiceOf<LookAheads>(services.engine).entries;
    std::erase_if(entries, [](const auto& entry) { return entry.lookAhead.expired(); });
    const ActiveCurves curves = services.parameters.Configuration();
    const auto known = std::ranges::find_if(entries, [&](const auto& entry) {
        return entry.parameters == &services.parameters && entry.remoteConfig == belongings.remoteConfig &&
               entry.curves == curves;
    });
    std::shared_ptr<LookAhead> lookAhead;
    if (known != entries.end()) {
        lookAhead = known->lookAhead.lock();
    } else {
        lookAhead = std::make_shared<LookAhead>(belongings.assets->Config);
        entries.push_back({&services.parameters, belongings.remoteConfig, curves, lookAhead});
    }
    belongings.lookAhead = {lookAhead, &lookAhead->world};
}

}  // namespace Gameplay
