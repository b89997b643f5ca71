-- What all pictures share: the palette, and how a drawing is filled in.
-- In a drawing, {...} holds a Lua expression. It knows the names below, w and h (the picture's size in pixels),
-- and the values that the picture's row in its list gives.

ink = "#2f1a0d"        -- outlines on wood and brass
inkSoft = "#7f5c2d"    -- outlines and small text on parchment
inkRed = "#4b130d"     -- outlines of what is red
text = "#4b3700"       -- text on parchment
cream = "#fff0c3"      -- text on wood, brass and red
shine = "#fff6cf"      -- where the light falls
brass = "#c9973a"      -- thin brass lines
paper = "#f9f4d1"      -- a sheet
paperLight = "#fdfbec" -- a chosen sheet
paperDark = "#e2d9bc"  -- a hollow, a tray
blue = "#00567a"
sea = "#3a9aa8"
red = "#a62b26"

math.randomseed(7) -- a drawing that asks for chance looks the same in every build

local used = {}
local templates = {}

local function read(name)
    if not templates[name] then
        local path = folder .. "/" .. name
        templates[name] = assert(io.open(path)):read("*a")
        used[#used + 1] = path
    end
    return templates[name]
end

local function fill(name, values)
    return (read(name):gsub("%b{}", function(braces)
        local expression = assert(loadstring("return " .. braces:sub(2, -2), name))
        return tostring(setfenv(expression, values)())
    end))
end

-- The values of an outer drawing hold in the inner one too, unless it is given its own.
local function within(outer, values)
    values.draw = function(name, x, y, w, h, given)
        given = given or {}
        given.w, given.h = w, h
        return string.format('<svg x="%g" y="%g" width="%g" height="%g" overflow="visible">%s</svg>',
            x, y, w, h, fill("drawings/" .. name .. ".svg", within(values, given)))
    end
    return setmetatable(values, { __index = outer })
end

-- The text of fn(i) for each i from first to last, for what repeats in a drawing.
function each(first, last, fn)
    local parts = {}
    for i = first, last do parts[#parts + 1] = fn(i) end
    return table.concat(parts)
end

-- A colour between two others.
function mix(from, to, part)
    local mixed = "#"
    for i = 2, 6, 2 do
        local a, b = tonumber(from:sub(i, i + 1), 16), tonumber(to:sub(i, i + 1), 16)
        mixed = mixed .. string.format("%02x", math.floor(a + (b - a) * math.max(0, math.min(1, part)) + 0.5))
    end
    return mixed
end

-- What a drawing gets when its row says nothing.
state = "rest"
turn = 0 -- eighths of half a turn, for what turns around its upright axis

function picture(drawing, values)
    values = within(_G, values)
    return string.format('<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" '
        .. 'width="%d" height="%d">%s%s</svg>',
        values.w, values.h, fill("family.svg", values), fill("drawings/" .. drawing .. ".svg", values))
end

-- A drawing without its frame, for painters who set many on one picture.
function part(drawing, values)
    return (fill("drawings/" .. drawing .. ".svg", within(_G, values)):gsub("<!%-%-.-%-%->%s*", ""))
end

function usedFiles()
    return folder .. "/family.lua\n" .. table.concat(used, "\n")
end

-- The rooms and the keepers of the five peoples.
peoples = {
    slate    = {skin = "#efc197", hair = "#a3562c", wall = "#ecdcba", panel = "#8a5a34", beam = "#6b4325", floor = "#b98a5a", cloth = "#3f7f88", window = "lattice", air = "#a9d3cc", hill = "#6f9f8c"},
    gulf     = {skin = "#dfa878", hair = "#3a2416", wall = "#f3d3a0", panel = "#c0704a", beam = "#8a4a2c", floor = "#d59a68", cloth = "#3a9aa8", window = "arch", air = "#a5d8d6", hill = "#a8b070"},
    windward = {skin = "#a06a3e", hair = "#21140d", wall = "#9ad0c4", panel = "#d9a95a", beam = "#a8763f", floor = "#d0a46c", cloth = "#e8714c", window = "shutters", air = "#9be0dc", hill = "#5fa46a"},
    sunward  = {skin = "#7d4d2e", hair = "#1c110b", wall = "#dc9062", panel = "#b0603a", beam = "#6b3a20", floor = "#e0b274", cloth = "#3f5fa0", window = "key", air = "#c4ddc0", hill = "#c08a56"},
    courts   = {skin = "#ecc095", hair = "#1f1410", wall = "#f5ecd6", panel = "#a3392c", beam = "#7a2a20", floor = "#cdb083", cloth = "#3c7a5c", window = "moon", air = "#d3e0cf", hill = "#7fa696"},
}
