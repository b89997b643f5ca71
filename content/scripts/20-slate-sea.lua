-- Aunt Hattie's bills in the Slate Sea.

bill {
    "s2500", task = 12001, at = 2009, after = "s2400", coins = 8000, by = posy,
    name = "The third bill",
    goal = "Pay for aunt Hattie's cannon in Gullmark.",
    desc = "\"One cannon, brass, for a friend who likes flowers.\" She wrote not to pay it. So it must be worth it.",
    way = "North-west of Harrowmouth. Buy food in Tarn Hollow and in Harrowmouth.",
    asks = "GOOD MORNING! I'M POSY! THIRTY YEARS A GUNNER, AND MY EARS ARE FINE! YOUR AUNT'S CANNON WAS %s COINS!",
    function()
        posy "SHE NEVER FETCHED IT! I GROW PETUNIAS IN IT! THEY DON'T MIND THE NOISE!"
        barnaby "There's a note under the petunias: \"Gone to lunch in Elderfirth.\" Captain, it's seven years old."
        posy "LUNCH? NO, THANK YOU, I'VE EATEN!"
    end,
    opens = function() unlock("part", "buy part", "cannon", "armour", "battle ship 1") end,
}

bill {
    "s2600", task = 14, at = 2016, coins = 15000, by = crumb,
    name = "A long lunch",
    goal = "Pay for aunt Hattie's lunch in Elderfirth.",
    desc = "\"Soup. Fish. Cheese. Eleven puddings. One tablecloth.\" It's the tablecloth that one wonders about.",
    asks = "A table for one? Your aunt sat at that window. Soup, fish, cheese, eleven puddings: %s coins, without the service.",
    function()
        crumb "Between the puddings she drew ships, until the candle went out. I've never washed it. For dessert, captain: the tablecloth!"
        barnaby "Plans of real ships! And a drawing of a key, with an arrow: \"Ask Ninepence.\" The rest is gravy."
    end,
    opens = function()
        -- Both ships have been there since the bills before, except for who paid those long ago.
        unlock("build ship", "buy paper", "delegate adjutant", "battle ship 1", "exploration ship 1")
        unlockShips(1, "ship paper")
    end,
}

bill {
    "s2700", task = 21, at = 2017, coins = 25000, by = ninepence,
    name = "A key without a door",
    goal = "Redeem the tin key in High Anselm.",
    desc = "It was drawn on a tablecloth in Elderfirth, beside the gravy. Ninepence will have a price for it.",
    asks = "You again! One tin key, %s coins. Here's some advice with it: always ask what a key is for.",
    function()
        ninepence "You didn't ask. It's for a door. I've sold the door. It stands on a rock in the west now, and has guards."
        barnaby "Who buys a door and puts it on a rock?"
        ninepence "Somebody with a mine behind it. That answer was ninepence, but I'll put it on your aunt's bill."
    end,
    opens = function() unlock("invest", "mining area 1") end,
}

bill {
    "s2800", task = 25, map = 2, door = { 2112, 3136 }, coins = 35000, by = latch,
    name = "The Tin Door",
    goal = "Sail up to the Tin Door, in the west of the Slate Sea.",
    desc = "You have the key. Somebody else has the door, and a bill for waiting beside it.",
    way = "Food in Tarn Hollow, Harrowmouth and Gullmark.",
    asks = "Name? Ah, the hat. I'm Latch, I keep the door. You were expected on a Tuesday, five years ago. Waiting costs %s coins.",
    function()
        latch "She left you a note. I've guarded it with my life, and with a teacup on top."
        barnaby "It says: \"You are late.\" And on the back: \"Ask Blott why her desk wobbles.\""
        latch "Everybody is late. I have a list."
    end,
    opens = function() unlock("strengthen", "buff-1") end,
}

bill {
    "s3000", task = 26, at = 2013, coins = 50000, by = blott,
    name = "A matter of furniture",
    goal = "Ask Blott in Harrowmouth about her desk.",
    desc = "\"Ask Blott why her desk wobbles.\" There will be a form for it.",
    way = "Food in Gullmark.",
    asks = "Captain! Form forty: complaint about a desk. Your aunt sawed off a leg to stir the punch. %s coins, in two copies.",
    function()
        blott "I've put some folded paper under it. It isn't a form, so I never read it. Take it away. It has no number."
        barnaby "A page of her atlas! That's the Amber Gulf, captain. She has drawn a parrot beside Belcampana."
        blott "Now it wobbles again. I shall write to myself."
    end,
    opens = function() unlock "check Mediterranean" end,
}
