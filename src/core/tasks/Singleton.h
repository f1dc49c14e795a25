#pragma once

#include <optional>
#include <stdexcept>
#include <typeindex>

#include "platform/data/TypeName.h"
#include "platform/loop/Engine.h"

namespace Marrowvale {

// A behaviour of which each engine has only one instance. The first call of Instance searches the loaded scenes for it.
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
    // Returns true if the instance is already known. Unlike Instance, doesn't search the scenes.
    static bool IsValid(Platform::Engine& engine) { return static_cast<bool>(engine.singletons[typeid(T)]); }
    static void Clear(Platform::Engine& engine) { engine.singletons.erase(typeid(T)); }
    // Destroys the instance and its scene object immediately.
    static void Reset(Platform::Engine& engine) {
        if (IsValid(engine)) engine.singletons[typeid(T)]->Object().DestroyNow();
    }
};

// A singleton that is created on first use. If its creation throws an exception, Instance throws it, too. While the
// application is quitting, Instance creates nothing, and can return null.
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

// A singleton that survives scene loads. Creating a second one throws an exception. Override OnManagerCreated instead
// of OnCreated.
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

// Returns the engine's only object of type T, which can be any class. The object is created on first use, with the
// engine as its argument, and destroyed together with the engine.
template <class T>
T& ServiceOf(Platform::Engine& engine) {
    class Holder : public AutoCreateManager<Holder> {
    public:
        std::optional<T> service;
    };
    Holder* holder = Holder::Instance(engine);
    if (!holder)
        throw std::logic_error(Platform::TypeName(typeid(T)) + " cannot be created while the program is quitting");
    if (!holder->service) holder->service.emplace(engine);
    return *holder->service;
}

}  // namespace Marrowvale
