#include "core/device/DeviceProfile.h"

#include "core/util/Resources.h"

namespace Marrowvale {

DeviceProfile DeviceProfile::Load(const Platform::Application& application) {
    return Platform::LoadDataAsset<DeviceProfile>(Utils::ResourcePath(application, "DeviceProfile.json"));
}

}  // namespace Marrowvale
