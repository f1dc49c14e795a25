#pragma once

#include <optional>

#include "backend/ConfigFiles.h"
#include "backend/players/Player.h"
#include "backend/storage/Database.h"

namespace Backend {

// The players' accounts. Clients log in to an account with its access token. The database contains only a digest of the
// token.
class Players {
public:
    // The arguments must outlive this object.
    Players(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    struct NewPlayer {
        Player player;
        std::string accessToken;
    };
    NewPlayer Create();
    std::optional<Player> FindByToken(const std::string& accessToken);
    std::optional<Player> FindByPublicId(const std::string& publicId);
    void Save(const Player& player) { database.Save(player); }
    // Records that the player was online just now.
    void UpdateLastOnline(const std::string& publicId);
    // Reads the player's coins, gems and Bullseye tickets again. Call this if they may have changed in the database
    // since the account was read.
    void ReloadBalance(Player& player);

    // Lets the player log in to the social service with an id that is derived from the access token.
    void AdmitToSocialService(const std::string& accessToken, const std::string& publicId);
    std::optional<std::string> FindBySocialId(const std::string& socialId);

    // Returns the note that a part of the back-end, such as the shop, has stored about the player. Returns an empty
    // note if there is none.
    template <class Note>
    Note Recall(const std::string& publicId) {
        Rows row = database.Find("SELECT content FROM notes WHERE player = ? AND topic = ?", publicId, Note::Topic);
        return row.Next() ? Utils::Convert<Note>(Platform::Json::Parse(row.Text(0))) : Note();
    }
    template <class Note>
    void Remember(const std::string& publicId, const Note& note) {
        // Don't write a note that hasn't changed, for example if the player has only looked at the shop.
        database.Run(
            "INSERT INTO notes (player, topic, content) VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET content = "
            "excluded.content WHERE content <> excluded.content",
            publicId, Note::Topic, note);
    }

private:
    Database& database;
    const ConfigFiles& configs;
};

}  // namespace Backend
