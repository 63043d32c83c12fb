// The referee without a client: whole battles against a model of one (referee_audit.lua), single rules on a set field,
// and the requests around a battle.

#include <gtest/gtest.h>

#include "engine/files.h"
#include "practice/server.h"

namespace {

// `duel` sets a field without luck on which the enemy only waits; `ask` sends a request and returns the names of all
// that the server says, with the codes of refusals.
const char kRefereeHelpers[] = R"(
  referee, rules, field = require("battle.referee"), require("battle.rules"), require("battle.field")
  local fighters, host = require("battle.fighters"), require("host")

  local function line_up(ids, deck, changes)
    return { player = { name = "", icon = 1 }, deck = deck or {}, is_stacked = true, opening_hand = 5, mana = 7,
             fighters = map(ids, function(id)
               return id > 2000 and fighters.of_npc(id, changes) or fighters.of_hero(new_hero(id, 3, 1))
             end) }
  end
  function duel(heroes, deck, enemies, level)
    B = referee.new { own = line_up(heroes, deck), enemy = line_up(enemies or { 2022, 2022 }, nil, { hp = 40, speed = 0 }),
                      match_type = E.PveMatch, seed = 1, has_luck = false, level = level and row_of("LevelInfo", level),
                      enemy_move = function(fighter) return enemy_move and enemy_move(fighter) or { waits = true } end }
    enemy_move = false
    referee.go_on(B)
  end
  enemy_move = false
  function at(index) return field.fighter(B, index) end
  function play(move)
    local code = rules.refusal(B.question.fighter, move)
    if not code then referee.go_on(B, move) end
    return code
  end
  function skill(slot, target) return play { slot = slot, target = at(target) } end
  function lay(index, name) require("battle.buffs").lay(at(index), require("battle.terms").Buff[name]) end
  function card(target, option) return play { card = B.own.hand[1], target = at(target), option = option } end
  function wait() play { waits = true } end

  local said, real_send, real_refusal = {}, host.send, host.send_refusal
  function host.send(name, fields) real_send(name, fields) said[#said + 1] = name last[name] = fields end
  function host.send_refusal(name, code, fields) real_refusal(name, code, fields) said[#said + 1] = name .. " " .. code end
  last = {}
  function heard() local names = table.concat(said, ", ") said = {} return names end
  function ask(name, request) heard() require("world.requests").answer(name, request or {}) return heard() end
  function join(level) return ask("JoinMatchReq", require("battle.trials").request(level)) end
  function running() return account.battle.battle end
)";

// Each test gets a world and a server of its own, and within a test the Lua globals stay. A duel
// that one line sets up is therefore still there for the lines after it.
struct Referee : testing::Test {
  Referee() {
    server.Do(*ReadFile(ContentFolder() + "/../tests/practice/referee_audit.lua"));
    // In the lines below, own fighters count from 101 and enemies from 201, and card() plays the
    // first card of the hand. Each duel resets enemy_move, so a test that wants the enemy to act
    // sets it after calling duel.
    server.Do(kRefereeHelpers);
  }

  void Expect(std::initializer_list<std::pair<const char*, const char*>> lines) {
    // The pairs run in the order in which they stand, and many build on the state that an earlier
    // one left. An empty second text means that the line prints nothing, which for a move says
    // that it was accepted.
    for (const auto& [line, printed] : lines) EXPECT_EQ(server.Type(line), printed) << line;
  }

  // What was said so far is thrown away after the clock has moved, and the step then lets the
  // server act on the new time. The next heard() thus tells only what this stretch of time brought
  // about.
  void Pass(int seconds) {
    server.Do("clock.advance(" + std::to_string(seconds) + ") heard()");
    world.Step(0.1f);
  }

  World world;
  PracticeServer& server = world.Get<PracticeServer>();
};

// The audit plays battles by chance and collects the names of the messages it meets. The list that
// follows holds messages that some battle has to bring; unseen returns those that never came, so
// an empty text means that the audit has really covered them.
TEST_F(Referee, BattlesByChanceKeepTheOrderOfMessagesAndShowWhatIsTrue) {
  server.Do(R"(seen = audit_by_chance(150)
    function unseen(names) return table.concat(filter(names, function(name) return not seen[name] end), " ") end)");
  Expect({{R"(unseen { "ActionSequenceNotify", "AddPassiveSkllNtf", "BattleNpcDialogueNtf", "BuffAddNotify",
    "BuffRemoveNotify", "BuffSelectNotify", "BuffUpdateTurnNotify", "CardPoolNumberNtf", "ChangeSkillNtf",
    "ClearTrapNotify", "DelayEntryChangeSubNtf", "DiscardNotify", "EnvironmentChangeNotify", "FatigueNotify",
    "NewInfiniteLevelNotify", "RecoverHpNotify", "SelectSubsituteNotify", "ShieldUpdateNotify", "SkillCdClearNotify",
    "TrapTriggeredNotify", "UpCardInfoNotify" })",
           ""}});
}

