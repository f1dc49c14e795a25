#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/logging/Logger.h"
#include "ecs/contexts/Contexts.h"
#include "ecs/framework/Systems.h"
#include "platform/scene/Behaviour.h"

namespace Gameplay {

// Owns a match world and its systems, and runs these systems in every step and frame of the engine. Needs a scene
// object of its own, because Start and Stop activate and deactivate the whole object.
class IGameLoopController : public Platform::Behaviour {
public:
    // Owns other objects that the systems use. They are destroyed after the systems.
    std::shared_ptr<void> belongings;
    // Optional callbacks, called when the loop starts or stops.
    std::function<void()> onStart, onStop;
    // Callbacks that add properties to every log entry that the systems write.
    std::vector<LogEnricher> logEnrichers;

    // Sets the world and its systems. The systems for frame updates and late updates are optional.
    void ConstructLoop(std::unique_ptr<Contexts> contexts, std::unique_ptr<Feature> fixedSystems,
                       std::unique_ptr<Feature> updateSystems = nullptr,
                       std::unique_ptr<Feature> lateUpdateSystems = nullptr);

    Contexts& GetContexts() const { return *contexts; }
    Feature& FixedSystems() const { return *fixedSystems; }

    virtual void Start();
    virtual void Stop();

    // Keeps the loop stopped until Start is called.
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
