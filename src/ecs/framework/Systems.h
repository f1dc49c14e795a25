#pragma once

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

#include "ecs/framework/Collector.h"
#include "ecs/framework/Entity.h"

class Feature;

namespace Ecs {

// One part of a match's step. The systems of a Feature run in the order in which they were added. They are created in
// the memory of the world that is being built, see WorldMemory::Scope.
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
    // Call this for a group without which the system has nothing to do. The system is then skipped while the group is
    // empty. With two such groups, it's skipped while either of them is empty. Further groups are ignored.
    template <class SomeGroup>
    const SomeGroup& Needs(const SomeGroup& group) {
        Need(group.HasEntities());
        return group;
    }
    // Call this if the system has nothing to do while all of these groups are empty. It's then skipped.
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
    // Discards the collected entities. Call this before resetting the world.
    virtual void Clear() = 0;
};

// Runs only if entities have changed since its last run, and only for those that still pass its filter.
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
        // Clear the collector before running, so that it collects the changes of this run for the next one.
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
    // Releases the entities even if the system throws.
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

// A list of systems that is itself a system. Its systems run in the order in which they were added. Execute and Cleanup
// skip systems that don't implement the interface.
class Feature : public Ecs::IExecuteSystem, public Ecs::ICleanupSystem {
public:
    Feature() = default;
    // The name only documents the code.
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
    // All systems to run, including those of nested features, as flat lists.
    struct Plan {
        std::shared_ptr<Ecs::Agenda> agenda;  // for `executes`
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