TEST_F(Referee, EveryRowHasItsEffectAndEveryLevelItsEnemies) {
  // The first two loops merely build the steps of each row, so that a row without an effect raises
  // an error; skills that belong to a talent are left out. For the levels, a quarry must stand
  // among the enemies. If a level's name contains an NPC's name, that NPC must be the quarry where
  // there is one, and levels of type 103 must contain such a name.
  server.Do(R"(
    local KING_OF_THE_DAY = 103 -- BattleType
    for _, row in ipairs(rows("ScrollInfo")) do rules.card_steps(row) end
    for _, row in ipairs(rows("SkillInfo")) do
      if not find_row("TalentInfo", row.ID, "Skillid") then rules.skill_steps(row) end
    end
    for _, level in ipairs(rows("LevelInfo")) do
      local battle = audit(require("battle.trials").matched(level, 1), {})
      assert(not battle.quarry or find(battle.setup.enemy.fighters, "id", battle.quarry), level.Name)
      local namesake = filter(rows("NPCInfo"), function(npc) return level.Name:find(npc.DisplayName, 1, true) end)[1]
      assert(namesake or level.BattleType ~= KING_OF_THE_DAY, level.Name .. " is led by nobody of that name")
      assert(not namesake or not battle.quarry or namesake.ID == battle.quarry, level.Name .. " names another leader")
    end)");
}

TEST_F(Referee, ASkillsTextsTellItsPowerAtEachLevel) {
  // The three texts belong to the levels 1 to 3 in this order. The pattern asks for the power as a
  // whole number: 3 is found in "deals 3 damage" but not in 13 or 30. A power of 0 needs no
  // mention.
  server.Do(R"(
    duel({ 5 })
    for _, row in ipairs(rows("SkillInfo")) do
      for level, text in ipairs({ row.Des, row.DesLv2, row.DesLv3 }) do
        local power = rules.skill_cast(at(101), { id = row.ID, level = level }).power
        assert(power == 0 or text:find("%f[%d]" .. power .. "%f[%D]"), row.Name .. " has a power of " .. power)
      end
    end)");
}

TEST_F(Referee, TheSameSeedPlaysTheSameBattle) {
  // Lua compares tables by identity, so the records are turned into texts first. The comparison of
  // seeds 3 and 5 shows that equal texts aren't simply what every battle gives.
  server.Do(R"(function played(seed)
    return require("world.saving").serialize(referee.record(referee.play_out(require("battle.trials").dealt(seed))))
  end)");
  Expect({{"played(3) == played(3)", "true"}, {"played(3) == played(5)", "false"}});
}

