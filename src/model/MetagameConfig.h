#pragma once

#include <boost/json/fwd.hpp>
#include <string>

namespace Metagame {

// The base class of configurations that the back-end provides as files. Screens and caches only get const references.
class MetagameConfig {
public:
    virtual ~MetagameConfig() = default;

    // Reads "hash" and "content" of the file. Throws a DataError if the file is invalid.
    virtual void UpdateConfig(const boost::json::object& data) = 0;

    // The hash of the file that was read last.
    const std::string& Hash() const { return hash; }

protected:
    // Stores the file's hash, and returns its content, or null if there is none.
    const boost::json::object* TakeFile(const boost::json::object& data);

    std::string hash;
};

}  // namespace Metagame
