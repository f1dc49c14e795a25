#include "backend/storage/Schema.h"

#include <iterator>

#include "core/logging/Logger.h"

namespace Backend {

namespace {

// The step at index N updates a database from version N to version N + 1. Published steps must never change.
constexpr std::initializer_list<const char*> Steps[] = {
    {
        // Use IF NOT EXISTS, because databases that are older than the version numbers already have these tables.
        "CREATE TABLE IF NOT EXISTS players (private_id TEXT PRIMARY KEY, public_id TEXT NOT NULL UNIQUE, "
        "token_digest TEXT NOT NULL UNIQUE, name TEXT NOT NULL, trophies INTEGER NOT NULL, max_trophies "
        "INTEGER NOT NULL, "
        "coins INTEGER NOT NULL, matches INTEGER NOT NULL) STRICT",
        "CREATE TABLE IF NOT EXISTS matches (match_id TEXT PRIMARY KEY, server_id TEXT NOT NULL, state "
        "INTEGER NOT NULL, "
        "winner_id TEXT, loser_id TEXT, winner_points INTEGER, loser_points INTEGER, replay_url TEXT) STRICT",
    },
    {
        "ALTER TABLE players RENAME TO formerPlayers",
        R"(CREATE TABLE players (
            publicId TEXT PRIMARY KEY,
            privateId TEXT NOT NULL UNIQUE,
            name TEXT NOT NULL DEFAULT '',
            providerUserPicURL TEXT NOT NULL DEFAULT '',
            avatarName TEXT NOT NULL DEFAULT '',
            regionFlag TEXT NOT NULL DEFAULT '',
            softCurrency INTEGER NOT NULL DEFAULT 0,
            hardCurrency INTEGER NOT NULL DEFAULT 0,
            totalEarned INTEGER NOT NULL DEFAULT 0,
            trophies INTEGER NOT NULL DEFAULT 0,
            maxTrophies INTEGER NOT NULL DEFAULT 0,
            numberOfWins INTEGER NOT NULL DEFAULT 0,
            numberOfLosses INTEGER NOT NULL DEFAULT 0,
            winStreak INTEGER NOT NULL DEFAULT 0,
            maxWinStreak INTEGER NOT NULL DEFAULT 0,
            payer INTEGER NOT NULL DEFAULT 0,
            firstPurchaseGem INTEGER NOT NULL DEFAULT 0,
            changeNameCount INTEGER NOT NULL DEFAULT 0,
            createdAt INTEGER NOT NULL DEFAULT 0,
            updatedAt INTEGER NOT NULL DEFAULT 0,
            guildId TEXT NOT NULL DEFAULT '',
            guildName TEXT NOT NULL DEFAULT '',
            guildAvatar TEXT NOT NULL DEFAULT '',
            tours TEXT NOT NULL DEFAULT '{}',
            tutorials TEXT NOT NULL DEFAULT '{}',
            inventory TEXT NOT NULL DEFAULT '{}',
            bullseyeTickets INTEGER NOT NULL DEFAULT 0
        ) STRICT)",
        "CREATE INDEX playersByTrophies ON players (trophies)",
        "INSERT INTO players (publicId, privateId, name, softCurrency, trophies, maxTrophies, "
        "numberOfLosses) "
        "SELECT public_id, private_id, name, coins, trophies, max_trophies, matches FROM formerPlayers",
        "CREATE TABLE tokens (digest TEXT PRIMARY KEY, player TEXT NOT NULL) STRICT",
        "INSERT INTO tokens SELECT token_digest, public_id FROM formerPlayers",
        "DROP TABLE formerPlayers",

