-- Deletes the account @id and everything that names it. See docs/looking-after-players.md.
.parameter set @nobody "'00000000-0000-0000-0000-000000000000'"
BEGIN IMMEDIATE;
SELECT iif(count(*), name || ' is deleted', 'No player has this id') AS result FROM players WHERE publicId = @id;
-- If the id is wrong, forget it, so that nothing below has any effect. An empty one would delete others' letters.
DELETE FROM temp.sqlite_parameters WHERE key = '@id' AND @id NOT IN (SELECT publicId FROM players);

-- If the player led a club, somebody else does now, as if the player had left. A club without other members disappears.
UPDATE guildMembers SET type = 0 WHERE rowid = (
    SELECT rowid FROM guildMembers
    WHERE guildId = (SELECT guildId FROM players WHERE publicId = @id) AND player != @id AND type <= 2
    ORDER BY type, since LIMIT 1);
DELETE FROM guildMembers WHERE player = @id;
DELETE FROM guilds WHERE guildId = (SELECT guildId FROM players WHERE publicId = @id)
    AND NOT EXISTS (SELECT 1 FROM guildMembers WHERE guildMembers.guildId = guilds.guildId AND type <= 2);
DELETE FROM guildMembers WHERE guildId = (SELECT guildId FROM players WHERE publicId = @id)
    AND guildId NOT IN (SELECT guildId FROM guilds);
DELETE FROM posts WHERE feed = (SELECT guildId FROM players WHERE publicId = @id)
    AND feed NOT IN (SELECT guildId FROM guilds);
UPDATE guildMembers SET helpers = replace(helpers, @id, '') WHERE instr(helpers, @id);
UPDATE guilds SET creatorId = '' WHERE creatorId = @id;

-- Opponents keep their match logs, in which the player becomes a bot without a name.
UPDATE matches SET history = json_replace(history, '$.winnerTeam[0].name', '?') WHERE winnerId = @id;
UPDATE matches SET history = json_replace(history, '$.loserTeam[0].name', '?') WHERE loserId = @id;
UPDATE matches SET playerA = replace(playerA, @id, @nobody), playerB = replace(playerB, @id, @nobody),
    winnerId = replace(winnerId, @id, @nobody), loserId = replace(loserId, @id, @nobody),
    history = replace(history, @id, @nobody), invitation = '{}', answer = ''
    WHERE @id IN (playerA, playerB);

DELETE FROM answers WHERE player = @id;
DELETE FROM challenges WHERE @id IN (challenger, challenged);
DELETE FROM friends WHERE @id IN (player, friend);
DELETE FROM letters WHERE @id IN (sender, about);
DELETE FROM links WHERE player = @id;
DELETE FROM notes WHERE player = @id;
DELETE FROM posts WHERE @id IN (feed, id, sender);
DELETE FROM receipts WHERE player = @id;
DELETE FROM seats WHERE player = @id;
DELETE FROM socialLogins WHERE player = @id;
DELETE FROM tokens WHERE player = @id;
DELETE FROM tournamentEntries WHERE player = @id;
DELETE FROM players WHERE publicId = @id;
COMMIT;
