/*
 * Puts the creation and destruction of scene objects behind an interface, so that callers can be
 * given another implementation. The default one forwards to the template's Create and to the
 * object's Destroy or DestroyNow. It keeps no state: a delayed destruction waits in the tweens of
 * the object's engine.
 */
#pragma once

#include "platform/loop/Engine.h"
#include "stage/ui/templates/ViewTemplate.h"

namespace Marrowvale::Core {

// Creates and destroys scene objects.
class IEngineObjectManager {
public:
    virtual ~IEngineObjectManager() = default;

    virtual Platform::SceneObject& Instantiate(const Platform::ViewTemplate& source, Platform::Scene& scene) = 0;
    virtual Platform::SceneObject& Instantiate(const Platform::ViewTemplate& source, Platform::Scene& scene,
                                               const Platform::Vector3& position,
                                               const Platform::Quaternion& rotation) = 0;
    // Destroys the object after this many seconds.
    virtual void Destroy(Platform::SceneObject& object, float delay = 0.0f) = 0;
    virtual void DestroyImmediate(Platform::SceneObject& object) = 0;
};

class EngineObjectManager {
    class DefaultEngineObjectManager final : public IEngineObjectManager {
    public:
        Platform::SceneObject& Instantiate(const Platform::ViewTemplate& source, Platform::Scene& scene) override {
            return source.Create(scene);
        }
        Platform::SceneObject& Instantiate(const Platform::ViewTemplate& source, Platform::Scene& scene,
                                           const Platform::Vector3& position,
                                           const Platform::Quaternion& rotation) override {
            // The pose is set after Create returns, so code that runs during the creation doesn't
            // see it yet.
            Platform::SceneObject& made = source.Create(scene);
            made.transform.SetPosition(position);
            made.transform.SetRotation(rotation);
            return made;
        }
        // The default delay is declared on the interface only, so it applies to calls made through
        // IEngineObjectManager.
        void Destroy(Platform::SceneObject& object, float delay) override {
            if (delay <= 0.0f) return object.Destroy();
            // The object may be destroyed by other code during the wait. The callback therefore
            // holds a Ref and tests it, instead of capturing the reference.
            object.GetEngine().tweens.Wait(delay, [object = Platform::Ref<Platform::SceneObject>(&object)] {
                if (object) object->Destroy();
            });
        }
        void DestroyImmediate(Platform::SceneObject& object) override { object.DestroyNow(); }
    };

public:
    static IEngineObjectManager& Default() {
        // Made on the first call and shared by all engines, which works because the class has no
        // fields.
        static DefaultEngineObjectManager manager;
        return manager;
    }
};

}  // namespace Marrowvale::Core
