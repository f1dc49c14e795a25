#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/logging/Logger.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Drives one match world from a scene object of its own: the engine's steps and frames are the world's, as
// long as that object is active. The loop owns the world and its systems.
class IGameLoopController : public Platform::Behaviour {
public:
    // Whatever else the systems use; it ends after them.
    std::shared_ptr<void> belongings;
    // For owners who want to know that the loop has started or stopped.
    std::function<void()> onStart, onStop;
    // Put on everything that is logged during a step.
    std::vector<LogEnricher> logEnrichers;

    // The frame and late systems may be left out.
    void ConstructLoop(std::unique_ptr<Contexts> contexts, std::unique_ptr<Feature> fixedSystems,
                       std::unique_ptr<Feature> updateSystems = nullptr,
                       std::unique_ptr<Feature> lateUpdateSystems = nullptr);

    Contexts& GetContexts() const { return *contexts; }
    Feature& FixedSystems() const { return *fixedSystems; }

    virtual void Start();
    virtual void Stop();

    // A loop rests until it is started.
    void OnCreated() override { Stop(); }

protected:
    void FixedStep();
    void Frame();
    void LateFrame();

private:
    std::unique_ptr<Contexts> contexts = std::make_unique<Contexts>();
    std::unique_ptr<Feature> fixedSystems = std::make_unique<Feature>();
    std::unique_ptr<Feature> updateSystems;
    std::unique_ptr<Feature> lateUpdateSystems;
};

}  // namespace Gameplay
