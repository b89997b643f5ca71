-- The first hour: from a hat to the trace of a living aunt.

local harrowmouth, ironstrand, highAnselm = 2013, 2014, 2017
local heatherAle = 1801
local abacus, scrapOfMap, tavernTongue = 3003, 4001, 2045
local begPardon = 431001

mission {
    1,
    name = "Find a ship",
    goal = "Put to sea in a ship of your own.",
    desc = "An aunt's hat, an aunt's debts, and not a plank to stand on. Any ship will do, as long as she floats.",
    progress = steps {
        { "s1020", "We're going to the town hall. They have money there for captains who have none." },
        { "s1040", "We're going to the shipyard. Nan Treenail has something that floats." },
        { "s1050", "We're going to the market. An empty ship earns nothing." },
        { nil, "Our hold wants cargo, our sailors want food, and then we're off to Ironstrand!" },
    },
}

mission {
    3,
    name = "One chandelier, one hornpipe",
    goal = "Pay aunt Hattie's bill in the pub of Ironstrand, and find an officer.",
    desc = "214 coins. What a chandelier and a hornpipe have to do with each other, the bill doesn't say.",
    progress = steps {
        { "s1080", "We're sailing to Ironstrand, south-east of Harrowmouth." },
        { "s1090", "We're going to the pub of Ironstrand, with 214 coins." },
        { nil, "We're looking for an officer in the pub, to put in charge of the fleet." },
    },
}

mission {
    6,
    name = "The way home",
    goal = "Bring iron and powder from Ironstrand to Harrowmouth.",
    desc = "With an officer on board a captain learns two things: what sells, and what he has done wrong so far.",
    progress = steps {
        { "s1120", "We're sailing from Ironstrand home to Harrowmouth, and look out for castaways." },
        { nil, "We're sailing home to Harrowmouth. Somebody polite is said to wait there." },
    },
}

mission {
    7,
    name = "X marks the mud",
    goal = "Explore the sea west of Harrowmouth, where the scrap of map has its cross.",
    desc = "A map that smells of fish, from a pirate who was sad to have it. Open it in your bag to see the place.",
    progress = function() return "We're digging where our compass reads 260 : 140, west of Harrowmouth, with food and 1,500 coins on board." end,
}

mission {
    11,
    name = "A ticket for a clapper",
    goal = "Redeem aunt Hattie's pawn ticket in High Anselm.",
    desc = "Five thousand coins, says the ticket. It hung in the ship's bell, where the clapper had been.",
    progress = function()
        return "We're sailing north-east to High Anselm, with 5,000 coins. We buy food on the way, in Tarn Hollow."
    end,
}

-- --- Harrowmouth ---

local function ownsShip() return #bw.GetPlayerShips() > 0 end
local function canBuyShip() return ownsShip() or coins() >= 10000 end

scene { "s1000", when = "enter game", function()
    barnaby "There you are, captain! I'm Barnaby, your aunt's cook. I missed her last voyage. I had gone back for my pipe."
    barnaby "Here's her hat. It fits! And here's her first bill: one chandelier, one hornpipe, 214 coins. That's yours, too."
    barnaby "We have no ship and no money. The town hall has a form for that. It has a form for everything."
    begin(1)
    bw.ShowGuide "buy ship"
    bw.SetHighlight "gov"
end }

local function stampTheForm()
    blott "So. I stamp it once for you, and once for your aunt. She would have asked for a third one."
    barnaby "Quick, captain! To the shipyard, before she finds the yellow copy."
    unlock("shipyard", "ship store", "buy ship")
    bw.SetHighlight "shipyard"
end

scene { "s1010", when = "enter government", at = harrowmouth, after = "s1000", function()
    blott "Blott, town clerk. No ship. No coins. An aunt. Congratulations: you qualify for everything."
    if canBuyShip() then
        -- Nobody pays relief money to the rich.
        blott "Oh. You do have coins. Then I can't give you any. But the form is filled in, and I won't waste it."
        stampTheForm()
        bw.EnableScript("s1020", false)
        return
    end
    blott "Form nine: relief for captains without a ship. Sign here, here, and here. The last one is only for my collection."
    bw.SetHighlight "relief"
end }

