#pragma once

#include <boost/json.hpp>
#include <map>
#include <string>

#include "model/MetagameConfig.h"

namespace Metagame {

// The bots' specifications by skill, as the back-end tunes them.
class BotsConfig : public MetagameConfig {
public:
    void UpdateConfig(const boost::json::object& data) override;

    // Logs an unknown skill and throws a DataError.
    const boost::json::object& GetBotSpec(const std::string& skill) const;

private:
    std::map<std::string, boost::json::object> botConfigs;
};

}  // namespace Metagame