TEST_F(Referee, HitsFollowTheClientsPreview) {
  Expect({
      // A normal attack against armour; a confined target; real damage.
      {"duel({ 5 }, {}, { 2005 }) skill(1, 201) return at(201).hp", "38"},
      {"duel({ 5 }, { 3035 }, { 2005 }) card(201) skill(1, 201) return at(201).hp", "37"},
      {"duel({ 1013 }, {}, { 2005 }) skill(3, 201) return at(201).hp", "30"},
      // Two hits, each 1 stronger after a card; a bonus against the poisoned only, and the poison's own 2.
      {"duel({ 1007 }, { 3032 }) card() skill(2, 201) return at(201).hp", "32"},
      {"duel({ 1003 }, { 3007 }) card(201) skill(3) return at(201).hp .. ' ' .. at(202).hp", "30 35"},
      // A divine shield takes one hit and a barrier its share; a counter answers what got through.
      {"duel({ 1011 }, { 3021 }) enemy_move = function() return { slot = 1, target = at(101) } end hp = at(101).hp",
       ""},
      {"card(101) skill(2) return at(101).barrier .. ' ' .. hp - at(101).hp", "1 0"},
      {"at(201).hp .. ' ' .. at(202).hp", "40 37"},
  });
}

TEST_F(Referee, WhoLeavesTheFrontRowLosesTheHitPointsOfHisBuffs) {
  // The card raises the hit points by 6, and the exchange with the reserve takes just these 6 away
  // again. The enemies only wait, so nothing else changes the figure, and hp keeps the first value
  // for both lines.
  Expect({{"duel({ 5, 1001, 1002 }, { 3061 }) hp = at(101).hp card(101) return at(101).hp - hp", "6"},
          {"play { reserve = at(103) } return at(101).hp - hp", "0"}});
}

TEST_F(Referee, MovesAreRefusedAsTheClientRefusesThem) {
  // A refused move isn't played, so the next line goes on from the same state. The traps show how
  // this works: the first 3011 is laid and the second is refused as the same. Once that one is
  // removed from the hand, 3017 is laid and 3041 is refused, so two traps are the most that can
  // lie at a time.
  Expect({
      {"duel({ 1001 }) skill(2, 201) return skill(2, 201)", "ExSkill_InCD_Error"},
      {"wait() return skill(2, 201)", ""},
      {"skill(5)", "Invalid_SkillId_Error"},
      {"skill(1, 101)", "Invalid_Target_Error"},
      {"duel({ 1001 }, { 37, 37 }) lay(202, 'TAUNTING') return skill(1, 201)", "Invalid_Target_Error"},
      {"card(201)", ""},
      {"duel({ 1015 }) lay(202, 'TAUNTING') return skill(2, 201)", "Invalid_Target_Error"},  // friend or foe
      {"skill(2, 101)", ""},
      {"duel({ 1001 }, { 37, 37 }) lay(202, 'UNSEEN') return card(202)", "UseCard_State_Error"},
      {"B.own.mana = 0 return skill(1, 201)", "NotEnough_Mana_Error"},
      {"lay(101, 'FROZEN') return skill(1, 201)", "Frozen_State_Error"},
      {"lay(101, 'SILENCED') return card(201)", "UseCard_Slience_Error"},
      {"duel({ 1001 }, { 3011, 3011, 3017, 3041 }) card() return card()", "UseCard_Same_Trap_Error"},
      {"table.remove(B.own.hand, 1) card() return card()", "UseCard_Max_Trap_Error"},
      {"duel({ 5, 1001, 1002 }) lay(101, 'CONFINED') return play { reserve = at(103) }", "Down_Hero_Position_Error"},
      // Three stars bring a discount only for rarity 5 and at school; a second colour counts again.
      {"function cost() return rules.card_cost(at(101), B.own.hand[1]) end duel({ 5 }, { 3005 }) return cost()", "4"},
      {"duel({ 5 }, { 3005 }, nil, 9403) return cost()", "3"},
      {"duel({ 1015 }, { 128, 3005 }) card() return cost()", "2"},
  });
}

TEST_F(Referee, AFieldThatReversesTheNextTurnIsAnnouncedInThisOne) {
  // There are two own heroes, so a single wait doesn't end the turn, and the message must be in
  // the log by then.
  Expect(
      {{"duel({ 5, 1001 }, { 58 }) card() wait() return find(B.log, 'name', 'ActionSequenceNotify').fields.isReverse",
        "true"}});
}

