-- Who lives in each scenery, and the levels that differ from the rule of enemies.lua. Such a level may name its
-- `monsters` (NPCInfo) or `heroes` (HeroInfo), their `deck`, and its `strength`.

local IMP, WOLF, CAT, STONE_FIST, TROLL, WASP, SERPENT, CROW = 2001, 2002, 2003, 2004, 2006, 2007, 2008, 2009
local GUARD, RAM, WITCH, FROST_MAID, SPRITE, GIANT, SWARM = 2011, 2012, 2013, 2014, 2015, 2016, 2017
local RAT, SAILOR, CRYSTAL, STRAW_MAN, WINTER_REGENT = 2018, 2019, 2021, 2022, 2031

return {
  natives = {
    Meadow = { IMP, WOLF, CAT, STONE_FIST, TROLL, WASP, RAM },
    Harbour = { CAT, SERPENT, CROW, GUARD, RAT, SAILOR },
    Ruins = { WOLF, GUARD, WITCH, FROST_MAID, SPRITE, GIANT, SWARM },
    Tower = { STONE_FIST, CROW, GUARD, WITCH, FROST_MAID, SPRITE, GIANT, RAT },
  },

  special = {
    [505] = { monsters = { IMP, IMP }, strength = 0 },
    [506] = { monsters = { IMP, CAT }, strength = 0 },
    [507] = { monsters = { TROLL, IMP } },
    [508] = { monsters = { WOLF, WOLF } },
    [509] = { monsters = { STONE_FIST, IMP } },
    [510] = { monsters = { GUARD, WOLF, CRYSTAL } },
    [514] = { monsters = { TROLL, CAT, IMP } },
    [515] = { monsters = { WASP, WASP, SWARM } },
    [516] = { monsters = { SPRITE, RAM, IMP } },
    [405] = { monsters = { SWARM, WASP, SWARM, WASP } },
    [207] = { monsters = { SAILOR, SAILOR, SERPENT }, strength = 5 },
    [303] = { monsters = { FROST_MAID, SAILOR, FROST_MAID, GIANT }, strength = 18 },
    [305] = { monsters = { WITCH, CRYSTAL, SWARM, WOLF } },
    [308] = { monsters = { WINTER_REGENT, SAILOR, FROST_MAID } },
    [608] = { monsters = { WINTER_REGENT, SAILOR, FROST_MAID } },
    [9990] = { monsters = { STRAW_MAN } },

    -- The academy: each lesson meets what it is about.
    [504] = { monsters = { STRAW_MAN, STRAW_MAN }, strength = 0 },
    [9401] = { monsters = { TROLL, RAM } },
    [9402] = { monsters = { WOLF, IMP }, deck = { 37, 37, 3034, 3034, 161, 161 } },
    [9403] = { heroes = { 5, 1006 }, deck = { 236, 236, 3001, 3001, 3002, 3002, 3003, 3003, 128 } },
    [9404] = { monsters = { STONE_FIST, STONE_FIST, WITCH } },
    [9405] = { heroes = { 1007, 1002, 15 }, deck = { 3031, 3031, 3032, 3032, 3013, 3013, 3003, 3003, 37, 37 } },
    [9406] = { heroes = { 1005, 1001, 1009 }, deck = { 3025, 3025, 3022, 3022, 3015, 3015, 3026, 3026 } },
    [9407] = { heroes = { 1003, 1013, 1008 }, deck = { 3011, 3011, 3017, 3017, 3041, 3041, 3014, 3014, 3007, 3007 } },
    [9408] = { heroes = { 1014, 1015, 1011, 1012 }, strength = 12 },
  },
}
