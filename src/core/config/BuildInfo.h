#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/tasks/Singleton.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// Describes a build. The packing tool writes it to the resource "BuildInfo.txt".
struct BuildInfoData {
    std::string AppVersion;
    std::string BuildNumber;
    std::string BuildDate;
    bool IsRetail = false;
    bool IsEngineDevelopment = false;
    std::string CompanyName;
    std::string ProductName;
    std::string BundleIdentifier;

    // Reads lines such as "BuildNumber: 12" below the heading "[BuildInfo]", and skips all other lines. Throws a
    // DataError if the heading is missing, or if a flag is neither true nor false.
    static BuildInfoData Load(std::string_view text);
    std::string ToString() const;

    FIELDS(AppVersion, BuildNumber, BuildDate, IsRetail, IsEngineDevelopment, CompanyName, ProductName,
           BundleIdentifier)
};

// Information about the running build, and the number of the build that ran on this device before.
class BuildInfo : public AutoCreateManager<BuildInfo> {
public:
    std::string BuildNumber() const { return data ? data->BuildNumber : "1"; }
    std::string AppVersion() const { return data ? data->AppVersion : ""; }
    std::string BundleIdentifier() const { return data ? data->BundleIdentifier : ""; }
    const std::string& LastRunBuildNumber() const { return lastRunBuildNumber; }
    bool HasBuildNumberChanged() const { return data && data->BuildNumber != lastRunBuildNumber; }

    bool ShowDebugText = true;

protected:
    void OnManagerCreated() override;

private:
    std::optional<BuildInfoData> data;
    std::string lastRunBuildNumber;
};

}  // namespace Marrowvale
