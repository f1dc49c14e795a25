#pragma once

#include <boost/json.hpp>
#include <map>
#include <string>

#include "model/MetagameConfig.h"

namespace Metagame {

// The back-end's settings for bots, one entry per skill level.
class BotsConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // Logs an error and throws a DataError if there is no such skill level.
    const boost::json::object& GetBotSpec(const std::string& skill) const;

private:
    std::map<std::string, boost::json::object> botConfigs;
};

}  // namespace Metagame
