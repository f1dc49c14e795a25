#pragma once

#include <optional>
#include <string>

namespace Backend {

class ConfigFiles;
class Database;

// Stores the latest answers to players and match servers, who may repeat a request if the answer got lost. They do so
// for some minutes at most. After a day, answers are deleted.
class Answers {
public:
    // The database and the configuration must outlive this object.
    Answers(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    // Returns the answer to an earlier request. Returns nothing if there was none, or if the request has no id.
    std::optional<std::string> Find(const std::string& asker, const std::string& requestId);
    void Keep(const std::string& asker, const std::string& requestId, const std::string& payload);

private:
    Database& database;
    const ConfigFiles& configs;
};

}  // namespace Backend
