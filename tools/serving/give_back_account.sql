-- Replaces the account @new with the lost account @lost, which gets the new one's id, because the player's game knows only
-- that id. See docs/looking-after-players.md.
BEGIN IMMEDIATE;
-- If an id is wrong, or the two are swapped, forget both, so that nothing below has any effect.
DELETE FROM temp.sqlite_parameters WHERE NOT EXISTS (
    SELECT 1 FROM players AS lost JOIN players AS new ON lost.createdAt < new.createdAt
    WHERE lost.publicId = @lost AND new.publicId = @new);
SELECT iif(count(*), name || ' is back', 'Nothing has changed. Check both ids') AS result FROM players WHERE publicId = @lost;

-- Delete what the new account has instead of the lost one's data. Keep its login.
DELETE FROM players WHERE publicId = @new;
DELETE FROM answers WHERE player = @new;
DELETE FROM friends WHERE @new IN (player, friend);
DELETE FROM guildMembers WHERE player = @new;
DELETE FROM notes WHERE player = @new;
DELETE FROM posts WHERE feed = @new;
DELETE FROM seats WHERE player = @new;
DELETE FROM tournamentEntries WHERE player = @new;

-- The lost device can't log in any more.
DELETE FROM answers WHERE player = @lost;
DELETE FROM links WHERE player = @lost;
DELETE FROM socialLogins WHERE player = @lost;
DELETE FROM tokens WHERE player = @lost;

UPDATE players SET publicId = @new WHERE publicId = @lost;
UPDATE challenges SET challenger = replace(challenger, @lost, @new), challenged = replace(challenged, @lost, @new)
    WHERE @lost IN (challenger, challenged);
UPDATE friends SET player = replace(player, @lost, @new), friend = replace(friend, @lost, @new)
    WHERE @lost IN (player, friend);
UPDATE guilds SET creatorId = @new WHERE creatorId = @lost;
UPDATE guildMembers SET player = replace(player, @lost, @new), helpers = replace(helpers, @lost, @new)
    WHERE player = @lost OR instr(helpers, @lost);
UPDATE letters SET sender = replace(sender, @lost, @new), about = replace(about, @lost, @new)
    WHERE @lost IN (sender, about);
UPDATE matches SET playerA = replace(playerA, @lost, @new), playerB = replace(playerB, @lost, @new),
    winnerId = replace(winnerId, @lost, @new), loserId = replace(loserId, @lost, @new),
    history = replace(history, @lost, @new), invitation = '{}', answer = ''
    WHERE @lost IN (playerA, playerB);
UPDATE notes SET player = @new WHERE player = @lost;
UPDATE posts SET feed = replace(feed, @lost, @new), id = replace(id, @lost, @new), sender = replace(sender, @lost, @new),
    content = replace(content, @lost, @new)
    WHERE @lost IN (feed, id, sender);
UPDATE receipts SET player = @new WHERE player = @lost;
UPDATE seats SET player = @new WHERE player = @lost;
UPDATE tournamentEntries SET player = @new WHERE player = @lost;
COMMIT;
