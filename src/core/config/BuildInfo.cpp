#include "core/config/BuildInfo.h"

#include "core/device/Preferences.h"
#include "core/logging/Logger.h"
#include "core/util/Ascii.h"
#include "core/util/Resources.h"
#include "platform/data/DataError.h"

namespace Marrowvale {

namespace {

constexpr std::string_view Heading = "[BuildInfo]";
constexpr const char* LastRunKey = "LastRunBuildNumber";

}  // namespace

BuildInfoData BuildInfoData::Load(std::string_view text) {
    const auto takeLine = [&text] {
        const std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        return Utils::Trimmed(line);
    };
    if (takeLine() != Heading) throw Platform::DataError("Not a BuildInfo");
    BuildInfoData data;
    while (!text.empty()) {
        const std::string_view line = takeLine();
        const size_t colon = line.find(':');
        if (colon == line.npos) continue;
        const std::string_view key = Utils::Trimmed(line.substr(0, colon)),
                               value = Utils::Trimmed(line.substr(colon + 1));
        Describe(data, [&](std::string_view name, auto& field) {
            if (name != key) return;
            if constexpr (std::is_same_v<decltype(field), bool&>) {
                const std::string lower = Utils::ToLowerAscii(value);
                if (lower != "true" && lower != "false")
                    throw Platform::DataError("BuildInfo: " + std::string(name) + " is neither true nor false");
                field = lower == "true";
            } else {
                field = value;
            }
        });
    }
    return data;
}

std::string BuildInfoData::ToString() const {
    std::string text = std::string(Heading) + "\n";
    Describe(*this, [&](const char* name, const auto& field) {
        text += std::string(name) + ": ";
        if constexpr (std::is_same_v<decltype(field), const bool&>) {
            text += field ? "True" : "False";
        } else {
            text += field;
        }
        text += "\n";
    });
    return text;
}

void BuildInfo::OnManagerCreated() {
    const auto text = Utils::LoadTextResource(GetEngine().application, "BuildInfo.txt");
    if (!text) return;
    data = BuildInfoData::Load(*text);
    Preferences& preferences = Preferences::Of(GetEngine());
    lastRunBuildNumber = preferences.GetString(LastRunKey);
    Logger::LogInfo("Build {BuildNumber} of version {AppVersion}; the last run was {LastRun}", data->BuildNumber,
                    data->AppVersion, lastRunBuildNumber);
    preferences.SetString(LastRunKey, data->BuildNumber);
    preferences.Save();
}

}  // namespace Marrowvale
