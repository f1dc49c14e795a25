#pragma once

#include <functional>

#include "core/time/DateTime.h"
#include "model/download/ConfigCollection.h"

namespace Metagame {

// The configurations that ship with the game, for whoever has no back-end to ask, and for the back-end itself.
class LocalConfigClient {
public:
    // A file by its name, such as "Tours".
    using ReadFile = std::function<boost::json::value(const std::string& name)>;

    // Dates that a file tells by the day are those of this moment.
    LocalConfigClient(ReadFile readFile, Marrowvale::DateTime now) : readFile(std::move(readFile)), now(now) {}

    boost::json::object Read(const std::string& name) const;
    // Throws a DataError when a file is not as it should be.
    ConfigCollection GetMetagameConfigs() const;

    // Each configuration but the items, with the name by which the back-end hands it out and that of its file.
    template <class Visitor>
    static void ForEach(ConfigCollection& configs, Visitor&& visit) {
        visit("tours", "Tours", configs.TourConfig);
        visit("skins", "Skins", configs.SkinsConfig);
        visit("leagues", "Leagues", configs.LeaguesConfig);
        visit("packs", "Packs", configs.PacksConfig);
        visit("bots", "Bots", configs.BotsConfig);
        visit("events", "Events", configs.EventsConfig);
        visit("attributes", "Attributes", configs.AttributesConfig);
        visit("passCards", "PassCards", configs.PassCardConfig);
        visit("rechargePromotion", "RechargePromotion", configs.PlayerRechargePromotionConfig);
        visit("tourRanks", "TourRanks", configs.TourRankConfig);
    }

private:
    const ReadFile readFile;
    const Marrowvale::DateTime now;
};

}  // namespace Metagame
