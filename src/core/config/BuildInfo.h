#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/tasks/Singleton.h"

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

    template <class Self, class Visitor>
    static void Describe(Self& self, Visitor&& visit) {
        visit("AppVersion", self.AppVersion);
        visit("BuildNumber", self.BuildNumber);
        visit("BuildDate", self.BuildDate);
        visit("IsRetail", self.IsRetail);
        visit("IsEngineDevelopment", self.IsEngineDevelopment);
        visit("CompanyName", self.CompanyName);
        visit("ProductName", self.ProductName);
        visit("BundleIdentifier", self.BundleIdentifier);
    }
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
