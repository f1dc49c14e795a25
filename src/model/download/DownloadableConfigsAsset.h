#pragma once

#include <string>
#include <vector>

namespace Metagame {

// The names of the configuration files that the game downloads from the back-end.
struct DownloadableConfigsAsset {
    std::vector<std::string> TourConfigs;  // only the first one is used
    std::vector<std::string> ItemConfigs;
    // If one of these names is empty, the game doesn't use that configuration.
    std::string SkinsConfigs;
    std::string LeaguesConfig;
    std::string PacksConfig;
    std::string BotsConfig;
    std::string EventsConfig;
    std::string AttributesConfig;
    std::string PassCardConfig;
    std::string PlayerRechargePromotionConfig;
    std::string TourRankConfig;

    std::vector<std::string> GetAllConfigs() const {
        std::vector<std::string> names = TourConfigs;
        names.insert(names.end(), ItemConfigs.begin(), ItemConfigs.end());
        for (const std::string& name :
             {SkinsConfigs, LeaguesConfig, PacksConfig, BotsConfig, EventsConfig, AttributesConfig, PassCardConfig,
              PlayerRechargePromotionConfig, TourRankConfig}) {
            if (!name.empty()) names.push_back(name);
        }
        return names;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("tourConfigs", self.TourConfigs);
        visit("itemConfigs", self.ItemConfigs);
        visit("skinsConfig", self.SkinsConfigs);
        visit("leaguesConfig", self.LeaguesConfig);
        visit("packsConfig", self.PacksConfig);
        visit("botsConfig", self.BotsConfig);
        visit("eventsConfig", self.EventsConfig);
        visit("attributesConfig", self.AttributesConfig);
        visit("passCardConfig", self.PassCardConfig);
        visit("playerRechargePromotionConfig", self.PlayerRechargePromotionConfig);
        visit("tourRankConfig", self.TourRankConfig);
    }
};

}  // namespace Metagame
