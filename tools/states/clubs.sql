-- Adds clubs to join. To lead the first one, also pass --player "guildId = 'foxes'" to the game.
INSERT INTO guilds (guildId, creatorId, name, description, avatar, open, min, createdAt)
    SELECT value ->> 0, '', value ->> 1, value ->> 2, value ->> 3, value ->> 4, value ->> 5, 9000 - key
    FROM json_each('[
        ["foxes", "Baseline Foxes", "We practise every evening. Be kind and lend your strings!", "fox@coral", 1, 100],
        ["ninjas", "Net Ninjas", "Quick feet only.", "ninja@violet", 1, 40],
        ["pandas", "Clay Pandas", "", "panda@gold", 0, 120],
        ["lions", "Lob Lions", "High balls, high spirits.", "lion@green", 1, 0],
        ["sharks", "Ace Sharks", "", "shark@blue", 1, 60]]');
INSERT INTO players (publicId, privateId, name, avatarName, regionFlag, trophies, updatedAt, guildId)
    SELECT value ->> 0, value ->> 0, value ->> 0, value ->> 1, value ->> 2, value ->> 3,
           (unixepoch() - (value ->> 4)) * 1000, value ->> 5
    FROM json_each('[
        ["Lia Costa", "parrot", "BR", 2410, 90, "foxes"], ["Noor Haddad", "tiger", "FR", 2395, 300, "foxes"],
        ["Kenji Mori", "panda", "JP", 1870, 7200, "foxes"], ["Bo Jansen", "shark", "NL", 1312, 259200, "foxes"],
        ["Elsa Lund", "rabbit", "SE", 980, 777600, "foxes"], ["Piotr Zając", "wolf", "PL", 955, 1036800, "foxes"],
        ["Tomas Brenner", "bear", "IT", 930, 1209600, "foxes"], ["Chiara Rossi", "fox", "IT", 905, 1296000, "foxes"],
        ["Dario Kos", "octopus", "HR", 890, 1300000, "foxes"], ["Ida Holm", "bee", "DK", 870, 1400000, "ninjas"],
        ["Ravi Nair", "eagle", "IN", 850, 1500000, "pandas"], ["Zoe Marin", "frog", "RO", 830, 1600000, "lions"],
        ["Max Ott", "robot", "DE", 820, 1700000, "sharks"], ["Tess Moor", "unicorn", "GB", 620, 60, ""]]');
INSERT INTO guildMembers (guildId, player, type, since, assistCount, helpedCount, requestKey, helpers)
    SELECT guildId, publicId, CASE WHEN publicId != privateId THEN 0 WHEN name = 'Lia Costa' THEN 1 ELSE 2 END,
           unixepoch() * 1000 - 900000000, 0, iif(name = 'Bo Jansen', 2, 0), iif(name = 'Bo Jansen', 'strings', ''), '[]'
    FROM players WHERE guildId != ''
    UNION ALL SELECT 'foxes', 'Tess Moor', 3, unixepoch() * 1000 - 400000, 0, 0, '', '[]'
    UNION ALL SELECT 'pandas', publicId, 3, unixepoch() * 1000, 0, 0, '', '[]'
              FROM players WHERE publicId != privateId AND guildId = '';
INSERT INTO notes (player, topic, content)
    VALUES ('Bo Jansen', 'guildHelp', json_object('askedAt', (unixepoch() - 1000) * 1000));
INSERT INTO posts (feed, sentAt, id, news, sender, content)
    SELECT 'foxes', (unixepoch() - (value ->> 0)) * 1000, 'line' || key, value ->> 1,
           iif(value ->> 2 = '', (SELECT publicId FROM players WHERE publicId != privateId), value ->> 2),
           json_object('MessageType', 0, 'MessageContent', value ->> 3)
    FROM json_each('[
        [2000, 3, "Elsa Lund", ""], [1500, 0, "Lia Costa", "Who has a tip against lobs?"],
        [1300, 0, "", "Step back early and hit it flat. Works every time!"],
        [900, 0, "Kenji Mori", "emoji:laughing_emoji"], [250, 0, "Lia Costa", "Thanks, that won me a set!"],
        [60, 0, "", "See you on court"]]');
