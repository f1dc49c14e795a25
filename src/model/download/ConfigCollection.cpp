#include "model/download/ConfigCollection.h"

#include "core/util/SimpleJson.h"
#include "model/download/ConfigLoader.h"
#include "model/download/DownloadableConfigsAsset.h"

namespace Metagame {

namespace {

ConfigCollection Read(const DownloadableConfigsAsset& names, const ConfigLoader& files) {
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

}  // namespace

ConfigCollection ConfigCollection::FromFiles(const DownloadableConfigsAsset& names, ConfigLoader& files) try {
    ConfigCollection configs = Read(names, files);
    for (const std::string& name : names.GetAllConfigs())
        configs.version += Utils::GetWithDefault(files.GetConfig(name), "hash", "") + " ";
    return configs;
} catch (const std::exception&) {
    files.ForgetCopies();
    throw;
}

void ConfigCollection::Remember(const ConfigCollection& earlier) {
    ItemsConfig.Remember(earlier.ItemsConfig);
    SkinsConfig.Remember(earlier.SkinsConfig);
    LeaguesConfig.Remember(earlier.LeaguesConfig);
}

void ConfigCollection::Renew(ConfigCollection newer) {
    if (newer.version == version) return;
    newer.Remember(*this);
    newer.former = std::make_shared<const ConfigCollection>(std::move(*this));
    *this = std::move(newer);
}

}  // namespace Metagame
