#include "metagame/model/download/ConfigCollection.h"

#include "metagame/model/download/ConfigLoader.h"
#include "metagame/model/download/DownloadableConfigsAsset.h"

namespace Metagame {

ConfigCollection ConfigCollection::FromFiles(const DownloadableConfigsAsset& names, const ConfigLoader& files) {
    ConfigCollection configs;
    if (!names.TourConfigs.empty()) configs.TourConfig.UpdateConfig(files.GetConfig(names.TourConfigs.front()));
    configs.ItemsConfig.UpdateConfig(files.MergeConfigs(names.ItemConfigs));
    configs.BotsConfig.UpdateConfig(files.GetConfig(names.BotsConfig));
    configs.LocalHash = files.GetLocalHash();
    return configs;
}

}  // namespace Metagame
