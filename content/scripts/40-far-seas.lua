-- Aunt Hattie's bills beyond the Gulf, and the Tenth Sea.

bill {
    "s5100", task = 62, at = 5002, coins = 190000, by = perigee,
    name = "A star, unpaid",
    goal = "Pay for aunt Hattie's star in Bellwether, with two treasures in your cabinet.",
    desc = "\"One star, small, bright, with name.\" Doctor Perigee sells them only to people who find things.",
    way = "Chart, All seas, Long Reach: a pilot takes us for 5 gold. Or sail out at the left of the chart, west of Belcampana.",
    asks = "Good night. Or is it morning? Doctor Perigee. Your aunt bought a star from me. %s coins, please, before it goes out.",
    deed = {
        isDone = function() return bw.NumOfTreasuresFound() >= 2 end,
        without = "without two treasures",
        asks = "Good night. Doctor Perigee. Your aunt bought a star. Can you find things? Two treasures would prove it. Until then: %s coins, not %s.",
    },
    function()
        perigee "There it is. \"Hattie.\" It's never where I left it. All my tables are wrong, but I've never been bored."
        barnaby "It's winking! And it stands right above the Parrot Isles. She always did like a bit of music."
    end,
    opens = function() unlock "check Caribbean" end,
}

bill {
    "s5200", task = 69, at = 4014, coins = 220000, by = boom,
    name = "A boot's work",
    goal = "Pay for aunt Hattie's drum in Windward Cross.",
    desc = "\"One drum. One boot, returned.\" The star of Bellwether hangs right above it.",
    way = "Chart, All seas, Parrot Isles: a pilot, 5 gold. Or west, out of the chart, with a Wayfinder brig in front: five weeks without a port.",
    asks = "Tum-ta-tum! I'm Boom. Your aunt danced on my drum. Tum-ta-THROUGH my drum. %s coins. Tum.",
    function()
        boom "See the hole? Tum. It fits her boot. Ta. Since then I only know the first half of every song. Tum-ta"
        barnaby "There's a ticket in it: \"Port Carousel. One ride. Hold on to your hat.\" That's us, captain!"
    end,
    opens = function()
        unlock "defendactive"
        unlockShips(3, "ship")
        unlockShips(3, "ship paper")
    end,
}

bill {
    "s6000", task = 78, at = 4009, coins = 250000, by = giddy,
    name = "One ride",
    goal = "Pay for aunt Hattie's summer in Port Carousel.",
    desc = "\"One ride on a wooden horse.\" It lasted from May to September.",
    asks = "Round we go, and here's that hat again! I'm Giddy. Your aunt rode for a whole summer. %s coins, and round we go!",
    function()
        giddy "This was her horse. It wants to go south. I turn it back every evening, and round we go."
        barnaby "Stop the music! The saddle is a page of her atlas. The Roaring South, captain, and a mask that grins: Dunzeli."
    end,
    opens = function() unlock("fun vip", "buff-all", "check south atlantic") end,
}

bill {
    "s6175", task = 90, at = 6001, coins = 290000, by = zendi,
    name = "A familiar grin",
    goal = "Sail to Dunzeli, in the south-east of the Roaring South, and pay for aunt Hattie's mask.",
    desc = "\"One mask. Three days of sitting still, of which two were missing.\"",
    way = "Chart, All seas, Roaring South: a pilot takes us for 10 gold. Or through the Long Reach, and out at the bottom of its chart.",
    asks = "I'm Zendi. I carve faces, and they talk. This one says: welcome! That one says: %s coins. I'm sorry, he's always like that.",
    function()
        zendi "Here's your aunt. I had to carve the grin first. It was there before she sat down. Put her on!"
        barnaby "Now there are two of her. I'm not ready for that. Inside it says: \"Ask the turtle. Be patient.\""
    end,
    opens = function() unlock "check south pacific" end,
}

