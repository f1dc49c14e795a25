-- Writes what the server stores about the player @id to local/data.txt. See docs/looking-after-players.md. Leaves out replays,
-- and reports by other players, because these reports could reveal who wrote them.
.output local/data.txt
.mode line
.print ACCOUNT
SELECT * FROM players WHERE publicId = @id;
SELECT topic, content FROM notes WHERE player = @id;
SELECT provider, userId FROM links WHERE player = @id;
SELECT productSku, redeemedAt FROM receipts WHERE player = @id;
.print
.print FRIENDS AND CLUB
SELECT name FROM friends JOIN players ON publicId = friend WHERE player = @id;
SELECT name, guildMembers.* FROM guildMembers JOIN guilds USING (guildId) WHERE player = @id;
SELECT content, sentAt FROM posts WHERE sender = @id AND news = 0;
.print
.print LETTERS TO THE OWNER
SELECT * FROM letters WHERE sender = @id;
.print
.print MATCHES AND EVENTS
SELECT history FROM matches WHERE @id IN (playerA, playerB);
SELECT * FROM seats WHERE player = @id;
SELECT * FROM tournamentEntries WHERE player = @id;
.mode box
.output
