#include "backend/topics/Operation.h"

#include <algorithm>
#include <charconv>

#include "backend/players/Dates.h"
#include "core/logging/Logger.h"
#include "core/util/SimpleJson.h"
#include "platform/data/Files.h"

namespace Backend {

using boost::json::object;
using Marrowvale::DateTime;

namespace {

// Compares versions number by number, so that 1.9 is older than 1.10.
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

// Returns a date in the distant past if the text is empty.
DateTime ReadDate(const std::string& text) {
    return text.empty() ? DateTime() : Utils::Convert<DateTime>(boost::json::value(text));
}

Reply CheckDate(const std::string& until, DateTime now, const char* code, const char* key) {
    const DateTime end = ReadDate(until);
    if (end <= now) return {};
    return {code, "", object{{key, DateText(end)}, {"time", std::to_string(Marrowvale::ToMillis(now))}}};
}

}  // namespace

OperationFile::OperationFile(const std::filesystem::path& dataFolder) : path(dataFolder / "operation.json") { Take(); }

const Operation& OperationFile::Read() {
    try {
        Take();
    } catch (const Platform::DataError& error) {
        Logger::LogError(error, "operation.json has an error, so its previous content stays in effect");
    }
    return operation;
}

void OperationFile::Take() {
    const bool isThere = std::filesystem::exists(path);
    std::string latest = isThere ? Platform::ReadFile(path) : "{}";
    if (latest == text) return;
    text = std::move(latest);
    const Utils::OnlyKnownFields strictness;
    operation = Utils::Within(path.filename().string(), [&] {
        auto read = Utils::Convert<Operation>(Platform::Json::ParseDataFile(text));
        Utils::Within("maintenanceUntil", [&] { ReadDate(read.maintenanceUntil); });
        for (const auto& [publicId, until] : read.banned)
            Utils::Within("banned: " + publicId, [&] { ReadDate(until); });
        return read;
    });
}

std::filesystem::file_time_type OperationFile::LastWritten() const {
    std::error_code missing;
    return std::filesystem::last_write_time(path, missing);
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