bill {
    "s6370", task = 96, at = 7001, coins = 340000, by = tuhi,
    name = "Ask the turtle",
    goal = "Sail to Old Turtle, in the Coral Deep. Be patient.",
    desc = "The bill isn't on paper. Nobody says what it's on.",
    way = "Chart, All seas, Coral Deep: a pilot takes us for 5 gold. Or sail out at the left of the chart, west of Halimbe.",
    asks = "... Ah. ... You're in a hurry. ... It has only been seven years. ... I'm Tuhi. ... %s coins. ... Or is that the date?",
    function()
        tuhi "... The bill is on the turtle. ... She painted it on the shell. ... Read quickly. ... He's leaving."
        barnaby "\"One ride, both ways.\" And lower down, where it's wet: \"Listen for the tenth bell.\""
        tuhi "... Come back soon. ... In ten years, or so. ..."
    end,
    opens = function()
        unlock "check north pacific"
        unlockShips(4, "ship")
        unlockShips(4, "ship paper")
    end,
}

bill {
    "s6430", task = 109, at = 8001, coins = 400000, by = hush,
    name = "The tenth bell",
    goal = "Sail to Nine Bells, in the Lantern Fogs, and count the bells.",
    desc = "\"One bell, extra large.\" They have had nine of them for six hundred years, and were content.",
    way = "Chart, All seas, Lantern Fogs: a pilot takes us for 5 gold. Or sail out at the top of the chart, north of Old Turtle.",
    asks = "(whispers) Brother Hush. We had nine bells. Your aunt ordered a tenth. Nobody has dared to ring it. %s coins. Shh.",
    function()
        hush "(whispers) It's so loud that they would hear it in Jade Stair. Please, don't touch the"
        barnaby "Sorry. I had to. ... Captain, listen! Somebody's ringing back."
        hush "(loudly) WHAT?"
    end,
    opens = function()
        unlock "check east asia"
        begin(127)
    end,
}

-- --- The Tenth Sea ---

local jadeStair = 9005
local wayToJadeStair = "Chart, All seas, Jade Steps: a pilot, 5 gold. Or sail out at the left, north-west of Nine Bells."

mission {
    127,
    name = "Somebody rings back",
    goal = "Sail to Jade Stair, in the Jade Steps.",
    desc = "No bill came from there. It's the only port in the world where aunt Hattie owes nobody anything.\n\n"
        .. wayToJadeStair,
    progress = steps {
        { "s6490", "Somebody rang in Jade Stair! " .. wayToJadeStair },
        { nil, "We're going to the teahouse of Jade Stair. My knees are soft, captain." },
    },
}

scene { "s6490", when = "enter city", at = jadeStair, after = "s6430", function()
    barnaby "Captain. That sign over the pub. Would you read it to me? I think there's something in my eye."
    barnaby "\"The Tenth Sea. Tea and cakes.\""
    bw.SetHighlight "pub"
end }

scene { "s6500", when = "enter pub", at = jadeStair, after = "s6490", function()
    hattie "You took your time! Mind the step. Tea? The Tenth Sea is the best I ever found, and it has a roof."
    barnaby "Captain Hattie! I had only gone back for my pipe!"
    hattie "I know, Barnaby. We waited an hour. Did you find it?"
    barnaby "It was in my pocket."
    local isAngry = not hattie("And you've paid all my bills. I wrote them myself, you know. How else would you have come?",
        "I'd have come!", "You did WHAT?")
    hattie(isAngry and "You have my temper, too! Look at you: a fleet, nine seas, a tan. Would you have got that from a postcard?"
        or "No, you wouldn't. You'd have sent a postcard. Look at you now: a fleet, nine seas, and a tan!")
    hattie "Keep the hat, it never fitted me. And here are your 214 coins. The chandelier was worth every one."
    bw.ObtainItem("coin", 0, 214)
    bw.RemoveTask(127)
end }