TEST_F(Referee, TheOpponentPlaysNoCardInVain) {
  // This only asks for the choice and doesn't play it. The opponent's reasoning is applied to the
  // own hero 101, whose hand the test can determine.
  server.Do(R"(function chosen()
    local move = require("battle.opponent").choose_move(at(101))
    return move.card and move.card.row.DisplayName or move.slot and "a skill" or "waits"
  end)");
  // The first line shows that a useful card is chosen, so the later answers aren't due to an
  // opponent who never plays any. The second goes on with the same duel, in which the frozen hero
  // can do nothing but wait.
  Expect({
      {"duel({ 1001 }, { 3057 }) return chosen()", "Battle Trance"},
      {"lay(101, 'FROZEN') return chosen()", "waits"},
      {"duel({ 5 }, { 3025 }) return chosen()", "a skill"},  // silences one who has no cards
      {"duel({ 5 }, { 3051 }) at(101).hp, at(201).hp = 2, 2 return chosen()", "a skill"},  // both would fall
  });
}

TEST_F(Referee, LevelsAreWonAndLostByTheirGoals) {
  // While the battle goes on there is no result, and the function returns nil.
  server.Do("function outcome() return B.result and B.result.outcome .. ' in ' .. B.turn end");
  // In level 518 the fall of 201 is enough although 202 still stands, and "123" lists the numbers
  // of the challenges that were met. Waiting alone wins level 303 in turn 6 and loses level 306 in
  // turn 10. In level 305 two traps are laid first; the third needs the enemy's attack in between,
  // since no more than two can lie at once.
  Expect({
      {"duel({ 5 }, {}, { 2005, 2001 }, 518) at(201).hp = 1 skill(1, 201) return outcome()", "win in 1"},
      {"table.concat(B.result.challenges)", "123"},
      {"duel({ 5 }, {}, nil, 303) repeat wait() until B.result return outcome()", "win in 6"},
      {"duel({ 5 }, {}, nil, 306) repeat wait() until B.result return outcome()", "lose in 10"},
      {"duel({ 5 }, { 3011, 3017, 3011 }, nil, 305) card() card()", ""},
      {"enemy_move = function() return { slot = 1, target = at(101) } end wait() card() wait() return outcome()",
       "win in 2"},
  });
}

