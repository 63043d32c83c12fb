// What heroes and their jobs are told apart by.
#pragma once

enum class eGender {
  None,
  Male,
  Female,
};

enum class eColor {
  None,
  Red,
  Green,
  Blue,
  White,
  Dark,
};

enum class eHeroJob {
  None,
  Knight,
  Tyrant,
  Samurai,
  Merchant,
  Dragoon,
  Hunter,
  Assassin,
  Ranger,
  Ninja,
  Bard,
  Wizard,
  Sage,
  Witch,
  MGSword,
  MGMan,
  DemonHunter,
  Priest,
  Alchemist,
  Monk,
  Pilgrimer,
  Reaper,
  Gunslinger,
  Twins,
  // Twins is 23, so 24 to 37 name no job; whatever counts through the jobs or indexes a table by
  // them must allow for the gap.
  ShinSenGuMi = 38,
};

enum class ePosition {
  None,
  Tank,
  Offensive,
  Defensive,
  DPS,
  Carry,
  Support,
};
