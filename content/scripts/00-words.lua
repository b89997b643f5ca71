-- The words that the chapters are written in. README.md explains how a scene is written, and the rules.

reg_script = {}
task = {}

-- A scene that answers this comes again at its next moment; with the other word, not before he has been at sea.
later = {}
notToday = {}
-- It has begun a battle, and leaves the ship to it.
fighting = {}

local function ended(name) return bw.IsScriptEnded(name) end

local refused = {}

-- At the line of the chapter, however many words lie between.
local function complain(what)
    local level = 2
    while debug.getinfo(level, "S").source == debug.getinfo(1, "S").source do level = level + 1 end
    error(what, level)
end

local function register(name, script)
    if _G[name] then complain(name .. " stands twice") end
    _G[name] = script
    reg_script[#reg_script + 1] = name
end

local function check(it)
    for _, name in ipairs { it.after or false, it.till or false } do
        if name and not _G[name] then complain(it[1] .. " waits for " .. name .. ", which stands nowhere above") end
    end
end

-- The ship stands still while somebody speaks. A battle that he has begun sends her on by itself.
local function holdingShip(tell, value)
    bw.SetWorldActive(false)
    local fine, answer = pcall(tell, value)
    if answer ~= fighting then bw.SetWorldActive(true) end
    if not fine then error(answer, 0) end
    return answer
end

-- A part of the story, told once. It comes at the moment `when`, if all of these hold: the scene `after` has ended, the
-- moment's value is `at` (most moments bring the port), and `only` says so. A moment that comes once in a game may be
-- missed: then the scene comes at one of the moments `also`, as soon as `missed` sees that it is due.
function scene(it)
    check(it)
    local name, tell = it[1], it[2]

    local function play(value)
        local answer = holdingShip(tell, value)
        refused[name] = answer == notToday
        if answer ~= later and answer ~= notToday and answer ~= fighting then bw.EnableScript(name, false) end
    end

    local function isNext()
        return not ended(name) and not refused[name] and (not it.after or ended(it.after))
    end
    register(name, {
        moment = it.when, loop = true, exclusive = true, script = play,
        condition = function(value)
            return isNext() and (not it.at or it.at == value) and (not it.only or it.only(value))
        end,
    })
    for _, moment in ipairs(it.also or {}) do
        register(name .. " at " .. moment, {
            moment = moment, loop = true, exclusive = true, script = play,
            condition = function() return isNext() and it.missed() end,
        })
    end
end

-- Happens without a word at each such moment, between the ends of the scenes `after` and `till`.
function whenever(it)
    check(it)
    register(it[1], {
        moment = it.when, loop = true, priority = 1, script = it[2],
        condition = function(value)
            return (not it.after or ended(it.after)) and not (it.till and ended(it.till)) and
                (not it.only or it.only(value))
        end,
    })
end

whenever { "another day", when = "leave city", function() refused = {} end }

-- --- The cast ---

local function translated(text) return text and (translations[text] or text) end

-- With two captions he asks; whether the first one was chosen.
local function speaker(portrait)
    return function(text, yes, no)
        if not yes then return bw.DialogFree(portrait, translated(text)) end
        return bw.DialogFree(portrait, translated(text), translated(yes), translated(no)) == 1
    end
end

barnaby = speaker "adjutant-00000.png"
function officer(text) bw.AdjutantDialog(translated(text)) end

blott = speaker "npc-blott.png"
nan = speaker "npc-treenail.png"
maudlin = speaker "npc-maudlin.png"
mapmaker = speaker "npc-mapmaker.png"
pardon = speaker "npc-pardon.png"
ninepence = speaker "npc-ninepence.png"
posy = speaker "npc-posy.png"
crumb = speaker "npc-crumb.png"
latch = speaker "npc-latch.png"
bolt = speaker "npc-bolt.png"
hinge = speaker "npc-hinge.png"
tocco = speaker "npc-tocco.png"
barile = speaker "npc-barile.png"
fortunata = speaker "npc-fortunata.png"
perigee = speaker "npc-perigee.png"
boom = speaker "npc-boom.png"
giddy = speaker "npc-giddy.png"
zendi = speaker "npc-zendi.png"
tuhi = speaker "npc-tuhi.png"
hush = speaker "npc-hush.png"
hattie = speaker "npc-hattie.png"
grommet = speaker "npc-grommet.png"
brush = speaker "npc-brush.png"

-- --- What a scene does at its end ---

function unlock(...)
    for _, name in ipairs { ... } do bw.UnlockFunction(name) end
end

-- Merchant, battle and exploration ships of that size, or their plans.
function unlockShips(size, what)
    for _, kind in ipairs { "merchant", "battle", "exploration" } do
        bw.UnlockFunction(kind .. " " .. what .. " " .. size)
    end
end

function pay(coins) bw.AddCoin(-coins) end
function coins() return bw.GetMyPlayer().coin end

-- Presents need room in the bag, and wait until there is some.
function bagIsFull()
    if not bw.IsPackageFull() then return false end
    barnaby "There's something for you, captain, but your bag is full. Sell or use a thing or two, and we'll come back to it."
    return true
end

function near(x, y, distance)
    local ship = bw.GetMyPlayer()
    return (ship.posX - x) ^ 2 + (ship.posY - y) ^ 2 < distance ^ 2
end

-- --- The task book ---

local function define(it, primary)
    for _, text in ipairs { "name", "goal", "desc" } do
        if type(it[text]) ~= "string" or it[text] == "" then
            complain("task " .. tostring(it[1]) .. " has no " .. text)
        end
    end
    task[tostring(it[1])] = {
        primary = primary, name = translated(it.name), goal = translated(it.goal),
        desc = translated(it.desc) .. (it.way and "\n\n" .. translated(it.way) or ""),
        progress = it.progress, awards = it.awards,
    }
end

local missions = {}

-- A main task. `progress` tells in one sentence what comes next; Barnaby says it, too, to a captain who comes back.
function mission(it)
    define(it, true)
    missions[#missions + 1] = it
end

-- It takes the place of the last one, on top of the book.
function begin(number) bw.SetTask(0, number) end

-- What comes next is the first line whose scene hasn't ended.
function steps(list)
    return function()
        for _, step in ipairs(list) do
            if not step[1] or not ended(step[1]) then return translated(step[2]) end
        end
        return ""
    end
end

-- Comes only when no scene does.
register("welcome back", {
    moment = "enter game", loop = true, priority = -1,
    condition = function()
        for _, it in ipairs(missions) do
            if bw.HaveTask(it[1]) then return true end
        end
    end,
    script = function()
        holdingShip(function()
            for _, it in ipairs(missions) do
                if bw.HaveTask(it[1]) then
                    barnaby("Welcome back, captain! " .. it.progress())
                    if it.way then barnaby(it.way) end
                    return
                end
            end
        end)
    end,
})

-- A side task. `from` has it to offer at the moment `when`, again and again, until it `isDone` and he says his `thanks`.
-- The reward waits in the task book. `start` and `take` change what must be changed when it begins, and at its end.
function errand(it)
    local name, number = it[1], it.task
    define({ number, name = it.name, goal = it.goal, desc = it.desc, progress = it.progress, awards = it.awards })
    scene {
        name, when = it.when, at = it.at, after = it.after,
        only = function() return not bw.HaveTask(number) or it.isDone() end,
        function()
            if not bw.HaveTask(number) then
                if bw.TaskMsg(translated(it.name), translated(it.offer)) == 1 then
                    if it.start then it.start() end
                    bw.AddTask(number)
                end
                return later
            end
            it.from(it.thanks)
            if it.take then it.take() end
            bw.SetTaskFinish(number)
        end,
    }
end

-- Beaten since the errand began.
function beaten(pirate) return math.max(0, bw.GetKillMonsterTally(pirate)) end
function countBeaten(pirate)
    bw.ClearAndCloseKillMonsterTally(pirate)
    bw.SetKillMonsterTally(pirate)
end

-- --- Aunt Hattie's bills ---

local lastBill

-- One port, one bill, one mission: `by` holds it and `asks` for it, whenever the captain arrives and can pay. He may
-- say no. When he has heard the rest of the scene he pays, `opens` new freedoms, and hears of the next bill; the first
-- one comes after the scene `after`. In front of a mine port he needs to sail up to its `door`, on the sea `map`. `way`
-- tells how to get there where that isn't plain: where there is food, and who leads to another sea.
--
-- Some want a `deed`, too: `isDone` sees it, and `take` what is given away with the bill. Who comes `without` it is
-- asked for half as much again in other words, which also name the lower price.
function bill(it)
    local previous, asked = lastBill, false
    lastBill = it
    local deed = it.deed
    local function isMissed() return deed and not deed.isDone() end
    local function price() return isMissed() and it.coins * 3 / 2 or it.coins end
    local function progress()
        local text = "The bill: " .. bw.FormatNumber(price()) .. " coins"
        if isMissed() then text = text .. " " .. deed.without .. ", " .. bw.FormatNumber(it.coins) .. " with" end
        return text .. ". In your purse: " .. bw.FormatNumber(coins()) .. "."
    end
    define({ it.task, name = it.name, goal = it.goal, desc = it.desc, way = it.way, progress = progress }, true)
    missions[#missions + 1] = { it.task, way = it.way, progress = function() return it.goal end }

    scene {
        it[1], when = it.door and "sailing" or "enter city", at = not it.door and it.at or nil,
        after = previous and previous[1] or it.after,
        only = function()
            if it.door then
                local isThere = bw.GetCurrentMapID() == it.map and near(it.door[1], it.door[2], 160)
                asked = asked and isThere
                if asked or not isThere then return false end
            end
            return coins() >= price()
        end,
        function()
            -- He is asked once while he lies there.
            asked = true
            local due, missed = price(), isMissed()
            local question = translated(missed and deed.asks or it.asks)
            question = question:format(bw.FormatNumber(due), bw.FormatNumber(it.coins))
            if not it.by(question, "Pay the bill", "Not today") then
                return it.door and later or notToday
            end
            it[2]()
            pay(due)
            if deed and deed.take and not missed then deed.take() end
            it.opens()
            if it.leadsTo then begin(it.leadsTo.task) end
        end,
    }
    if previous then previous.leadsTo = it end
end
