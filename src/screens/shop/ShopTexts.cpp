#include "screens/shop/ShopTexts.h"

#include "core/util/Localization.h"
#include "core/util/NumberText.h"

namespace Marrowvale {

std::string GroupedNumber(int64_t number) {
    return Utils::FormatNumber(static_cast<double>(number), {.isGrouped = true});
}

std::string PercentText(const Localization& texts, const std::string& sign, float share) {
    const std::string percent = Utils::FormatNumber(share * 100.0f, {0, 2, true});
    return texts.GetLocalizedString("arena_pack_value_number", {sign + percent});
}

}  // namespace Marrowvale
