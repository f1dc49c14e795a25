#pragma once

#include <string>

#include "core/device/DeviceProfile.h"
#include "platform/loop/Engine.h"
#include "stage/assets/ReadAsset.h"
#include "stage/ui/Ui.h"

// What code takes out of the game's resources by a name that it puts together.
namespace Utils {

// A new object of the template of this name, in the scene that is active. Whoever awaits it hears what is wrong.
inline Platform::Task<Platform::SceneObject*> GetResource(Platform::Engine& engine, std::string path) {
    co_return &Platform::Ui::Of(engine).views.Get(Platform::AssetName(path)).Create(engine.scenes.Active());
}
// The same for what it carries; none when it does not.
template <class T>
Platform::Task<T*> GetResource(Platform::Engine& engine, std::string path) {
    Platform::SceneObject* object = co_await GetResource(engine, std::move(path));
    co_return object->Get<T>();
}

// Pictures that are read meanwhile.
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
