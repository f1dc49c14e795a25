#pragma once

#include <filesystem>
#include <string>

#include "backend/connector/Routes.h"
#include "platform/data/Fields.h"

namespace Backend {

// What whoever runs the back-end has to say, from the file "operation.json" beside its database. Read anew at
// every login, and when it has changed, for those who are banned while they are here. Without the file everybody gets
// in. Dates may be written in any usual way.
//
//     {"maintenanceUntil": "2026-01-05T10:00:00Z", "leastVersion": "1.2", "updateUrl": "https://example.org",
//      "banned": {"<public id>": "2026-02-01T00:00:00Z"}, "foulWords": ["bother"], "harmlessWords": ["dash"]}
struct Operation {
    std::string maintenanceUntil;
    std::string leastVersion;  // of clients
    std::string updateUrl;
    Utils::OrderedMap<std::string, std::string> banned;
    std::vector<std::string> foulWords, harmlessWords;  // beside those that clients mask anyway

    // All of them succeed when there is nothing against it.
    Reply CheckVersion(const std::string& version) const;
    Reply CheckMaintenance(Marrowvale::DateTime now) const;
    Reply CheckBan(const std::string& publicId, Marrowvale::DateTime now) const;

    FIELDS(maintenanceUntil, leastVersion, updateUrl, banned, foulWords, harmlessWords)
};

class OperationFile {
public:
    // Throws a DataError that names the entry when the file is not as it should be.
    explicit OperationFile(const std::filesystem::path& dataFolder);

    // As it is by now. While it has a fault, which the log tells once, what it said before still counts.
    const Operation& Read();
    std::filesystem::file_time_type LastWritten() const;

private:
    void Take();

    const std::filesystem::path path;
    std::string text;  // whether it has a fault or not
    Operation operation;
};

}  // namespace Backend
