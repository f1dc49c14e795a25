#include "model/shop/PlayerRechargePromotionConfig.h"

#include "core/util/SimpleJson.h"
#include "model/text/MetagameUtil.h"

namespace Metagame {

using Utils::GetWithDefault;

void PlayerRechargePromotionConfig::UpdateConfig(const boost::json::object& data) {
    const boost::json::object* content = ReadHashAndContent(data);
    if (!content) return;
    auto newSteps = GetWithDefault(*content, "steps", std::vector<RechargeStepData>());
    std::string newId = GetWithDefault(*content, "id", "");
    std::string newAssetId = GetWithDefault(*content, "asset", "");
    const auto date = [&](const char* key) {
        return Utils::Within(key, [&] { return MetagameUtil::ParseStringDate(GetWithDefault(*content, key, "")); });
    };
    period = {date("startDate"), date("endDate")};
    id = std::move(newId);
    assetId = std::move(newAssetId);
    steps = std::move(newSteps);
}

}  // namespace Metagame
