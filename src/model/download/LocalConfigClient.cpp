#include "model/download/LocalConfigClient.h"

#include "core/util/SimpleJson.h"
#include "model/cards/CardLevels.h"
#include "model/download/RelativeDates.h"

namespace Metagame {

boost::json::object LocalConfigClient::Read(const std::string& name) const {
    auto json = Utils::Convert<boost::json::object>(WithDates(readFile(name), now));
    if (name == "Items") FillInLevels(json);
    return json;
}

ConfigCollection LocalConfigClient::GetMetagameConfigs() const {
    ConfigCollection configs;
    configs.ItemsConfig.UpdateConfig(Read("Items"));
    ForEach(configs, [&](const char*, const char* name, MetagameConfig& config) { config.UpdateConfig(Read(name)); });
    return configs;
}

}  // namespace Metagame
