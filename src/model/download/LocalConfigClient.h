#pragma once

#include <functional>

#include "core/time/DateTime.h"
#include "model/download/ConfigCollection.h"

namespace Metagame {

// Reads the configuration files that are installed with the game. They are used by the back-end itself, and by programs
// that run without a back-end.
class LocalConfigClient {
public:
    // A function that reads a file by its name, such as "Tours".
    using ReadFile = std::function<boost::json::value(const std::string& name)>;

    // `now` is the time from which relative dates in the files, such as "@monday", are calculated.
    LocalConfigClient(ReadFile readFile, Marrowvale::DateTime now) : readFile(std::move(readFile)), now(now) {}

    boost::json::object Read(const std::string& name) const;
    // Throws a DataError if a file is invalid.
    ConfigCollection GetMetagameConfigs() const;

    // Calls the visitor for each configuration except the cards. The arguments are the back-end's name for the
    // configuration, the name of its file, and the configuration itself.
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
