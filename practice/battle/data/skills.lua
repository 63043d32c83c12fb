-- What skills do beyond their columns; effects.lua has the kinds of step. An active skill that isn't listed deals its
-- Power and lays the buffs of its StateType. A passive one runs at its TriggerType, and may have
--   when   function(cast): only if that holds       once   only once in a battle
-- One of the trigger ALWAYS has `aura = { buff, amount }`: on its owner, or with `color` on his side's heroes of it.

local field = require("battle.field")
local terms = require("battle.terms")
local Buff, Color, Rule = terms.Buff, terms.Color, terms.Rule

local function is_ally(cast, fighter) return fighter.side == cast.side end
local function is_enemy(cast, fighter) return fighter.side ~= cast.side end
local function is_not_user(cast, fighter) return fighter ~= cast.user end
local function dealt(cast) return cast.dealt end
local function user_is_hurt(cast) return field.wounds(cast.user) > 0 end

local function side_is_hurt(cast)
  local fighter = field.most_wounded(cast.side)
  return fighter and field.wounds(fighter) > 0
end

local function family(color, buff, amount) return { aura = { buff, amount }, color = color } end

return {
  -- Elin
  [12] = { { "damage" }, { "heal", 2, to = "wounded" } },
  [13] = { { "heal" }, { "barrier", 4 } },
  [15] = { { "restore", 4, to = "other" }, when = function(cast) return field.wounds(cast.other) > 0 end },
  [16] = family(Color.WHITE, Buff.WATCHFUL, 15),
  -- Rowan
  [35] = { { "assist" }, when = function(cast) return cast.other.hp > 0 and cast.battle.dice:percent(50) end },
  [36] = family(Color.RED, Buff.SHARP, 10),
  -- Tam
  [152] = { { "damage" }, { "buff", Buff.SLOW, 2 } },
  [155] = { { "draw", 1 }, when = function(cast) return #cast.side.hand <= 1 and #cast.side.pool > 0 end },
  [156] = family(Color.GREEN, Buff.SWIFT, 2),
  -- Mira
  [10015] = { { "barrier", 3 } },
  [10016] = family(Color.RED, Buff.ARMORED, 1),
  -- Torben
  [10025] = { { "buff", Buff.SWIFT, 1 } },
  [10026] = family(Color.BLUE, Buff.SWIFT, 2),
  -- Isolde
  [10035] = { { "buff", Buff.SURE_CRITICAL } },
  [10036] = family(Color.GREEN, Buff.POISON_PROOF),
  -- Cassian
  [10042] = { { "heal" } },
  [10043] = { { "heal" }, { "buff", Buff.DIVINE } },
  [10045] = { { "heal", 1, to = "wounded" }, when = side_is_hurt },
  [10046] = family(Color.WHITE, Buff.SILENCE_PROOF),
  -- Nyx
  [10055] = { { "buff", Buff.WISE, 1 } },
  [10056] = family(Color.DARK, Buff.WISE, 1),
  -- Bram
  [10062] = { { "charge", 10067 } },
  [10065] = { aura = { Buff.TOUGH, 1 } },
  [10066] = family(Color.RED, Buff.STRONG, 1),
  -- Odette
  [10075] = { aura = { Buff.SHARP, 20 } },
  [10076] = family(Color.BLUE, Buff.SHARP, 10),
  -- Fenn
  [10082] = { { "barrier" }, { "buff", Buff.TAUNTING } },
  [10085] = { { "heal", 1 }, when = user_is_hurt },
  [10086] = family(Color.GREEN, Buff.ARMORED, 1),
  -- Serra
  [10095] = { { "buff", Buff.AGAIN }, once = true,
              when = function(cast) return cast.cause.Type == terms.SkillType.ULTIMATE end },
  [10096] = family(Color.WHITE, Buff.FROST_PROOF),
  -- Vale
  [10102] = { { "damage" }, { "lose", 1, to = "self" } },
  [10103] = { { "damage" }, { "heal", dealt, to = "wounded" } },
  [10105] = { { "heal", 3 }, when = user_is_hurt },
  [10106] = family(Color.DARK, Buff.VAMPIRE, 1),
  -- Garrick
  [10112] = { { "barrier" }, { "buff", Buff.TAUNTING }, { "buff", Buff.COUNTER } },
  [10113] = { { "damage" }, { "drive_out" } },
  [10115] = { { "buff", Buff.ARMORED, 1, turns = 1 } },
  [10116] = family(Color.BLUE, Buff.ARMORED, 1),
  -- Liora
  [10125] = { { "barrier", 1 } },
  [10126] = family(Color.GREEN, Buff.WISE, 1),
  -- Kestrel
  [10132] = { { "damage" }, { "buff", Buff.UNSEEN, to = "self" } },
  [10135] = { { "rush" }, when = function(cast) return cast.other end },
  [10136] = family(Color.DARK, Buff.SWIFT, 2),
  -- Aurel
  [10142] = { { "damage" }, { "turn_into", 10147 } },
  [10145] = { { "mana", 1 } },
  [10146] = family(Color.WHITE, Buff.STRONG, 1),
  [10147] = { { "damage" }, { "turn_into", 10142 } },
  -- Maren
  [10152] = { { "damage", when = is_enemy }, { "heal", when = is_ally } },
  [10153] = { { "damage" }, { "revive", 8 } },
  [10155] = { { "buff", Buff.UNDYING }, once = true, when = function(cast) return cast.user.hp <= 8 end },
  [10156] = family(Color.RED, Buff.EMPOWERED, 1),

  -- Monsters
  [20032] = { { "escape" } },
  [20053] = { { "summon", 2001 } },
  [20112] = { { "buff", Buff.EMPOWERED, 2 } },
  [20152] = { { "damage", when = is_not_user } },
  [20182] = { { "heal" } },
  [20203] = { { "revive", 12 } },
  [20211] = { { "heal", 2, when = is_not_user }, when = side_is_hurt },

  -- Pets
  [9011] = { { "heal", 3 }, when = side_is_hurt },
  [9012] = { { "buff", Buff.SILENCED } },
  [9013] = { { "mana", 1 } },
  [9014] = { { "cleanse" } },
  [9021] = { { "draw", 1 } },
  [9022] = { { "buff", Buff.SLOW, 2 } },
  [9023] = { { "damage", 3 } },
  [9024] = { { "damage", 2 } },
  [9031] = { { "buff", Buff.ARMORED, 1 } },
  [9032] = { { "buff", Buff.CONFINED } },
  [9033] = { { "heal", 2 }, when = side_is_hurt },
  [9034] = { { "buff", Buff.UNDYING }, when = side_is_hurt },

  -- Rules, fields and levels. A level plays on the enemy's side.
  [Rule.POISON] = { { "lose" } },
  [Rule.FATIGUE] = { { "lose" } },
  [Rule.MENDING] = { { "heal" } },
  [Rule.FIRE_POOL] = { { "lose", 2 } },
  [Rule.THORN_MAIL] = { { "lose", 2, to = "other" }, when = function(cast) return cast.other.hp > 0 end },
  [8101] = { { "damage", 3 } },
  [8102] = { { "heal", 2 }, when = side_is_hurt },
  [8103] = { { "lose", 1 } },
  [8104] = { { "barrier", 1 } },

  -- Magic books
  [8201] = { { "buff", Buff.ARMORED, 1, turns = 1 } },
}