        "DROP TABLE matches",  // the old table didn't contain the players
        R"(CREATE TABLE matches (
            matchId TEXT PRIMARY KEY,
            serverId TEXT NOT NULL,
            room INTEGER NOT NULL,
            kind INTEGER NOT NULL,
            state INTEGER NOT NULL,
            playerA TEXT NOT NULL,
            playerB TEXT NOT NULL,
            tourId TEXT NOT NULL,
            event TEXT NOT NULL,
            rematchCount INTEGER NOT NULL,
            startedAt INTEGER NOT NULL,
            endedAt INTEGER NOT NULL,
            invitation TEXT NOT NULL,
            winnerId TEXT NOT NULL,
            loserId TEXT NOT NULL,
            winnerPoints INTEGER NOT NULL,
            loserPoints INTEGER NOT NULL,
            hasForfeited INTEGER NOT NULL,
            replayUrl TEXT NOT NULL,
            answer TEXT NOT NULL,
            history TEXT NOT NULL
        ) STRICT)",
        "CREATE INDEX matchesOfA ON matches (playerA, startedAt)",
        "CREATE INDEX matchesOfB ON matches (playerB, startedAt)",

        "CREATE TABLE receipts (receipt TEXT PRIMARY KEY, player TEXT NOT NULL, productSku TEXT NOT NULL, "
        "redeemedAt INTEGER NOT NULL) STRICT",
        "CREATE TABLE friends (player TEXT, friend TEXT, PRIMARY KEY (player, friend)) STRICT",
        "CREATE TABLE challenges (id TEXT PRIMARY KEY, challenger TEXT NOT NULL, challenged TEXT NOT NULL, "
        "tourId TEXT NOT NULL, "
        "createdAt INTEGER NOT NULL) STRICT",
        "CREATE TABLE notes (player TEXT, topic TEXT, content TEXT NOT NULL, PRIMARY KEY (player, topic)) "
        "STRICT",
        R"(CREATE TABLE seats (
            board TEXT,
            player TEXT,
            kind TEXT NOT NULL,
            type TEXT NOT NULL,
            validUntil INTEGER NOT NULL,
            earnings INTEGER NOT NULL,
            reachedAt INTEGER NOT NULL,
            isSettled INTEGER NOT NULL,
            PRIMARY KEY (board, player)
        ) STRICT)",
        "CREATE INDEX seatsOfPlayers ON seats (player, kind, validUntil)",
        "CREATE INDEX openBoards ON seats (kind, type, validUntil)",
    },
    {
        "CREATE TABLE tournaments (id TEXT PRIMARY KEY, content TEXT NOT NULL) STRICT",
        R"(CREATE TABLE tournamentEntries (
            tournament TEXT,
            round INTEGER,
            player TEXT,
            bracket TEXT NOT NULL,
            league TEXT NOT NULL,
            scores TEXT NOT NULL,
            points INTEGER NOT NULL,
            balance INTEGER NOT NULL,
            burnedMatches INTEGER NOT NULL,
            reachedAt INTEGER NOT NULL,
            isSettled INTEGER NOT NULL,
            isClaimed INTEGER NOT NULL,
            PRIMARY KEY (tournament, round, player)
        ) STRICT)",
        "CREATE INDEX tournamentsOfPlayers ON tournamentEntries (player, reachedAt)",
        "CREATE INDEX tournamentBrackets ON tournamentEntries (bracket)",
        R"(CREATE TABLE guilds (
            guildId TEXT PRIMARY KEY,
            creatorId TEXT NOT NULL,
            name TEXT NOT NULL UNIQUE COLLATE NOCASE,
            description TEXT NOT NULL,
            avatar TEXT NOT NULL,
            open INTEGER NOT NULL,
            min INTEGER NOT NULL,
            createdAt INTEGER NOT NULL
        ) STRICT)",
        R"(CREATE TABLE guildMembers (
            guildId TEXT,
            player TEXT,
            type INTEGER NOT NULL,
            since INTEGER NOT NULL,
            assistCount INTEGER NOT NULL,
            helpedCount INTEGER NOT NULL,
            requestKey TEXT NOT NULL,
            requestedAt INTEGER NOT NULL,
            helpers TEXT NOT NULL,
            PRIMARY KEY (guildId, player)
        ) STRICT)",
        "CREATE INDEX guildsOfPlayers ON guildMembers (player, type)",
        "CREATE TABLE letters (sender TEXT NOT NULL, kind TEXT NOT NULL, about TEXT NOT NULL, content TEXT "
        "NOT NULL, "
        "sentAt INTEGER NOT NULL) STRICT",
        "CREATE TABLE links (provider TEXT, userId TEXT, player TEXT NOT NULL, token TEXT NOT NULL, "
        "PRIMARY KEY (provider, userId)) STRICT",
    },
    {
        "CREATE TABLE socialLogins (digest TEXT PRIMARY KEY, player TEXT NOT NULL) STRICT",
        R"(CREATE TABLE posts (
            feed TEXT,
            sentAt INTEGER,
            id TEXT NOT NULL,
            news INTEGER NOT NULL,
            sender TEXT NOT NULL,
            content TEXT NOT NULL,
            PRIMARY KEY (feed, sentAt)
        ) STRICT)",
        "INSERT OR REPLACE INTO notes SELECT player, 'guildHelp', json_object('askedAt', max(requestedAt)) FROM "
        "guildMembers GROUP BY player",
        "ALTER TABLE guildMembers DROP COLUMN requestedAt",
    },
    {
        "CREATE TABLE answers (number INTEGER PRIMARY KEY, player TEXT NOT NULL, requestId TEXT NOT NULL, "
        "payload TEXT NOT NULL, UNIQUE (player, requestId)) STRICT",
    },
    {
        "ALTER TABLE matches ADD COLUMN stakeA TEXT NOT NULL DEFAULT '{}'",
        "ALTER TABLE matches ADD COLUMN stakeB TEXT NOT NULL DEFAULT '{}'",
    },
    {
        "DROP INDEX playersByTrophies",
        "CREATE INDEX standings ON players (trophies DESC, publicId)",
        "ALTER TABLE friends ADD COLUMN isChosen INTEGER NOT NULL DEFAULT 1",
    },
    {
        "CREATE INDEX openTournamentRounds ON tournamentEntries (tournament, round) WHERE isSettled = 0",
    },
    {
        "ALTER TABLE guilds ADD COLUMN searchName TEXT NOT NULL DEFAULT ''",
        "ALTER TABLE guilds ADD COLUMN livelyAt INTEGER NOT NULL DEFAULT 0",
        "UPDATE guilds SET livelyAt = createdAt",
        "CREATE INDEX guildsByName ON guilds (searchName)",
        "CREATE INDEX livelyGuilds ON guilds (livelyAt)",
        "CREATE INDEX lines ON posts (feed, sentAt) WHERE news = 0",
        "CREATE INDEX news ON posts (feed, sentAt) WHERE news != 0",
    },
    {
        "CREATE INDEX membersByType ON guildMembers (guildId, type)",
    },
    {
        // With these indexes, a query reads only the matches that it needs, no matter how many a player has played.
        "DROP INDEX matchesOfA",
        "DROP INDEX matchesOfB",
        "CREATE INDEX matchesOfA ON matches (playerA, state, startedAt, kind)",
        "CREATE INDEX matchesOfB ON matches (playerB, state, startedAt, kind)",
        "CREATE INDEX runningMatches ON matches (serverId, room) WHERE state = 0",
        "CREATE INDEX enteredTournaments ON tournamentEntries (player, tournament, round)",
        "CREATE INDEX tournamentLeagues ON tournamentEntries (tournament, round, league)",
        "CREATE INDEX linksOfPlayers ON links (player)",
        "CREATE INDEX lettersOfPlayers ON letters (sender, sentAt)",
        "ALTER TABLE answers ADD COLUMN givenAt INTEGER NOT NULL DEFAULT 0",
        "INSERT INTO answers (player, requestId, payload, givenAt) SELECT matchId, 'invitation', invitation, startedAt "
        "FROM matches WHERE state = 0 AND invitation != '{}'",
        "INSERT INTO answers (player, requestId, payload, givenAt) SELECT matchId, 'result', answer, endedAt "
        "FROM (SELECT * FROM matches ORDER BY rowid DESC LIMIT 1000) WHERE state = 1",
    },
    {
        "DROP INDEX IF EXISTS people",
        "CREATE INDEX people ON players (publicId, name, providerUserPicURL, avatarName, regionFlag, trophies, "
        "updatedAt)",
        "DROP INDEX standings",
        "CREATE INDEX standings ON players (trophies DESC, publicId, name, providerUserPicURL, avatarName, regionFlag, "
        "updatedAt)",
        "DROP INDEX livelyGuilds",
        "CREATE INDEX livelyGuilds ON guilds (livelyAt, min, guildId)",
    },
    {
        "ALTER TABLE seats ADD COLUMN difficulty INTEGER NOT NULL DEFAULT 0",
    },
    {
        // Every player starts with one of these two characters as the avatar. If a player now plays with another
        // character, that character becomes the avatar.
        "UPDATE players SET avatarName = coalesce((SELECT nullif(json_extract(value, '$.character'), '') "
        "FROM json_each(inventory, '$.decks') WHERE json_extract(value, '$.equipped')), avatarName) "
        "WHERE avatarName IN ('character-alma', 'character-bruno')",
    },
    {
        "UPDATE guilds SET searchName = ''",  // calculate them again, because "İ" now counts as "i"
    },
    {
        // The fifth and seventh gifts of the login pass (type 0) have swapped places. Swap them in the lists of claimed
        // gifts, too. Otherwise, players who have already claimed one of them this week would miss the other.
        "UPDATE notes SET content = json_set(content, "
        "'$.passes.0.receivedRewards', json((SELECT json_group_array(iif(value IN (5, 7), 12 - value, value)) "
        "FROM json_each(content, '$.passes.0.receivedRewards'))), "
        "'$.passes.0.receivedExtraRewards', json((SELECT json_group_array(iif(value IN (5, 7), 12 - value, value)) "
        "FROM json_each(content, '$.passes.0.receivedExtraRewards')))) "
        "WHERE topic = 'passCards' AND json_type(content, '$.passes.0') = 'object'",
    },
};

