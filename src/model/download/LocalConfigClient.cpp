#include "model/download/LocalConfigClient.h"

#include "core/util/SimpleJson.h"
#include "model/cards/CardLevels.h"
#include "model/download/RelativeDates.h"

namespace Metagame {

boost::json::object LocalConfigClient::Read(const std::string& name) const {
    const boost::json::value file = ResolveRelativeDates(readFile(name), now);
    return Utils::Within(name + ".json", [&] {
        auto json = Utils::Convert<boost::json::object>(file);
        if (name == "Items") FillInLevels(json);
        return json;
    });
}

ConfigCollection LocalConfigClient::GetMetagameConfigs() const {
    ConfigCollection configs;
    configs.ItemsConfig.UpdateConfig(Read("Items"));
    ForEach(configs, [&](const char*, const char* name, MetagameConfig& config) { config.UpdateConfig(Read(name)); });
    return configs;
}

}  // namespace Metagame
