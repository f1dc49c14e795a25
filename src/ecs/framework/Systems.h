#pragma once

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "ecs/framework/Collector.h"
#include "ecs/framework/Entity.h"

class Feature;

namespace Ecs {

// A part of the game logic, such as the movement of the ball, which runs in each step of a match. The systems of a
// Feature run in the order in which they were added. Systems are allocated in the memory of the match world that is
// being built (see WorldMemory::Scope).
class ISystem {
public:
    virtual ~ISystem() = default;

    static void* operator new(size_t size);
    static void operator delete(void* system);
};

class IExecuteSystem : public virtual ISystem {
public:
    virtual void Execute() = 0;

protected:
    // Call this in the constructor if the system has nothing to do while the group is empty. The framework then skips
    // the system. If you call this for two groups, the system is skipped while either of them is empty. Further groups
    // are ignored.
    template <class SomeGroup>
    const SomeGroup& Needs(const SomeGroup& group) {
        Need(group.HasEntities());
        return group;
    }
    // Call this in the constructor if the system has nothing to do while all of these groups are empty. The framework
    // then skips the system.
    template <class... Groups>
    void NeedsOneOf(const Groups&... groups) {
        static_assert(sizeof...(groups) <= MostSignals);
        signals.isOneEnough = true;
        (Need(groups.HasEntities()), ...);
    }

private:
    friend class ::Feature;
    static constexpr size_t MostSignals = 4;

    void Need(Signal signal) {
        if (signals.board == &Signal::unwatched) signals.board = signal.board;
        const size_t most = signals.isOneEnough ? MostSignals : 2;
        if (signals.count == most) return;
        signals.numbers[signals.count++] = signals.board == signal.board ? signal.number : SignalBoard::Always;
    }

    struct {
        SignalBoard* board = &Signal::unwatched;
        uint16_t numbers[MostSignals] = {};
        uint8_t count = 0;
        bool isOneEnough = false;
    } signals;
};

class ICleanupSystem : public virtual ISystem {
public:
    virtual void Cleanup() = 0;
};

class IReactiveSystem : public IExecuteSystem {
public:
    // Forgets the collected entities. Call this before resetting the match world.
    virtual void Clear() = 0;
};

// A system that only runs if entities have changed since its last run. It handles the changed entities that pass its
// filter.
template <class Entity>
class ReactiveSystem : public IReactiveSystem {
public:
    void Execute() final {
        if (collector.Empty()) return;
        for (size_t i = 0; i < collector.Size(); ++i) {
            Entity* entity = collector[i];
            if (!Filter(entity)) continue;
            entity->Retain(this);
            changed.push_back(entity);
        }
        // Clear the collector before the system runs, so that changes made during this run are collected for the next
        // run.
        collector.Clear();
        if (!changed.empty()) {
            const Release release{*this};
            Execute(changed);
        }
    }
    void Clear() final { collector.Clear(); }

protected:
    using Entities = std::vector<Entity*>;

    explicit ReactiveSystem(const Group<Entity>& trigger, GroupEvent event = GroupEvent::Added)
        : collector(trigger, event) {
        this->Needs(collector);
    }

    virtual bool Filter(Entity* entity) = 0;
    virtual void Execute(const Entities& entities) = 0;

    Collector<Entity> collector;

private:
    // Releases the entities even if the system throws an exception.
    struct Release {
        ReactiveSystem& system;
        ~Release() {
            for (Entity* entity : system.changed) entity->Release(&system);
            system.changed.clear();
        }
    };

    Entities changed;
};

}  // namespace Ecs

// A list of systems that is itself a system. Its systems run in the order in which they were added. Execute only runs
// systems that implement IExecuteSystem, and Cleanup only those that implement ICleanupSystem.
class Feature : public Ecs::IExecuteSystem, public Ecs::ICleanupSystem {
public:
    Feature() = default;
    // The name isn't stored. It only documents the code.
    explicit Feature(std::string_view) {}

    virtual void Add(std::unique_ptr<Ecs::ISystem> system);
    template <class System, class... Args>
    System& Add(Args&&... args) {
        auto system = std::make_unique<System>(std::forward<Args>(args)...);
        System& added = *system;
        Add(std::unique_ptr<Ecs::ISystem>(std::move(system)));
        return added;
    }

    void Execute() final;
    void Cleanup() final;
    void ClearReactiveSystems();

private:
    // The systems to run, as flat lists that include the systems of nested features.
    struct Plan {
        std::shared_ptr<Ecs::Agenda> agenda;  // knows which systems in `executes` have something to do
        std::vector<Ecs::IExecuteSystem*> executes;
        std::vector<Ecs::ICleanupSystem*> cleanups;
        std::vector<Ecs::IReactiveSystem*> reactives;
        bool isReady = false;
    };

    const Plan& GetPlan() {
        if (!plan.isReady) MakePlan();
        return plan;
    }
    void MakePlan();
    void AddTo(Plan& whole) const;

    std::vector<std::unique_ptr<Ecs::ISystem>> systems;
    Feature* owner = nullptr;
    Plan plan;
};