// Decides which older versions of the back-end can still use a database with the newest tables: those whose own list
// `Steps` has at least this many entries. The owner of a server can go back to such a version and keep the database.
// When it saves a record, it leaves columns unchanged that it doesn't know.
//
// If a new step removes something, or adds a column that needs a value in each new row, older back-ends can't use the
// tables any more. Then set this number to the new number of steps.
constexpr int64_t FewestSteps = 9;

int64_t ReadNumber(Database& database, const char* name) {
    Rows row = database.Find(std::string("PRAGMA ") + name);
    row.Next();
    return row.Integer(0);
}

}  // namespace

void UpdateSchema(Database& database) {
    const int64_t newest = std::ssize(Steps);
    const int64_t version = ReadNumber(database, "user_version");
    if (version > newest) {
        const int64_t fewest = ReadNumber(database, "application_id");
        if (fewest == 0 || fewest > newest)
            throw DatabaseError(
                "the database was changed by a newer version of the back-end, and this version cannot use it");
        return Logger::LogWarning(
            "The database was changed by a newer version of the back-end, but this version can still use it");
    }
    if (ReadNumber(database, "application_id") != FewestSteps)
        database.Run("PRAGMA application_id = " + std::to_string(FewestSteps));
    for (int64_t step = version; step < newest; ++step) {
        Transaction transaction(database);
        for (const char* sql : Steps[step]) database.Run(sql);
        database.Run("PRAGMA user_version = " + std::to_string(step + 1));
        transaction.Commit();
    }
}

}  // namespace Backend
