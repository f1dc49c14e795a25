#include "backend/connector/Answers.h"

#include "backend/ConfigFiles.h"
#include "backend/storage/Database.h"

namespace Backend {

namespace {

// The number of replies to keep for each player. A client never waits for more than a few replies at a time, so it
// doesn't repeat older requests.
constexpr int32_t MostAnswers = 20;
constexpr std::chrono::days Memory{1};
constexpr size_t LongestId = 64;

}  // namespace

std::optional<std::string> Answers::Find(const std::string& asker, const std::string& requestId) {
    if (requestId.size() > LongestId) throw Platform::DataError("the request's id is too long");
    if (requestId.empty()) return std::nullopt;
    Rows row = database.Find("SELECT payload FROM answers WHERE player = ? AND requestId = ?", asker, requestId);
    return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
}

void Answers::Keep(const std::string& asker, const std::string& requestId, const std::string& payload) {
    if (requestId.empty()) return;
    database.Run("INSERT INTO answers (player, requestId, payload, givenAt) VALUES (?, ?, ?, ?)", asker, requestId,
                 payload, configs.Now());
    database.Run(
        "DELETE FROM answers WHERE player = ? AND number <= "
        "(SELECT number FROM answers WHERE player = ? ORDER BY number DESC LIMIT 1 OFFSET ?)",
        asker, asker, MostAnswers);
    // Whenever a reply is stored, delete up to two outdated replies, no matter whose they are. This way, the replies to
    // players who never come back are deleted, too.
    database.Run(
        "DELETE FROM answers WHERE number IN (SELECT number FROM answers ORDER BY number LIMIT 2) AND givenAt < ?",
        configs.Now() - Memory);
}

}  // namespace Backend
