-- Turns the player into an experienced one, who has every card upgraded, all tours unlocked, and plenty of coins and
-- gems.
UPDATE players SET
    softCurrency = 250000, hardCurrency = 1200, bullseyeTickets = 5,
    trophies = 3000, maxTrophies = 3200, numberOfWins = 180, numberOfLosses = 95, winStreak = 4, maxWinStreak = 11,
    tours = (SELECT json_group_object('Tour' || value, json_object('trophies', value * 100))
             FROM json_each('[1, 2, 3, 4, 5, 6]')),
    inventory = json_patch(inventory, json_object('items', (
        SELECT json_group_object(value, json_object('id', value, 'quantity', 40,
            'level', iif(value LIKE 'string-%', 0, 5)))
        FROM json_each('["character-alma", "character-bruno", "character-chiara", "character-dario", "character-emi",
            "character-farid", "racket-club", "racket-cannon", "racket-feather", "racket-anvil", "shoes-canvas",
            "shoes-sprint", "shoes-glide", "grip-cotton", "grip-leather", "grip-carbon", "wristband-plain",
            "wristband-weighted", "wristband-silk", "trainer-school", "trainer-academy", "trainer-olympia",
            "workout-jogging", "workout-intervals", "workout-summit", "string-spring", "string-mirror",
            "string-thunder"]'))));
