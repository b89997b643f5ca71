-- Aunt Hattie's bills in the Amber Gulf.

local pocketSundials, blackHerring = 2506, 434032

bill {
    "s3100", task = 17, at = 1013, coins = 70000, by = tocco,
    name = "The parrot of Belcampana",
    goal = "Pay for aunt Hattie's parrot in Belcampana.",
    desc = "\"One parrot, brass, with key. Talks back.\" She had one on board already. It was called Barnaby.",
    way = "Chart, All seas, Amber Gulf: a pilot takes us for 5 gold. Or sail out at the bottom of the chart, south-west of Kelder Staithe.",
    asks = "Tick. Good day. Tock. Your aunt ordered a parrot. Tick. With clockwork. Tock. %s coins. Cuckoo! Excuse me.",
    function()
        tocco "Wind it up. Tick. It says what she said. Tock. When she saw the price."
        tocco "\"Awk! Robbery! Put it on the hat! Awk! I need a drink! Vinadora!\" Tick. Every hour. Tock. For seven years."
        barnaby "That's her, captain. Only the feathers are quieter."
    end,
    opens = function()
        unlockShips(2, "ship")
        unlockShips(2, "ship paper")
    end,
}

bill {
    "s3200", task = 18001, at = 1021, coins = 85000, by = barile,
    name = "A debt that has aged well",
    goal = "Pay for aunt Hattie's wine in Vinadora, and bring ten Pocket sundials from Belcampana.",
    desc = "\"One barrel, red. One barrel, to compare.\" He never drinks before noon, and has lost count of the noons.",
    way = "Food in Port Zephrin.",
    asks = "Barile, wines. Ten sundials! It's noon on all of them. Your aunt's debt has aged seven years: round, with a long finish. %s coins.",
    deed = {
        isDone = function() return bw.GetCargoQuantity(pocketSundials) >= 10 end,
        take = function() bw.ReduceCargo(pocketSundials, 10) end,
        without = "without the sundials",
        asks = "Barile, wines. No sundials? Then I don't know when it's noon, and my mouth is dry. That's %s coins. With ten sundials it's %s.",
    },
    function()
        barile "Her pledge: a lady of oak, from the bow of a ship. Strong, salty, a hint of tar. She holds my coats."
        barnaby "She's pointing at something! Under the third coat. It's a poster: \"Lumarenza. Everybody wins, sometimes.\""
    end,
    opens = function() unlock("figurehead", "keel", "custom route") end,
}

bill {
    "s3300", task = 29, at = 1005, coins = 100000, by = fortunata,
    name = "Every number",
    goal = "Pay for aunt Hattie's lottery ticket in Lumarenza.",
    desc = "\"One ticket, very full.\" The figurehead of Vinadora was pointing at it all the time.",
    asks = "It's you! One chance in a million, and you walk in! I'm Fortunata. Your aunt's ticket was %s coins. Bad luck!",
    function()
        fortunata "Look, she ticked every number. All ninety! She won everything, and lost everything. She said it came out even."
        barnaby "There's something on the back. \"Tin was easy. Try silver.\" That's not a number, captain. That's a door."
    end,
    opens = function() unlock("lottery", "fire adjutant", "mining area 2") end,
}

bill {
    "s3400", task = 40, map = 1, door = { 5184, 1088 }, coins = 120000, by = bolt,
    name = "The Silver Door",
    goal = "Beat a Black herring in the west of the Amber Gulf, then sail up to the Silver Door in the south.",
    desc = "\"Tin was easy. Try silver.\" She left that door open, and a Black herring came in. The doorman hasn't forgotten it.",
    asks = "In or out? I'm Bolt. You've met my brother Latch. He's the friendly one. Your aunt left the door open: %s coins. In or out?",
    deed = {
        isDone = function() return beaten(blackHerring) > 0 end,
        take = function() bw.ClearAndCloseKillMonsterTally(blackHerring) end,
        without = "without a herring",
        asks = "In or out? I'm Bolt. Your aunt left the door open. In came a Black herring. It's still out there: %s coins. Beat one, and it's %s. In or out?",
    },
    function()
        bolt "She went in. She went out. She went in. Then she dropped an anchor, to make up her mind. There it is. Out with it!"
        barnaby "That's her second-best anchor! On the label it says: \"The best one is where the gold is.\""
    end,
    opens = function() unlock("remake", "mining area 3") end,
}

whenever { "herrings count", when = "leave city", after = "s3300", till = "s3400", function()
    bw.SetKillMonsterTally(blackHerring)
end }

bill {
    "s3500", task = 43, map = 1, door = { 7360, 3136 }, coins = 140000, by = hinge,
    name = "The Golden Door",
    goal = "Sail up to the Golden Door, in the east of the Amber Gulf.",
    desc = "Her best anchor is said to lie there. Wipe your feet.",
    asks = "Shoes! I'm Hinge. Latch and Bolt are mine, and they've never slammed a door. Your aunt's boots, my carpet: %s coins.",
    function()
        hinge "She was sorry and sent me a door mat. It's very pretty. Nobody may stand on it."
        barnaby "It says \"Warmer!\" Captain, she's playing hide and seek with us. And the label says: made in Lumarenza."
        hinge "And take that anchor off my lawn. No, not today. It's holding the lawn."
    end,
    opens = function() unlock "special part" end,
}

bill {
    "s5000", task = 44, at = 1005, coins = 160000, by = fortunata,
    name = "Warmer",
    goal = "Ask in Lumarenza who made the door mat.",
    desc = "\"Warmer!\" In Lumarenza it's so warm that people buy fans.",
    way = "Food in Sant'Aluce, Quattrofari and Merlozza.",
    asks = "Back again! What were the odds? One in two: yes or no! Your aunt folded a fan here, and broke my awning. %s coins!",
    function()
        fortunata "This is the fan. I've kept it for luck. It always blows from the west, whichever way I hold it!"
        barnaby "It's the next page of her atlas! The Long Reach. And a tower, with a telescope on it: Bellwether."
    end,
    opens = function() unlock "check atlantic" end,
}
