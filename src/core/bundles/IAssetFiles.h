#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Marrowvale {

// Asset files that belong together, each found by its name without folder, as in "Ball.png". Reading is possible from
// any thread.
class IAssetFiles {
public:
    virtual ~IAssetFiles() = default;
    virtual const std::string& Name() const = 0;
    virtual bool Contains(const std::string& file) const = 0;
    virtual std::vector<std::string> Files() const = 0;
    // Nothing when there is no such file; throws a DataError when it cannot be read.
    virtual std::optional<std::string> Read(const std::string& file) const = 0;
};

}  // namespace Marrowvale
