#pragma once

#include <optional>
#include <string>

namespace Backend {

class ConfigFiles;
class Database;

// What players and match servers were last answered, for those who did not hear it and ask again. They do so for some
// minutes at most; after a day it is forgotten.
class Answers {
public:
    // What it is given must outlive it.
    Answers(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    // Requests without an id are never known again.
    std::optional<std::string> Find(const std::string& asker, const std::string& requestId);
    void Keep(const std::string& asker, const std::string& requestId, const std::string& payload);

private:
    Database& database;
    const ConfigFiles& configs;
};

}  // namespace Backend
