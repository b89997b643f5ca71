-- What people along the way ask for. Who likes may help them.

local gullmark, kelderStaithe, windwardCross, lanternQuay, cloudgate = 2009, 2004, 4014, 9009, 9008

errand {
    "s2410", task = 1002, from = mapmaker, when = "enter pub", at = gullmark, after = "s2400",
    name = "People in the picture",
    goal = "Pick up three castaways at sea, and come back to the mapmaker in the pub of Gullmark.",
    desc = "He wants to draw the sea, and people keep floating into it.",
    progress = function() return "Fished out: " .. math.max(0, math.min(3, bw.GetRescueTally())) .. " of 3." end,
    awards = { { coin = 4000 }, { prop = 4005 } },
    offer = "The mapmaker: \"Shh. It's you. I'm drawing the sea, and there are people floating in it. Would you take out three? Quietly?\"",
    start = function() bw.SetRescueTally() end,
    isDone = function() return bw.GetRescueTally() >= 3 end,
    take = function() bw.ClearAndCloseRescueTally() end,
    thanks = "Three of them. Now the sea is nice and empty. There's something for you in the task book. Close it softly.",
}

-- Some pirates show themselves only to who looks for them: in this place, when he puts to sea. The next ones come when
-- the last are beaten, or when a new season has swept them away.
local boss = 2
local function hunt(it)
    local times = it.times or 1
    local function isDone() return beaten(it.pirate) >= times end
    it.isDone = isDone
    it.start = function() countBeaten(it.pirate) end
    it.take = function() bw.ClearAndCloseKillMonsterTally(it.pirate) end
    it.progress = function()
        if times > 1 then return "Beaten: " .. math.min(times, beaten(it.pirate)) .. " of " .. times .. "." end
        return isDone() and "Beaten! Somebody will want to hear of it." or "Still out there."
    end
    errand(it)

    -- How many were beaten when the last ones came out, and where they wait.
    local beatenBefore, slot
    whenever { it[1] .. " is gone", when = "refresh pirate", till = it[1], function() beatenBefore, slot = nil, nil end }
    whenever {
        it[1] .. " comes out", when = "leave city", till = it[1],
        only = function()
            return bw.HaveTask(it.task) and not isDone() and bw.GetCurrentMapID() == it.map and
                beatenBefore ~= beaten(it.pirate)
        end,
        function()
            -- He may have beaten others of their kind, far from here.
            if slot then bw.RemovePirateNPC(slot) end
            local place, kind = bw.AddWaitPirateNPC(it.pirate, it.x, it.y, it.x, it.y, 1)
            -- A boss is alone of his kind: he comes out each time, since who loses to him has sent him away.
            slot = kind ~= boss and place
            beatenBefore = slot and beaten(it.pirate)
        end,
    }
end

hunt {
    "s2420", task = 1003, pirate = 433031, times = 5, map = 2, x = 4350, y = 1050,
    from = grommet, when = "enter government", at = kelderStaithe, after = "s2400",
    name = "Who steals a cod?",
    goal = "Beat the Cod robbers five times, and report to the harbour master of Kelder Staithe. They wait off his port.",
    desc = "They don't touch the silver. They don't touch the powder. It's getting personal.",
    awards = { { coin = 6000 }, { reputation = 10 } },
    offer = "Grommet, harbour master: \"Four tons of cod! Gone! On a Friday! Beat those Cod robbers for me, five times. They forget it otherwise.\"",
    thanks = "Five times? Ha! I haven't been in such a good mood since the herring of '09. Look into your task book!",
}

hunt {
    "s5210", task = 1004, pirate = 434094, map = 4, x = 6600, y = 3400,
    from = boom, when = "enter pub", at = windwardCross, after = "s5200",
    name = "The second half",
    goal = "Beat the Parrot queen in the west of Windward Cross, and tell Boom in the pub there.",
    desc = "She has taught four hundred parrots the second half of every song. Boom wants it back.\n"
        .. "Three Ironwood cruisers and a seasoned officer, or stay in bed.",
    awards = { { coin = 60000 }, { reputation = 30 } },
    offer = "Boom: \"Tum-ta. You know who has the second half of my songs? Tum. The Parrot queen. Ta. Get it back for me?\"",
    thanks = "Tum-ta-tum, ta-ta-TUM! That's how it ends! Oh, it's a sad one. Look into your task book, and leave me here.",
}

hunt {
    "s6510", task = 1005, pirate = 434121, map = 9, x = 3200, y = 3300,
    from = brush, when = "enter pub", at = lanternQuay, after = "s6430",
    name = "Three lines about a gong",
    goal = "Beat the Silent gong near Lantern Quay, and tell Brush in the pub there.",
    desc = "The customs poet of Lantern Quay writes all his reports in three lines. This one lacks the last.\n"
        .. "Three Lions of the line, and the best officer that money can buy.",
    awards = { { coin = 150000 }, { reputation = 50 } },
    offer = "Brush, customs poet: \"A gong without sound. It takes the tea, and the ships. The third line is yours.\"",
    thanks = "The gong is at peace. The tea arrives, and is taxed. Look in your task book.",
}

hunt {
    "s6520", task = 1006, pirate = 434122, map = 9, x = 2100, y = 2700,
    from = brush, when = "enter pub", at = cloudgate, after = "s6510",
    name = "Three lines about a sister",
    goal = "Beat the Dowager's sister near Cloudgate, and tell Brush in the pub there.",
    desc = "She doesn't pay customs. She says that her sister does. Her sister says the same.\n"
        .. "Three Lions of the line, and the best officer that money can buy.",
    awards = { { coin = 180000 }, { reputation = 60 } },
    offer = "Brush, customs poet: \"I've been promoted. The dowager's sister will not pay. Persuade her, with guns.\"",
    thanks = "She has paid at last. She asked for a receipt, too. It had seven lines.",
}
