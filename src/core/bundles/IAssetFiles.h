#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Marrowvale {

// A set of asset files, which are identified by their names without folders, such as "Ball.png". Files can be read on
// any thread.
class IAssetFiles {
public:
    virtual ~IAssetFiles() = default;
    virtual const std::string& Name() const = 0;
    virtual bool Contains(const std::string& file) const = 0;
    virtual std::vector<std::string> Files() const = 0;
    // Returns nothing if there is no such file. Throws a DataError if the file can't be read.
    virtual std::optional<std::string> Read(const std::string& file) const = 0;
};

}  // namespace Marrowvale
