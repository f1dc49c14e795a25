#pragma once

#include <boost/json.hpp>
#include <map>
#include <string>

#include "model/MetagameConfig.h"

namespace Metagame {

// The back-end's settings for bots, with one entry for each skill level.
class BotsConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // Returns the settings for a skill level. If the level doesn't exist, logs an error and throws a DataError.
    const boost::json::object& GetBotSpec(const std::string& skill) const;

private:
    std::map<std::string, boost::json::object> botConfigs;
};

}  // namespace Metagame
