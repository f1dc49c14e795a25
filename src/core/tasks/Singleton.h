#pragma once

#include <optional>
#include <stdexcept>
#include <typeindex>

#include "platform/data/TypeName.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

// A behaviour of which an engine has one. It is looked for in the loaded scenes when it is first asked for.
//
//   class Region : public AutoCreateManager<Region> { ... };
//   Region::Instance(engine)->Id()
template <class T>
class Singleton : public Platform::Behaviour {
public:
    static T* Instance(Platform::Engine& engine) {
        Platform::Ref<Platform::Behaviour>& known = engine.singletons[typeid(T)];
        if (!known) known = engine.scenes.FindFirst<T>();
        return static_cast<T*>(known.Get());
    }
    static void SetInstance(Platform::Engine& engine, T* instance) { engine.singletons[typeid(T)] = instance; }
    // Without a search.
    static bool IsValid(Platform::Engine& engine) { return static_cast<bool>(engine.singletons[typeid(T)]); }
    static void Clear(Platform::Engine& engine) { engine.singletons.erase(typeid(T)); }
    // Destroys it, with its object, at once.
    static void Reset(Platform::Engine& engine) {
        if (IsValid(engine)) engine.singletons[typeid(T)]->Object().DestroyNow();
    }
};

// One that is made when it is missing; what its creation throws, its caller hears. Once the application quits there is
// none any more, instead of a new one.
template <class T>
class AutoCreateSingleton : public Singleton<T> {
public:
    static T* Instance(Platform::Engine& engine) {
        Create(engine);
        return Singleton<T>::Instance(engine);
    }
    static void Create(Platform::Engine& engine) {
        if (Singleton<T>::Instance(engine) || engine.IsQuitting()) return;
        T& made = engine.scenes.Create(Platform::TypeName(typeid(T))).template Add<T>();
        if (made.Failure()) {
            made.Object().Destroy();
            std::rethrow_exception(made.Failure());
        }
        Singleton<T>::SetInstance(engine, &made);
    }
};

// A singleton that survives scene loads and accepts no second one. What T does at its creation stands in
// OnManagerCreated.
template <class T, template <class> class Base = Singleton>
class Manager : public Base<T> {
public:
    void OnCreated() final {
        if (this->IsValid(this->GetEngine())) throw std::logic_error("Duplicated manager");
        OnManagerCreated();
        this->Object().MoveTo(this->GetEngine().scenes.Persistent());
    }

protected:
    virtual void OnManagerCreated() {}
};

template <class T>
using AutoCreateManager = Manager<T, AutoCreateSingleton>;

// A plain object of which an engine has one: made from the engine when it is first asked for, gone with it.
template <class T>
T& ServiceOf(Platform::Engine& engine) {
    class Holder : public AutoCreateManager<Holder> {
    public:
        std::optional<T> service;
    };
    Holder* holder = Holder::Instance(engine);
    if (!holder) throw std::logic_error(Platform::TypeName(typeid(T)) + " was first asked for at the program's end");
    if (!holder->service) holder->service.emplace(engine);
    return *holder->service;
}

}  // namespace Marrowvale