scene {
    "s1020", when = "relief", after = "s1010", also = { "enter game", "enter government" }, missed = canBuyShip,
    stampTheForm,
}

scene { "s1030", when = "enter ship store", after = "s1020", function()
    nan "Nan Treenail. I build. That's the Tubby hoy."
    nan "She floats. The rest is opinion."
end }

scene { "s1040", when = "buy ship", after = "s1020", also = { "enter game" }, missed = ownsShip, function()
    nan "Yours. Take this bucket along. It's for the opinion."
    barnaby "We have a ship, captain! She even has an inside. Let's put something in it. To the market!"
    unlock("trade", "ship", "fleet")
    bw.EnableScript("s1030", false)
    bw.ShowGuide "fleet"
    bw.SetHighlight "trade"
end }

scene { "s1050", when = "enter market", at = harrowmouth, after = "s1040", function()
    barnaby "Sailcloth and ale are cheap here. In Ironstrand nobody weaves and nobody brews. But everybody drinks."
    barnaby "Fill the hold, captain! Only keep 2,000 coins. Sailors want to eat, and they do it every day."
    unlock "go dock"
    bw.ShowGuide "trade"
    bw.SetHighlight "sail"
end }

-- What Harrowmouth sells.
local function holdIsEmpty()
    for _, goods in ipairs { 1101, 1102, 1404, 1503, 1801, 2001 } do
        if bw.GetCargoQuantity(goods) > 0 then return false end
    end
    return true
end

scene { "s1060", when = "go dock", at = harrowmouth, after = "s1050", only = holdIsEmpty, function()
    barnaby "One moment. I'll call into the hold. Hello? ... It says hello, too. It's empty, captain! Back to the market."
    bw.SetHighlight "trade"
end }

scene { "s1070", when = "leave city", after = "s1050", function()
    barnaby "Two things about the sea, captain. Touch it, and we sail there. And it never rains before lunch."
    barnaby "Ironstrand lies south-east of here. The task book knows the way, too. I'd follow the smell of the pub."
    begin(3)
    unlock "social"
    -- His hold was never empty.
    bw.EnableScript("s1060", false)
    bw.ShowGuide "excavation"
    bw.SetHighlight "task"
end }

-- --- Ironstrand ---

scene { "s1080", when = "enter city", at = ironstrand, after = "s1070", function()
    maudlin "That hat! Oh, my dear. For a moment I thought she had come back to pay."
    maudlin "I'm Maudlin. I keep the pub. There's a hook in it, and nothing on it. Come and see, my dear, and bring your purse."
    barnaby "Our cargo first, captain. Let's sell it before somebody else learns to weave."
    unlock("pub", "enlist")
    bw.SetHighlight "trade"
end }

scene {
    "s1090", when = "enter pub", at = ironstrand, after = "s1080", only = function() return coins() >= 214 end,
    function()
        if bagIsFull() then return later end
        if not maudlin("There's the hook. My chandelier hung on it, and your aunt danced a hornpipe on my chandelier. 214 coins, my dear.",
            "Pay the bill", "Not today") then
            return later
        end
        maudlin "Thank you! Now I'm going to cry a little. It's nothing, it's only joy and onions."
        maudlin "She left me this as a pledge: an abacus of shells. Who owns one needs somebody who can count."
        barnaby "I can count, captain. But only in potatoes. Look, over there sit some officers without a ship!"
        pay(214)
        bw.ObtainItem("property", abacus, 1)
        bw.ShowGuide "build ship"
        bw.SetHighlight "enlist"
    end,
}

