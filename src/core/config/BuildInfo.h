#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/tasks/Singleton.h"
#include "platform/data/Fields.h"

namespace Marrowvale {

// What the build wrote about itself into the text resource "BuildInfo".
struct BuildInfoData {
    std::string AppVersion;
    std::string BuildNumber;
    std::string BuildDate;
    bool IsRetail = false;
    bool IsEngineDevelopment = false;
    std::string CompanyName;
    std::string ProductName;
    std::string BundleIdentifier;

    // Lines "key: value" under a heading; other lines are passed over. Throws a DataError for a text that is none.
    static BuildInfoData Load(std::string_view text);
    std::string ToString() const;

    FIELDS(AppVersion, BuildNumber, BuildDate, IsRetail, IsEngineDevelopment, CompanyName, ProductName,
           BundleIdentifier)
};

// The build that runs, and the one that ran before it on this device.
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
