#pragma once

#include <boost/json/fwd.hpp>
#include <string>

namespace Metagame {

// A configuration that the back-end hands out as a file. Screens and caches hold it as const.
class MetagameConfig {
public:
    virtual ~MetagameConfig() = default;

    // Takes "hash" and "content" of the file. Throws a DataError for one that is not as it should be.
    virtual void UpdateConfig(const boost::json::object& data) = 0;

    // Of the file that filled it.
    const std::string& Hash() const { return hash; }

protected:
    // Remembers the file's hash. Its content, if it has any.
    const boost::json::object* TakeFile(const boost::json::object& data);

    std::string hash;
};

}  // namespace Metagame
