#pragma once

#include <optional>
#include <string>

namespace Backend {

class ConfigFiles;
class Database;

// Stores the latest answers to requests, so that a repeated request gets the same answer. Players and match servers
// repeat a request for some minutes if they get no answer. Answers are deleted after a day.
class Answers {
public:
    // The database and the configuration must outlive this object.
    Answers(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    // Returns the stored answer to the request with this id. Returns nothing if there is none, or if the id is empty.
    std::optional<std::string> Find(const std::string& asker, const std::string& requestId);
    void Keep(const std::string& asker, const std::string& requestId, const std::string& payload);

private:
    Database& database;
    const ConfigFiles& configs;
};

}  // namespace Backend
