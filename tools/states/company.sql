-- Adds other players to the ranking, and matches that the player has played against them.
CREATE TEMP TABLE company (number INTEGER PRIMARY KEY, name, face, flag, trophies);
INSERT INTO company VALUES
    (1, 'Elsa Lund', 'rabbit', 'SE', 1655), (2, 'Noor Haddad', 'tiger', 'FR', 1408),
    (3, 'Tomas Brenner', 'character-bruno', 'IT', 1344), (4, 'Lia Costa', 'parrot', 'BR', 1296),
    (5, 'Kenji Mori', 'panda', 'JP', 1240), (6, 'Piotr Zając', 'wolf', 'PL', 1198);
UPDATE players SET name = 'Marta Ilves', regionFlag = 'EE', trophies = 1312, maxTrophies = 1408, numberOfWins = 412,
    numberOfLosses = 271, winStreak = 7, maxWinStreak = 16, softCurrency = 12480, totalEarned = 1200000;
CREATE TEMP TABLE own AS SELECT * FROM players;
INSERT INTO players (publicId, privateId, name, avatarName, regionFlag, trophies, maxTrophies, numberOfWins, inventory,
        createdAt, updatedAt)
    SELECT 'company-' || number, 'company-' || number, company.name, face, flag, company.trophies, company.trophies + 40,
        company.trophies / 4, inventory, createdAt, updatedAt
    FROM company, own;
WITH played (number, ago, points, theirPoints, hasWon, hasForfeited, coins, cups) AS (VALUES
        (3, 2, 7, 4, 1, 0, 270, 28), (2, 5, 5, 7, 0, 0, 0, -12), (4, 26, 7, 6, 1, 0, 540, 31), (6, 30, 3, 1, 1, 1, 270, 24)),
    sides AS (
        SELECT played.*, own.publicId AS ownId, 'company-' || number AS theirId,
            json_array(json_object('publicId', own.publicId, 'name', own.name, 'trophies', own.trophies, 'tourId', 'Tour3',
                'items', json('[{"id": "character-alma", "level": 6}, {"id": "racket-feather", "level": 5}, {"id": "shoes-sprint", "level": 4}, {"id": "grip-leather", "level": 3}, {"id": "string-spring", "level": 0}]'),
                'reward', json_object('softCurrency', coins, 'trophies', cups),
                'avatarName', own.avatarName, 'regionFlag', own.regionFlag, 'equipSkin', '')) AS mine,
            json_array(json_object('publicId', 'company-' || number, 'name', company.name, 'trophies', company.trophies,
                'tourId', 'Tour3',
                'items', json('[{"id": "character-bruno", "level": 5}, {"id": "racket-cannon", "level": 6}, {"id": "shoes-glide", "level": 4}, {"id": "grip-carbon", "level": 2}, {"id": "string-thunder", "level": 0}]'),
                'reward', json('{}'), 'avatarName', face, 'regionFlag', flag, 'equipSkin', '')) AS theirs
        FROM played JOIN company USING (number), own)
INSERT INTO matches (matchId, serverId, room, kind, state, playerA, playerB, tourId, event, rematchCount, startedAt,
        endedAt, invitation, winnerId, loserId, winnerPoints, loserPoints, hasForfeited, replayUrl, answer, history)
    SELECT 'company-' || number, '', 0, 0, 1, ownId, theirId, 'Tour3', '', 0, ends, ends, '{}',
        iif(hasWon, ownId, theirId), iif(hasWon, theirId, ownId), max(points, theirPoints), min(points, theirPoints),
        hasForfeited, '', '',
        json_object('createdAt', strftime('%Y-%m-%dT%H:%M:%fZ', 'now', '-' || ago || ' hours'),
            'replayUrl', 'http://127.0.0.1/replay/company.dkr', 'validReplay', json('true'),
            'forfeiters', json(iif(hasForfeited, json_array(theirId), '[]')),
            'winnerPoints', max(points, theirPoints), 'loserPoints', min(points, theirPoints), 'tournamentId', '',
            'winnerTeam', json(iif(hasWon, mine, theirs)), 'loserTeam', json(iif(hasWon, theirs, mine)))
    FROM (SELECT sides.*, (unixepoch() - ago * 3600) * 1000 AS ends FROM sides);
