#pragma once

#include <optional>
#include <string>

namespace Backend {

class Database;

// What players were last answered, for those who did not hear it and ask again.
class Answers {
public:
    // The database must outlive it.
    explicit Answers(Database& database) : database(database) {}

    // Requests without an id are never known again.
    std::optional<std::string> Find(const std::string& publicId, const std::string& requestId);
    void Keep(const std::string& publicId, const std::string& requestId, const std::string& payload);

private:
    Database& database;
};

}  // namespace Backend
