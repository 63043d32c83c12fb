-- What cards do, by RealID; effects.lua has the kinds of step.
-- A trap names what springs it (`on`: "skill", "strike" or "card") and the steps that follow (`sprung`).
-- A field has `auras`, each { buff, amount, color = }, or a `skill` of the level, or `is_reversed`.

local terms = require("battle.terms")
local Buff, Color = terms.Buff, terms.Color

local function meets_condition(cast) return cast.meets_condition end
local function is_ally(cast, fighter) return fighter.side == cast.side end
local function is_enemy(cast, fighter) return fighter.side ~= cast.side end
local function option(number) return function(cast) return cast.option == number end end
local function trap(on, ...) return { { "trap" }, on = on, sprung = { ... } } end

local function flag(color)
  return { { "field", auras = { { Buff.RED_GROUND + color - Color.RED }, { Buff.EMPOWERED, 2, color = color } } } }
end

return {
  [37] = { { "damage", 3 } },
  [58] = { { "field", is_reversed = true }, { "draw", 1 } },
  [70] = { { "field", skill = terms.Rule.FIRE_POOL } },
  [127] = { { "field", auras = { { Buff.EMPOWERED, 2 } } } },
  [128] = flag(Color.RED),
  [129] = flag(Color.GREEN),
  [130] = flag(Color.BLUE),
  [131] = flag(Color.WHITE),
  [132] = flag(Color.DARK),
  [144] = { { "heal", 2 }, { "draw", 1 } },
  [161] = { { "damage", 5 } },
  [169] = { { "heal", 2 }, { "draw", 1 } },
  [236] = { { "damage", 5 } },

  [3001] = { { "damage", 3 } },
  [3002] = { { "buff", Buff.ARMORED, 2 } },
  [3003] = { { "damage", function(cast) return cast.meets_condition and 8 or 5 end } },
  [3004] = { { "buff", Buff.EMPOWERED, 2, turns = 1 }, { "draw", 1, when = meets_condition } },
  [3005] = { { "damage", 6 } },
  [3006] = { { "buff", Buff.AGAIN, color = Color.RED } },
  [3007] = { { "buff", Buff.POISONED, 2 } },
  [3008] = { { "heal", 4 } },
  [3009] = { { "damage", 3 }, { "buff", Buff.CONFINED } },
  [3010] = { { "heal", 5 } },
  [3011] = trap("skill", { "damage", 4 }, { "buff", Buff.CONFINED }),
  [3012] = { { "buff", Buff.POISONED, 4 } },
  [3013] = { { "damage", 2 }, { "buff", Buff.SLOW, 2 } },
  [3014] = { { "draw", 2 } },
  [3015] = { { "buff", Buff.FROZEN } },
  [3016] = { { "discard" } },
  [3017] = trap("strike", { "damage", 6 }),
  [3018] = { { "damage", 9 } },
  [3019] = { { "heal", 3 }, { "cleanse" } },
  [3020] = { { "damage", 2 }, { "buff", Buff.CLUMSY, turns = 1 } },
  [3021] = { { "buff", Buff.DIVINE } },
  [3022] = { { "buff", Buff.SILENCED } },
  [3023] = { { "draw", 2, when = option(0) }, { "mana", 3, when = option(1) } },
  [3024] = { { "buff", Buff.FROZEN } },
  [3025] = { { "buff", Buff.SILENCED } },
  [3026] = { { "damage", 2 }, { "buff", Buff.WEAK, 2, turns = 1 } },
  [3027] = { { "lose", 2 }, { "mana", 4 } },
  [3028] = { { "buff", Buff.MENDING, 8 } },
  [3029] = { { "damage", 5 } },
  [3030] = { { "damage", 6 }, { "finish", 8 } },
  [3031] = { { "draw", 1 } },
  [3032] = { { "mana", 1 } },
  [3033] = { { "buff", Buff.EMPOWERED, 3, turns = 1 } },
  [3034] = { { "heal", 3 } },
  [3035] = { { "buff", Buff.CONFINED } },
  [3036] = { { "damage", 3 } },
  [3037] = { { "buff", Buff.ARMORED, 1, turns = 3 } },
  [3038] = { { "draw", 3 } },
  [3039] = { { "buff", Buff.ARMORED, 1 } },
  [3041] = trap("card", { "damage", 3 }, { "discard" }),
  [3042] = { { "clear_traps" }, { "draw", 1 } },
  [3043] = { { "refresh" }, { "buff", Buff.LIGHT_HANDED } },
  [3044] = { { "cheapen", 1 } },
  [3045] = { { "barrier", 6 } },
  [3046] = { { "heal", 4 }, { "revive", 10 } },
  [3047] = { { "learn", terms.Rule.THORN_MAIL } },
  [3048] = { { "add_cards", 3, card = 3001 }, { "draw", 1 } },
  [3049] = { { "damage", 7 } },
  [3050] = { { "buff", Buff.DIVINE } },
  [3051] = { { "damage", 6 } },
  [3052] = { { "damage", 5, when = is_enemy }, { "heal", 5, when = is_ally } },
  [3053] = { { "cleanse" } },
  [3054] = { { "buff", Buff.BLUE_DYE }, { "buff", Buff.TIDE_CHART } },
  [3055] = { { "damage", 2 }, { "drive_out" } },
  [3056] = { { "buff", Buff.TOWER_SHIELD }, { "buff", Buff.ARMORED, 4 }, { "buff", Buff.TAUNTING, turns = 2 } },
  [3057] = { { "buff", Buff.DOUBLE_DAMAGE } },
  [3058] = { { "buff", Buff.UNDYING, turns = 2 }, { "buff", Buff.FURY } },
  [3059] = { { "buff", Buff.POISON_PROOF }, { "buff", Buff.FROST_PROOF }, { "buff", Buff.SILENCE_PROOF },
             { "buff", Buff.FREE } },
  [3060] = { { "damage", 3 }, { "buff", Buff.STUNNED } },
  [3061] = { { "buff", Buff.HALE, 6 } },
}
