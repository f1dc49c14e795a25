#include "backend/storage/Players.h"

#include "core/net/UniqueIdUtil.h"
#include "core/security/CryptoUtil.h"
#include "core/security/Digest.h"

namespace Backend {

namespace {

std::string DigestOf(const std::string& accessToken) {
    return Utils::CryptoUtil::ByteToHex(Marrowvale::Sha256(accessToken));
}

constexpr const char* Select =
    "SELECT private_id, public_id, name, trophies, max_trophies, coins, matches FROM players WHERE ";

std::optional<Player> Read(Rows row) {
    if (!row.Next()) return std::nullopt;
    return Player{.privateId = row.Text(0),
                  .publicId = row.Text(1),
                  .name = row.Text(2),
                  .trophies = static_cast<int32_t>(row.Integer(3)),
                  .maxTrophies = static_cast<int32_t>(row.Integer(4)),
                  .coins = row.Integer(5),
                  .matches = static_cast<int32_t>(row.Integer(6))};
}

}  // namespace

Players::Players(Database& database) : database(database) {
    database.Run(
        "CREATE TABLE IF NOT EXISTS players (private_id TEXT PRIMARY KEY, public_id TEXT NOT NULL UNIQUE, "
        "token_digest TEXT NOT NULL UNIQUE, name TEXT NOT NULL, trophies INTEGER NOT NULL, max_trophies INTEGER NOT NULL, "
        "coins INTEGER NOT NULL, matches INTEGER NOT NULL) STRICT");
}

Players::NewPlayer Players::Create() {
    NewPlayer created{{.privateId = Utils::UniqueIdUtil::Generate().ToString(),
                       .publicId = Utils::UniqueIdUtil::Generate().ToString(),
                       .name = "",
                       .coins = 500},
                      Utils::CryptoUtil::ByteToHex(Marrowvale::RandomBytes(32))};
    created.player.name = "Player " + created.player.publicId.substr(0, 4);
    database.Run("INSERT INTO players VALUES (?, ?, ?, ?, 0, 0, ?, 0)", created.player.privateId, created.player.publicId,
                 DigestOf(created.accessToken), created.player.name, created.player.coins);
    return created;
}

std::optional<Player> Players::FindByToken(const std::string& accessToken) {
    return Read(database.Find(std::string(Select) + "token_digest = ?", DigestOf(accessToken)));
}

std::optional<Player> Players::FindByPublicId(const std::string& publicId) {
    return Read(database.Find(std::string(Select) + "public_id = ?", publicId));
}

void Players::Save(const Player& player) {
    database.Run("UPDATE players SET trophies = ?, max_trophies = ?, coins = ?, matches = ? WHERE private_id = ?",
                 player.trophies, player.maxTrophies, player.coins, player.matches, player.privateId);
}

}  // namespace Backend
