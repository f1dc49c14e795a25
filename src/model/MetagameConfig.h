#pragma once

#include <boost/json/fwd.hpp>
#include <string>

namespace Metagame {

// The base class of all configurations, which the back-end provides as files. The rest of the game only gets const
// references to them.
class MetagameConfig {
public:
    virtual ~MetagameConfig() = default;

    // Reads "hash" and "content" of a configuration file. Throws a DataError if the file is invalid.
    virtual void UpdateConfig(const boost::json::object& data) = 0;

    // Returns the hash of the configuration file that was read last.
    const std::string& Hash() const { return hash; }

protected:
    // Stores the hash of the file, and returns the file's content. Returns null if the file has no "content".
    const boost::json::object* ReadHashAndContent(const boost::json::object& data);

    std::string hash;
};

}  // namespace Metagame