errand {
    "s1100", task = 1001, from = maudlin, when = "enter pub", at = ironstrand, after = "s1090",
    name = "Dry throats",
    goal = "Bring 20 Heather ale to Maudlin's pub in Ironstrand.",
    desc = "The last barrel is empty, and the guests have begun to tell each other the truth.",
    progress = function() return "In your hold: " .. bw.GetCargoQuantity(heatherAle) .. " of 20." end,
    awards = { { coin = 1500 }, { prop = tavernTongue } },
    offer = "Maudlin: \"My barrels are empty, dear, and my guests are sober. It's a sad sight. Would you bring me 20 Heather ale?\"",
    isDone = function() return bw.GetCargoQuantity(heatherAle) >= 20 end,
    take = function() bw.ReduceCargo(heatherAle, 20) end,
    thanks = "Twenty barrels! You're an angel in a hat. Your reward waits in the task book. No, don't hug me, or I'll start again.",
}

-- Nothing else can tell later that he has an officer.
whenever { "has officer", when = "appoint adjutant", after = "s1080", function()
    bw.EnableScript("has officer", false)
end }

scene {
    "s1110", when = "appoint adjutant", after = "s1090", also = { "enter game", "enter city", "leave city" },
    missed = function() return bw.IsScriptEnded "has officer" end,
    function()
        officer "Who packed this ship?"
        barnaby "I did. By smell."
        officer "I've brought price lists, captain. Iron and powder cost little in Ironstrand, and Harrowmouth pays well for both."
        begin(6)
        unlock("quotation", "sea event")
        bw.EnableScript("has officer", false)
    end,
}

whenever { "nobody leads", when = "enlist adjutant", after = "s1080", till = "has officer", function()
    barnaby "A pair of hands that can count! Now somebody must be in charge, captain. The tricorn in our drawer knows who."
    bw.SetHighlight "func"
    bw.SetHighlight "adj"
end }
whenever { "who leads", when = "open adjutant", after = "s1080", till = "has officer", function()
    bw.SetHighlight "appointadj"
end }

-- --- The way home ---

local mapmakersTag = 1120

-- Between the two ports. Each departure clears the sea.
whenever { "mapmaker reads", when = "leave city", after = "s1110", function()
    if not bw.IsScriptEnded "s1120" and bw.GetCurrentMapID() == 2 then
        bw.AddSeaEvent("castaway", 4864, 2176, mapmakersTag)
    end
end }

scene {
    "s1120", when = "occur sea event", at = mapmakersTag, after = "s1110",
    function()
        barnaby "Captain! There's a man on a barrel. He's reading."
        local comes = mapmaker("Shh. I draw maps. On land everybody asks me the way, so I came here. Are you going to sing?",
            "Nobody sings", "All day long")
        bw.RemoveSeaEvent(mapmakersTag)
        if not comes then
            mapmaker "Then I'd rather stay. Good day. Shh."
            return later
        end
        mapmaker "Then I'll come along. Mind the pirate in front of Harrowmouth. He's very polite. It takes hours."
        unlock "pirate"
        bw.EnableScript("mapmaker reads", false)
    end,
}

-- --- A polite pirate ---

-- He tries his luck once on each voyage.
local hasMetPardon, isFightingPardon = false, false
whenever { "pardon waits", when = "leave city", after = "s1120", function() hasMetPardon = false end }

local function hasBeatenPardon() return bw.GetKillMonsterTally(begPardon) > 0 end

scene {
    "s1130", when = "sailing", after = "s1120",
    only = function()
        if hasMetPardon or hasBeatenPardon() or bw.GetCurrentMapID() ~= 2 then return false end
        -- He wouldn't dream of shooting at half a crew.
        local fleet = bw.GetFleet()
        return near(4672, 2368, 260) and not near(4672, 2368, 90) and fleet.sailor * 2 >= fleet.maxSailor
    end,
    function()
        hasMetPardon = true
        local ship = bw.GetMyPlayer()
        local slot = bw.AddPirateNPC(begPardon, ship.posX - 80, ship.posY - 30)
        if not slot then return later end
        pardon "Good day! Captain Pardon, of the Beg Pardon. I'm so sorry about this. You see, it's my profession."
        pardon "Is it a bad moment? I could come back after tea. No? How very kind of you. Then, with your permission: fire."
        barnaby "Touch our ship, captain, then pull her where you want her. The arrows turn her. Her guns are on the sides. So is the gravy."
        isFightingPardon = true
        bw.SetKillMonsterTally(begPardon)
        bw.StartBattle(slot)
        return fighting
    end,
}

