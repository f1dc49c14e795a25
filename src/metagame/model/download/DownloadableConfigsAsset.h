#pragma once

#include <string>
#include <vector>

namespace Metagame {

// Names the configuration files that the back-end hands out.
struct DownloadableConfigsAsset {
    std::vector<std::string> TourConfigs;  // the first one counts
    std::vector<std::string> ItemConfigs;
    std::string BotsConfig;

    std::vector<std::string> GetAllConfigs() const {
        std::vector<std::string> names = TourConfigs;
        names.insert(names.end(), ItemConfigs.begin(), ItemConfigs.end());
        names.push_back(BotsConfig);
        return names;
    }

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("tourConfigs", self.TourConfigs);
        visit("itemConfigs", self.ItemConfigs);
        visit("botsConfig", self.BotsConfig);
    }
};

}  // namespace Metagame
