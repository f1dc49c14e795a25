#pragma once

#include <boost/json.hpp>

#include "model/download/LocalConfigClient.h"
#include "platform/data/AssetsFolder.h"
#include "platform/data/DataAsset.h"

// Reads the configurations that ship with the game, as the back-end would send them at a given time.
namespace ShippedConfigs {

inline Metagame::LocalConfigClient On(Marrowvale::DateTime now) {
    const auto read = [](const std::string& name) {
        return Platform::LoadDataAsset<boost::json::value>(Platform::AssetsFolder() / "metagame" / (name + ".json"));
    };
    return {read, now};
}

inline boost::json::object Read(const std::string& name, Marrowvale::DateTime now) { return On(now).Read(name); }

// Returns the configuration of all cards, which doesn't depend on the date.
inline Metagame::ItemConfigCollection Items() {
    Metagame::ItemConfigCollection items;
    items.UpdateConfig(Read("Items", {}));
    return items;
}

inline std::shared_ptr<Metagame::ConfigCollection> Load(Marrowvale::DateTime now) {
    return std::make_shared<Metagame::ConfigCollection>(On(now).GetMetagameConfigs());
}

}  // namespace ShippedConfigs
