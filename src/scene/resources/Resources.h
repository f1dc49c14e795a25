#pragma once

#include <string>

#include "core/device/DeviceProfile.h"
#include "platform/loop/Engine.h"
#include "stage/assets/ReadAsset.h"
#include "stage/ui/Ui.h"

// Functions that load resources whose names are known only at runtime.
namespace Utils {

// Creates an object from the template with this name, and adds it to the active scene. If this fails, awaiting the task
// throws an exception.
inline Platform::Task<Platform::SceneObject*> GetResource(Platform::Engine& engine, std::string path) {
    co_return &Platform::Ui::Of(engine).views.Get(Platform::AssetName(path)).Create(engine.scenes.Active());
}
// Creates an object from the template with this name, and returns its behaviour T. Returns null if the object has no
// such behaviour.
template <class T>
Platform::Task<T*> GetResource(Platform::Engine& engine, std::string path) {
    Platform::SceneObject* object = co_await GetResource(engine, std::move(path));
    co_return object->Get<T>();
}

// The next functions return a picture immediately, but load its content in the background.
inline std::shared_ptr<const Platform::Sprite> GetItemBGAsync(Platform::Engine& engine, int grade) {
    return Platform::Ui::Of(engine).sprites.Load("BG/Img_ItemBg_Grade_" + std::to_string(grade));
}
inline std::shared_ptr<const Platform::Sprite> GetItemIconFromTypeAsync(Platform::Engine& engine,
                                                                        const std::string& type) {
    return Platform::Ui::Of(engine).sprites.Load("Icons/Items/" + type);
}

inline int AndroidSDKVersion(const Platform::Application& application) {
    return Marrowvale::DeviceProfile::Load(application).SystemSdkInt;
}

}  // namespace Utils
