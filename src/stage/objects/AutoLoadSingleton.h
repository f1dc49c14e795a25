#pragma once

#include "core/tasks/Singleton.h"
#include "platform/loop/Task.h"
#include "stage/objects/ObjectTemplates.h"

namespace Marrowvale {

// A singleton that is created from an object template. The template has the name of the type, without the namespace. If
// there is no such template, or it doesn't contain a T, there is no instance.
template <class T>
class AutoLoadSingleton : public Singleton<T> {
public:
    static T* Instance(Platform::Engine& engine) {
        Create(engine);
        return Singleton<T>::Instance(engine);
    }
    static void Create(Platform::Engine& engine) {
        if (!Singleton<T>::Instance(engine) && !engine.IsQuitting()) Load(engine);
    }
    // Creates an instance in the next frame, even if there is already one.
    static Platform::Task<> CreateAsync(Platform::Engine& engine) {
        co_await engine.NextFrame();
        if (!engine.IsQuitting()) Load(engine);
    }

private:
    static void Load(Platform::Engine& engine) {
        const std::string type = Platform::TypeName(typeid(T));
        const std::string name = type.substr(type.rfind(':') + 1);
        auto& templates = Platform::ObjectTemplates::Of(engine);
        if (!templates.FindFile(name)) return;
        Platform::SceneObject& made = templates.Get(name).Create(engine.scenes.Active());
        T* instance = made.template Get<T>();
        if (!instance || instance->Failure()) return made.DestroyNow();
        made.name = type;
        Singleton<T>::SetInstance(engine, instance);
    }
};

template <class T>
using AutoLoadManager = Manager<T, AutoLoadSingleton>;

}  // namespace Marrowvale
