-- The numbers of the tables by name, and the limits that the client assumes.

return {
  MAX_HAND = 5,
  MAX_MANA = 10,
  MAX_TRAPS = 2,
  HIDDEN_CARD = 1000, -- stands for a trap that the enemy lays
  MAX_ARMOR = 3,
  LAST_FRONT_POSITION = 3,
  PHASE_SECONDS = 45,
  CHOICE_SECONDS = 30,

  Color = { RED = 1, GREEN = 2, BLUE = 3, WHITE = 4, DARK = 5 },

  -- SkillInfo: Type, ActionType, SpecialType, TriggerType; with ScrollInfo: Target, DamageType.
  SkillType = { NORMAL = 1, ACTIVE = 2, ULTIMATE = 3, PASSIVE = 4, FAMILY = 5 },
  ActionType = { CHARGE = 31, DEFEND = 32 },
  Special = { CRITICAL = 2, INSIGHT = 3 },
  Trigger = { BATTLE_START = 1, ENTRY = 2, LEAVE = 3, TURN_START = 4, TURN_END = 5, PHASE_START = 6, PHASE_END = 7,
              COMRADE_ATTACKS = 8, SKILL = 9, CARD = 10, HIT = 11, WAIT = 12, DEATH = 13, ALWAYS = 14 },
  Target = { NONE = 0, ALLY = 1, ENEMY = 2, RANDOM_ALLY = 3, RANDOM_ENEMY = 4, ALLIES = 5, ENEMIES = 6, ALL = 7,
             SELF = 8, ANYBODY = 9, EITHER_SIDE = 10 },
  REAL_DAMAGE = 3,

  -- BuffInfo: StateType.
  State = { FROZEN = 1, SILENCED = 2, DIVINE = 3, POISONED = 5, TAUNTING = 9, CONFUSED = 10, CONFINED = 11,
            COUNTER = 12, CHARGING = 13, DEFENDING = 14, DOUBLE_DAMAGE = 15, UNDYING = 17, SURE_CRITICAL = 20,
            FURY = 21, TOUGH = 22, VAMPIRE = 24, POISON_PROOF = 26, FROST_PROOF = 27, SILENCE_PROOF = 28, FREE = 29,
            UNSEEN = 30, AGAIN = 31, CARD_COST = 37, STUNNED = 56, SECOND_COLOR = 58, DYED = 59 },

  -- BuffInfo: ID.
  Buff = { FROZEN = 4001, SILENCED = 4002, DIVINE = 4003, POISONED = 4004, TAUNTING = 4005, CONFUSED = 4006,
           CONFINED = 4007, COUNTER = 4008, CHARGING = 4009, DEFENDING = 4010, DOUBLE_DAMAGE = 4011, UNDYING = 4012,
           ARMORED = 4013, WISE = 4014, SURE_CRITICAL = 4015, FURY = 4016, TOUGH = 4017, VAMPIRE = 4018,
           POISON_PROOF = 4020, FROST_PROOF = 4021, SILENCE_PROOF = 4022, FREE = 4023, UNSEEN = 4024, AGAIN = 4025,
           SWIFT = 4028, SLOW = 4029, STRONG = 4030, WEAK = 4031, HALE = 4032, CLUMSY = 4033, SHARP = 4034,
           WATCHFUL = 4035, STUNNED = 4036, EMPOWERED = 4037, TOWER_SHIELD = 4038, MENDING = 4048, LIGHT_HANDED = 4049,
           RED_GROUND = 4051, BLUE_DYE = 4056, TIDE_CHART = 4057 },

  -- SkillInfo: the rows under which a rule shows its changes.
  Rule = { POISON = 8001, FATIGUE = 8002, MENDING = 8003, FIRE_POOL = 8004, THORN_MAIL = 8005 },
}
