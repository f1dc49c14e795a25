#include "screens/UIViewControllerFactory.h"

#include "core/util/Localization.h"

namespace Marrowvale {

std::string UIViewControllerFactory::Say(const std::string& key, const std::vector<std::string>& arguments) const {
    return services.texts.GetLocalizedString(key, arguments);
}

}  // namespace Marrowvale