TEST_F(Referee, AFightersFiguresAreThoseOfTheHeroScreenWithHisEquipment) {
  // The printed figures are hit points, speed, armour and the counts of skills and passives. The
  // second piece of equipment has the hero id 0, so nobody wears it and its 9 must not appear in
  // any figure. The hook gives 2 armour only where a fighter comes with an owner.
  server.Do(R"(
    account.heros = { new_hero(1001, 7, 5) }
    account.equips = { { equipHeroId = 1001, attrs = { attrArray = { { effectId = 1, value = 4 } } } },
                       { equipHeroId = 0, attrs = { attrArray = { { effectId = 2, value = 9 } } } } }
    require("battle.fighters").on_figures(function(figures, _, owner) figures.armor = owner and 2 or 0 end)
    function figures(hero)
      local made = require("battle.sides").of_account({ hero }, {}).fighters[1]
      return table.concat({ made.hp, made.speed, made.armor, #made.skills, #made.passives }, " ")
    end)");
  // The first hero belongs to the account and gets the armour of 2; the second has the same id but
  // is made on the spot, and stays at 0.
  Expect({{"figures(account.heros[1])", "43 7 2 5 2"}, {"figures(new_hero(1001, 5, 5))", "39 7 0 5 2"}});
}

TEST_F(Referee, AModeChecksChargesAndRewards) {
  // The mode is closed and the stamina of 5 lies below the price of 6, so two reasons for a
  // refusal exist at once and the order of the checks can be seen.
  server.Do(R"(
    local modes = require("battle.modes")
    is_closed, account.role.stamina = true, 5
    modes.register("RobotEvent", {
      check = function() return is_closed and "JoinMatch_Limit_Times_Error" end,
      price = function() return { stamina = 6 } end,
      finish = function(_, result) return { damage_hp = result.won and 7 or 0 } end,
    })
    request = require("battle.trials").request(9301)
    request.pveType = E.RobotEvent)");
  // The closed mode is reported before the missing stamina, so check runs ahead of price. With 6
  // stamina the match starts and the price leaves 0. The won battle then brings the 7 that finish
  // returns, and a request that comes after the end gets no answer.
  Expect({
      {"join(1)", "JoinMatchRes JoinMatch_Invalid_Level_Id_Error"},
      {"ask('JoinMatchReq', request)", "JoinMatchRes JoinMatch_Limit_Times_Error"},
      {"is_closed = false return ask('JoinMatchReq', request)", "JoinMatchRes JoinMatch_Not_Enough_Stamina_Error"},
      {"account.role.stamina = 6 return ask('JoinMatchReq', request):match('JoinMatchRes.*')",
       "JoinMatchRes, BattleStartNotify, BattleInfoExNotify"},
      {"ask('JoinMatchReq', request)", "JoinMatchRes JoinMatch_Player_Status_Error"},
      {"end_battle", ""},
      {"last.BattleEndNotify.damage_hp .. ' ' .. account.role.stamina", "7 0"},
      {"ask('PhaseEndReq', { heroIndex = 101 })", ""},
  });
}

// The screens of a level show the counts of its first drop and list its challenges beforehand.
TEST_F(Referee, APerfectFirstWinBringsAllThatItsLevelPromises) {
  // Each level is forgotten first, so that its win counts as the first one. Levels with an
  // InfiniteID promise no drop here, and ids of 0 are empty places. A gift must reach at least the
  // NumMax of its place. Faults are gathered instead of asserted one by one, so a single run names
  // every level that falls short.
  server.Do(R"(
    local faults, type_line = {}, require("world.commands").type_line
    for _, level in ipairs(rows("LevelInfo")) do
      forget_level(level.ID)
      type_line("battle " .. level.ID)
      type_line("end_battle")
      local award = last.BattleEndNotify.pveAward.firstAward.awardItems or { items = {} }
      local promised = level.InfiniteID == 0 and level.FirstDropSet or 0
      for position, id in ipairs(promised ~= 0 and numbered(row_of("DropInfo", promised), "Item#") or {}) do
        local count = row_of("DropInfo", promised)["Item" .. position .. "NumMax"]
        local given = find(award.items, "itemId", id)
        if id ~= 0 and (not given or given.itemNum < count) then faults[#faults + 1] = level.ID .. " lacks " .. id end
      end
      for number, challenge in ipairs(numbered(level, "Challenge#")) do
        if challenge ~= 0 and not challenge_met(level.ID, number) then
          faults[#faults + 1] = level.ID .. " never grants " .. challenge
        end
      end
    end
    first_win_faults = table.concat(faults, ", "))");
  Expect({{"first_win_faults", ""}});
}

TEST_F(Referee, WhereABrawlLetsEverybodyPickAnyHeroAllAreAlike) {
  // The result is the number of enemies, followed by how many of them have other hit points than a
  // new hero made with 5 as its second argument. The 0 at the end is thus what the test is about.
  server.Do(R"(
    function strangers(brawl)
      require("world.commands").type_line("brawl " .. brawl)
      account.role.brawlInfo = { endBrawlTime = 0, selectedHeros = { 5, 1001, 1002, 0 }, selectedScrolls = { 3001 } }
      local setup = require("battle.modes").setup({ matchType = E.BrawlMatch })
      return #setup.enemy.fighters .. " " .. #filter(setup.enemy.fighters, function(fighter)
        return fighter.hp ~= require("battle.fighters").of_hero(new_hero(fighter.id, 5)).hp
      end)
    end)");
  Expect({{"strangers(2)", "4 0"}, {"strangers(6)", "3 0"}});
}

TEST_F(Referee, AMatchIsSoughtTimedAndSurrendered) {
  // Joining again works only because the cancelled search has left nothing behind.
  Expect({
      {"join(0)", "JoinMatchRes"},
      {"ask('CancelMatchReq')", "CancelMatchRes"},
      {"join(0)", "JoinMatchRes"},
  });
  // Within these 5 seconds the search finds its opponent, after which it can no longer be
  // cancelled.
  Pass(5);
  Expect({
      {"heard():match('BattleStart.*Ex')", "BattleStartNotify, BattleInfoEx"},
      {"ask('CancelMatchReq')", "CancelMatchRes CancelMatch_Player_Not_Matching_Error"},
      {"ask('GameLoadingFinishReq')", "LoadingFinishNotify"},
      {"ask('BattlePrepardEndReq'):match('TurnStartNotify')", "TurnStartNotify"},
      {"ask('UseCardReq', { cardIndex = 9999, target = 0 })", "UseCardRes UseCard_Invalid_UniqueId_Error"},
  });
  // The turn isn't ended after 40 seconds but is after another 40, so the time limit lies between
  // the two. Each Pass drops the earlier messages, which keeps the two answers apart.
  Pass(40);
  Expect({{"heard():match('PhaseEndRes')", ""}});
  Pass(40);
  Expect({
      {"heard():match('PhaseEndRes')", "PhaseEndRes"},
      {"ask('SurrenderReq'):match('BattleEndNotify$')", "BattleEndNotify"},
      {"last.BattleEndNotify.result", "Match_Lose"},
  });
}

TEST_F(Referee, AReconnectRepeatsTheBattleAndGoesOnWhereItWas) {
  server.Type("battle 511 1");
  // `told` keeps what the server said before the logout, including the answer about automatic
  // play, and `again` holds all that follows the reconnect.
  server.Do(R"(ask("GameLoadingFinishReq")
               told = ask("BattlePrepardEndReq") .. ", " .. ask("AutoBattleReq")
               emit("logout")
               again = ask("ReconnectBattleReq", { roomId = account.battle.room }))");
  // The search is for plain text, and a result of 1 means that the repetition begins with the very
  // first message and keeps the order. The accepted end of a phase shows that the battle can still
  // be played, and an unknown room is refused.
  Expect({
      {"again:find('ReconnectBattleRes, BattleReconnectNotify, BattleInfoExNotify, ' .. told .. ', RecoverMp', 1, "
       "true)",
       "1"},
      {"again:match('%w+$')", "BattleReconnectNotify"},
      {"ask('PhaseEndReq', { heroIndex = running().acting.index }):match('%w+')", "PhaseEndRes"},
      {"ask('ReconnectBattleReq', { roomId = 99 })", "ReconnectBattleRes 1"},
  });
}

TEST_F(Referee, TheEndlessModeAsksForGiftsAndSellsRevivals) {
  server.Type("battle 9141 1");
  // Setting the hit points to 0 doesn't end anything by itself; the end of the phase makes the
  // referee notice it. The function returns the last message that this causes.
  server.Do(R"(
    function fell(side)
      for _, fighter in ipairs(running()[side].fighters) do fighter.hp = 0 end
      return ask("PhaseEndReq", { heroIndex = running().acting.index }):match("%w+$")
    end
    account.role.diamond = 25
    ask("GameLoadingFinishReq")
    ask("BattlePrepardEndReq"))");
  // A third gift doesn't exist, so index 3 is refused and 2 is taken. A revival costs 20 of the 25
  // diamonds; the 5 that are left don't pay for another, which is refused with 1. Method 3 ends
  // the battle instead, on floor 2, because one floor was won before.
  Expect({
      {"fell('enemy')", "BuffSelectNotify"},
      {"ask('BuffSelectReq', { index = 3 })", "BuffSelectRes 1"},
      {"ask('BuffSelectReq', { index = 2 }):match('^BuffSelectRes, BuffCreateNotify, NewInfiniteLevelNotify') ~= nil",
       "true"},
      {"fell('own')", "ReviveCountdownNotify"},
      {"ask('UseReviveCoinReq', { method = 2 }):match('Use%w+, %w+') .. ' ' .. account.role.diamond",
       "UseReviveCoinRes, ReviveNotify 5"},
      {"fell('own')", "ReviveCountdownNotify"},
      {"ask('UseReviveCoinReq', { method = 2 })", "UseReviveCoinRes 1"},
      {"ask('UseReviveCoinReq', { method = 3 }):match('%w+$') .. ' ' .. last.BattleEndNotify.infiteFloorNum",
       "BattleEndNotify 2"},
  });
}

}  // namespace