scene {
    "s1140", when = "battle end", after = "s1120", only = hasBeatenPardon,
    also = { "enter game", "enter city" }, missed = hasBeatenPardon,
    function()
        if bagIsFull() then return later end
        pardon "Well shot! Do forgive the scratches on your railing. I'll tell every port how nicely I was shot at."
        barnaby "125 reputation, captain! Two ships could follow a name like that."
        pardon "And please take this map. It only makes me sad."
        barnaby "A scrap of a fishwife's map! With a cross at 260 : 140 of our compass, west of Harrowmouth. Let's dig there! I'll bring my big spoon."
        bw.ObtainItem("property", scrapOfMap, 1)
        bw.AddReputation(125)
        bw.ClearAndCloseKillMonsterTally(begPardon)
        for _, name in ipairs { "s1130", "s1145", "pardon waits" } do bw.EnableScript(name, false) end
        begin(7)
        bw.SetHighlight "explore"
    end,
}

scene {
    "s1145", when = "battle end", after = "s1120",
    only = function(result) return isFightingPardon and result ~= 1 end,
    function()
        isFightingPardon = false
        pardon "I'm terribly sorry! You fought so well. I'll wait at the same place, in case you'd like to try again."
        barnaby "He means it, captain. And if our purse is empty: every town hall has that form. Even twice."
        return later
    end,
}

-- --- What the fishwife knew ---

-- The map is gone when he digs, whatever he finds.
local function hasFoundNothing()
    return bw.GetPackageProps(scrapOfMap) == 0 and bw.NumOfTreasuresFound() == 0
end

-- Not at "enter game" as well: who begins in port would get two copies, as the first one isn't in his bag yet.
scene {
    "s1146", when = "excavation end", after = "s1140", also = { "enter city" }, missed = hasFoundNothing,
    only = hasFoundNothing,
    function()
        if bagIsFull() then return later end
        barnaby "No treasure, and no map? Don't worry, captain. I made a copy. It has some soup on it, but not on the cross."
        bw.ObtainItem("property", scrapOfMap, 1)
        return later
    end,
}

local function hasFoundTreasure() return bw.NumOfTreasuresFound() > 0 end

-- He speaks when they are back on board.
scene {
    "s1150", when = "excavation end", after = "s1140", only = hasFoundTreasure,
    also = { "enter game", "enter city" }, missed = hasFoundTreasure,
    function()
        barnaby "A ship's bell! It says BRINEWAKE. That's ours, captain! I rang it for dinner, every day at six."
        barnaby "Nobody sinks a bell, except to leave without a sound. She wasn't lost. She sneaked away!"
        barnaby "And where the clapper was hangs a pawn ticket: High Anselm, 5,000 coins. Flax and ale sell well there."
        begin(11)
        bw.EnableScript("s1146", false)
        bw.SetHighlight "task"
    end,
}

-- --- High Anselm ---

scene {
    "s2400", when = "enter city", at = highAnselm, after = "s1150", only = function() return coins() >= 5000 end,
    function()
        if not ninepence("Ninepence, pawnbroker. Looking is free. Ah, that ticket! Her sea chest. It's 5,000 coins, and I've dusted it twice.",
            "Pay the bill", "Not today") then
            return notToday
        end
        ninepence "Sold. There's one page in it, from her log. Reading is free, but only today."
        ninepence "\"Whoever reads this has paid two of my bills. Don't pay the third!\" ... I'd pay it. But I'm in the business."
        barnaby "Captain. Touch the page. The ink is wet."
        pay(5000)
        unlock("social", "achieve", "activeicon", "challenge", "enable shoping", "exploration ship 1")
        begin(12001)
        bw.SetHighlight "challenge"
    end,
}
