#pragma once

#include <optional>
#include <string>

namespace Backend {

class ConfigFiles;
class Database;

// Stores the latest replies, so that a request that is sent again gets the same reply and isn't executed twice. Clients
// and match servers repeat a request for some minutes if they get no reply. Stored replies are deleted after a day.
class Answers {
public:
    // The database and the configuration must outlive this object.
    Answers(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    // Returns the stored reply to the request with this id. Returns nullopt if there is none, or if the id is empty.
    std::optional<std::string> Find(const std::string& asker, const std::string& requestId);
    void Keep(const std::string& asker, const std::string& requestId, const std::string& payload);

private:
    Database& database;
    const ConfigFiles& configs;
};

}  // namespace Backend
