#pragma once

#include <optional>

#include "backend/ConfigFiles.h"
#include "backend/players/Player.h"
#include "backend/storage/Database.h"

namespace Backend {

// The players' accounts. Whoever has an account's access token is its player; only a digest of it is kept.
class Players {
public:
    // What it is given must outlive it.
    Players(Database& database, const ConfigFiles& configs) : database(database), configs(configs) {}

    struct NewPlayer {
        Player player;
        std::string accessToken;
    };
    NewPlayer Create();
    std::optional<Player> FindByToken(const std::string& accessToken);
    std::optional<Player> FindByPublicId(const std::string& publicId);
    void Save(const Player& player) { database.Save(player); }
    // He has been here until now.
    void NoteLeft(const std::string& publicId);
    // After what may have changed it beside the record that somebody holds.
    void RefreshPurse(Player& player);

    // From then on the player may enter the social service with what only he can know.
    void AdmitToSocialService(const std::string& accessToken, const std::string& publicId);
    std::optional<std::string> FindBySocialId(const std::string& socialId);

    // What a topic remembers of a player: a record that names the topic. A new one until it is first kept.
    template <class Note>
    Note Recall(const std::string& publicId) {
        Rows row = database.Find("SELECT content FROM notes WHERE player = ? AND topic = ?", publicId, Note::Topic);
        return row.Next() ? Utils::Convert<Note>(Platform::Json::Parse(row.Text(0))) : Note();
    }
    template <class Note>
    void Remember(const std::string& publicId, const Note& note) {
        // Nothing is written for what he is only shown again.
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
