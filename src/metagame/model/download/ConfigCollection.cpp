#include "metagame/model/download/ConfigCollection.h"

#include "metagame/model/download/ConfigLoader.h"
#include "metagame/model/download/DownloadableConfigsAsset.h"

namespace Metagame {

ConfigCollection ConfigCollection::FromFiles(const DownloadableConfigsAsset& names, const ConfigLoader& files) {
    ConfigCollection configs;
    if (!names.TourConfigs.empty()) configs.TourConfig.UpdateConfig(files.GetConfig(names.TourConfigs.front()));
    configs.ItemsConfig.UpdateConfig(files.MergeConfigs(names.ItemConfigs));
    const auto update = [&](MetagameConfig& config, const std::string& name) {
        if (!name.empty()) config.UpdateConfig(files.GetConfig(name));
    };
    update(configs.SkinsConfig, names.SkinsConfigs);
    update(configs.LeaguesConfig, names.LeaguesConfig);
    update(configs.PacksConfig, names.PacksConfig);
    update(configs.BotsConfig, names.BotsConfig);
    update(configs.EventsConfig, names.EventsConfig);
    update(configs.AttributesConfig, names.AttributesConfig);
    update(configs.PassCardConfig, names.PassCardConfig);
    update(configs.PlayerRechargePromotionConfig, names.PlayerRechargePromotionConfig);
    update(configs.TourRankConfig, names.TourRankConfig);
    configs.LocalHash = files.GetLocalHash();
    return configs;
}

}  // namespace Metagame
