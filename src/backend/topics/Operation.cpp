#include "backend/topics/Operation.h"

#include <algorithm>
#include <charconv>

#include "core/util/SimpleJson.h"
#include "platform/data/Files.h"

namespace Backend {

using boost::json::object;
using Marrowvale::DateTime;

namespace {

constexpr const char* FileName = "operation.json";

// 1.10 comes after 1.9.
bool IsOlder(std::string_view version, std::string_view than) {
    const auto next = [](std::string_view& text) {
        int number = 0;
        std::from_chars(text.data(), text.data() + text.size(), number);
        text.remove_prefix(std::min(text.find('.'), text.size() - 1) + 1);
        return number;
    };
    while (!version.empty() || !than.empty()) {
        const int left = version.empty() ? 0 : next(version), right = than.empty() ? 0 : next(than);
        if (left != right) return left < right;
    }
    return false;
}

Reply CheckDate(const std::string& until, DateTime now, const char* code, const char* key) {
    const auto end = until.empty() ? std::nullopt : Marrowvale::ParseDateTime(until);
    if (!end || *end <= now) return {};
    return {code, "", object{{key, until}, {"time", std::to_string(Marrowvale::ToMillis(now))}}};
}

}  // namespace

Operation Operation::Read(const std::filesystem::path& dataFolder) {
    const auto file = dataFolder / FileName;
    if (!std::filesystem::exists(file)) return {};
    return Utils::Convert<Operation>(Platform::Json::ParseDataFile(Platform::ReadFile(file)));
}

std::filesystem::file_time_type Operation::LastWritten(const std::filesystem::path& dataFolder) {
    std::error_code missing;
    return std::filesystem::last_write_time(dataFolder / FileName, missing);
}

Reply Operation::CheckVersion(const std::string& version) const {
    if (version.empty() || !IsOlder(version, leastVersion)) return {};
    return {Codes::UpgradeRequired, "", object{{"url", updateUrl}}};
}

Reply Operation::CheckMaintenance(DateTime now) const {
    return CheckDate(maintenanceUntil, now, Codes::Maintenance, "maintenanceUntilDate");
}

Reply Operation::CheckBan(const std::string& publicId, DateTime now) const {
    const std::string* until = banned.Find(publicId);
    return until ? CheckDate(*until, now, Codes::Forbidden, "bannedUntilDate") : Reply();
}

}  // namespace Backend
