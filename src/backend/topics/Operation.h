#pragma once

#include <filesystem>
#include <string>

#include "backend/connector/Routes.h"
#include "platform/data/Fields.h"

namespace Backend {

// Settings of the server's owner, from the file "operation.json" next to the database. They can close the server for a
// while, require newer clients and ban players. The file is read at every login. It is also read whenever it has
// changed, so that players can be banned while they are online. Without the file, everybody may log in. Dates may have
// any usual format.
//
//     {"maintenanceUntil": "2026-01-05T10:00:00Z", "leastVersion": "1.2", "updateUrl": "https://example.org",
//      "banned": {"<public id>": "2026-02-01T00:00:00Z"}, "foulWords": ["bother"], "harmlessWords": ["dash"]}
struct Operation {
    std::string maintenanceUntil;
    std::string leastVersion;  // the oldest client that may log in
    std::string updateUrl;
    Utils::OrderedMap<std::string, std::string> banned;
    std::vector<std::string> foulWords, harmlessWords;  // chats mask the foul words, but never the harmless ones

    // The next three functions check whether the client or player may log in. They return a successful reply if so, and
    // otherwise the reason for the refusal.
    Reply CheckVersion(const std::string& version) const;
    Reply CheckMaintenance(Marrowvale::DateTime now) const;
    Reply CheckBan(const std::string& publicId, Marrowvale::DateTime now) const;

    FIELDS(maintenanceUntil, leastVersion, updateUrl, banned, foulWords, harmlessWords)
};

class OperationFile {
public:
    // Throws a DataError that names the entry if the file is invalid.
    explicit OperationFile(const std::filesystem::path& dataFolder);

    // Returns the current content of the file. If it is invalid, logs the error once and returns the last valid
    // content.
    const Operation& Read();
    std::filesystem::file_time_type LastWritten() const;

private:
    void Take();

    const std::filesystem::path path;
    std::string text;  // the last content, even if it was invalid
    Operation operation;
};

}  // namespace Backend
