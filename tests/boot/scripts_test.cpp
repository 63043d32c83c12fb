/*
 * Checks how Lua scripts replace and use the program's C++ operations. A test writes a script
 * bundle, marks its MD5 as trusted and has LuaScriptMgr load it; then it calls C++ methods, mostly
 * those of PatchSample, or fetches what the script noted through DoFunction. Loading anew
 * withdraws the replacements of the scripts before, so one test can go through several loads. Much
 * of the rest is about failure and lifetime: what happens when a script goes wrong, and when it
 * holds on to something that is gone.
 */
#include <gtest/gtest.h>

#include "account/remember_account.h"
#include "boot/load_resource_mgr.h"
#include "boot/scripts/custom_lua_behaviour.h"
#include "boot/scripts/lua_script_mgr.h"
#include "boot/scripts/script_values.h"
#include "bundles.h"
#include "dispatch/routes.h"
#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/patch.h"
#include "engine/template.h"
#include "engine/world.h"
#include "foundation/md5.h"
#include "log_catcher.h"
#include "net/protocol/login.h"
#include "samples/patch_sample.h"
#include "tables/currencies.h"
#include "tables/load_sequence.h"

namespace {

struct ScriptsTest : testing::Test {
  ScriptsTest() {
    Object* managers = Object::Make("managers");
    managers->Add<LuaScriptMgr>();
  }
  // As an update leaves them.
  static void Download(const BundleFiles& scripts, bool trusted = true) {
    WriteBundle("lua.ab", scripts);
    // Has to follow WriteBundle, because the digest is taken from the file as it now lies on disk.
    TrustDownloadedScripts(trusted ? Md5(*ReadFile(BundleConfigMgr::DownloadedFile("lua.ab"))) : "");
  }
  // The bundle holds this one file, so a later Load also takes away what an earlier one replaced.
  static void Load(const std::string& game) {
    Download({{"Game.lua.bytes", game}});
    LuaScriptMgr::Instance()->LoadLua();
  }
  // What a script gives back, as text; its error when it fails.
  static std::string Result(const std::string& expression) {
    // Loading is inside the try as well, so an expression that doesn't even compile comes back as
    // its error text. Each call loads its own Game script and so ends the replacements made before
    // it.
    try {
      Load("T = {F = function() return " + expression + " end}");
      Values results = LuaScriptMgr::Instance()->DoFunction("T", "F", {});
      return results.empty() ? "" : results[0].ToText();
    } catch (const Error& error) {
      return error.what();
    }
  }

  LogCatcher log;
  World world;
  PatchSample sample;
};

TEST_F(ScriptsTest, ReplaceTheHandlerOfAnAnswer) {
  // The handler takes the answer without a self, hence the dot. It leaves the code in a global,
  // which is how T.F can hand it to the test afterwards.
  Load(R"(function LoginAnswers.OnLoginRes(answer) code = answer.errorCode end
          T = {F = function() return code end})");
  auto answer = New<Protocol::LoginRes>();
  answer->errorCode = 7;
  // Goes through the route found for the message, not straight to the handler, so this shows that
  // the dispatch reaches the replacement too.
  FindRoute(Protocol::PID_LOGINRES, Queue::Global)->Deliver(answer);
  EXPECT_EQ(LuaScriptMgr::Instance()->DoFunction("T", "F", {})[0].ToInteger(), 7);
}

TEST_F(ScriptsTest, ReplaceAnOperationUntilTheyAreLoadedAnew) {
  // Each replacement keeps the one before it in a local, so they stack up. For 4 the original
  // gives 8, the first adds m_number, which is 3, and the second adds 100: 111. The call comes
  // through TwiceFromSameFile, so calls between C++ methods are replaced as well.
  Load(R"(
    local Twice = PatchSample.Twice
    function PatchSample:Twice(number) return Twice(self, number) + self.m_number end
    local Again = PatchSample.Twice
    function PatchSample:Twice(number) return Again(self, number) + 100 end
    function PatchSample:Greet(name) return "bye " .. name end)");
  EXPECT_EQ(sample.TwiceFromSameFile(4), 111);
  EXPECT_EQ(sample.Greet("you"), "bye you");
  // Assigning nil takes a replacement back within the same script, and the original Greet answers
  // again. Twice is back to the original because this script doesn't mention it.
  Load("function PatchSample:Greet(name) return 'well, ' .. name end; PatchSample.Greet = nil");
  EXPECT_EQ(sample.Twice(4), 8);
  EXPECT_EQ(sample.Greet("you"), "hello you");
}

TEST_F(ScriptsTest, WhoeverKeepsAnOperationRunsItAfterThem) {
  // The number starts at 3 and the direct call adds 100. After the next load the same listener and
  // the first Invoke run the original Count, which adds 1 each: 104, then 105. The second Invoke,
  // due at 0.2 s, is still pending after 0.15 s and is cancelled.
  Load("function PatchSample:Count() self.m_number = self.m_number + 100 end");
  sample.Invoke(&PatchSample::Count, 0.1f);
  sample.Invoke(&PatchSample::Count, 0.2f);
  const std::function<void()> listener = std::bind_front(&PatchSample::Count, &sample);
  listener();
  EXPECT_EQ(sample.m_number, 103);
  Load("function PatchSample:Fail() self.m_number = 0 end");
  listener();
  world.Run(0.15f);
  EXPECT_EQ(sample.m_number, 105);
  EXPECT_TRUE(sample.IsInvoking(&PatchSample::Count));
  sample.CancelInvoke(&PatchSample::Count);
  EXPECT_FALSE(sample.IsInvoking());
}

TEST_F(ScriptsTest, PassOnWhatCantBeCopied) {
  // The script's 10 is still in the struct after the original has added its part, giving 13. That
  // works because script, original and caller all handle the same struct; a copy would lose the
  // change.
  Load(R"(
    local Fill = PatchSample.Fill
    function PatchSample:Fill(plain)
      plain.m_number = plain.m_number + 10
      Fill(self, plain)
    end)");
  SampleThatCantBeCopied filled;
  sample.Fill(filled);
  EXPECT_EQ(filled.m_number, 13);
}

TEST_F(ScriptsTest, PassOnRoutines) {
  // The script's own lines run when CountLater is called, so the number is 10 at once. The
  // original's routine, handed on as the result, adds 1 later.
  Load(R"(
    local CountLater = PatchSample.CountLater
    function PatchSample:CountLater()
      self.m_number = 10
      return CountLater(self)
    end)");
  sample.StartRoutine(sample.CountLater());
  EXPECT_EQ(sample.m_number, 10);
  world.Run(0.1f);
  EXPECT_EQ(sample.m_number, 11);
  // This one returns no routine at all; StartRoutine has to accept that, and the number stays at
  // 20.
  Load("function PatchSample:CountLater() self.m_number = 20 end");
  sample.StartRoutine(sample.CountLater());
  world.Run(0.1f);
  EXPECT_EQ(sample.m_number, 20);
}

TEST_F(ScriptsTest, OneThatFailsLeavesTheOperationWorking) {
  // An error, a result of the wrong type, a missing result, an endless loop, a loop that catches
  // whatever stops its inner loop and goes on, and one that eats memory by about a megabyte a
  // turn. The fifth shows that a pcall must not be able to swallow the stop.
  const char* const failing[] = {"error('no')",
                                 "return 'not a number'",
                                 "return",
                                 "while true do end",
                                 "while true do pcall(function() while true do end end) end",
                                 "local t = {} while true do t[#t + 1] = ('x'):rep(1000000) .. #t end"};
  for (const char* body : failing) {
    Load("function PatchSample:Twice(number) " + std::string(body) + " end");
    // The original steps in for the failed script, so the caller still gets 8 and the failure is
    // found in the log.
    EXPECT_EQ(sample.Twice(4), 8) << body;
    EXPECT_NE(log.Take().find("replaced PatchSample.Twice"), std::string::npos) << body;
  }
  // Here the script fails after it has called the original, which took the number from 3 to 4.
  // Falling back to the original once more would make it 5.
  Load(R"(
    local Count = PatchSample.Count
    function PatchSample:Count() Count(self) error("too late") end)");
  sample.Count();
  EXPECT_EQ(sample.m_number, 4) << "what was done isn't done again";

  // The first bundle doesn't compile, so none of it runs. The second fails after its assignment
  // has been carried out, so that replacement has to be withdrawn again.
  Download({{"Game.lua.bytes", "PatchSample.Twice = function() return 0 end; local = 1"}});
  EXPECT_THROW(LuaScriptMgr::Instance()->LoadLua(), ScriptError);
  Download({{"Game.lua.bytes", "PatchSample.Twice = function() return 0 end; error('later')"}});
  EXPECT_THROW(LuaScriptMgr::Instance()->LoadLua(), ScriptError);
  EXPECT_EQ(sample.Twice(4), 8) << "half of them is none";
}

TEST_F(ScriptsTest, OneThatLeadsBackToItselfEndsSoon) {
  // Each call leads to two more through TwiceFromSameFile. A limit on depth alone would not do: 20
  // levels already make about a million calls. The count must stay below 10000 in total, and the
  // caller still gets the original's 8.
  Load(R"(
    Calls = 0
    local Twice = PatchSample.Twice
    function PatchSample:Twice(number)
      Calls = Calls + 1
      return self:TwiceFromSameFile(number) + self:TwiceFromSameFile(number)
    end
    T = {F = function() return Calls end})");
  EXPECT_EQ(sample.Twice(4), 8);
  EXPECT_LT(LuaScriptMgr::Instance()->DoFunction("T", "F", {})[0].ToInteger(), 10000);
}

TEST_F(ScriptsTest, WhatOldOnesHaveFilledLeavesRoomForNewOnes) {
  // The first script fills a global until it is stopped. The second then needs 30 million bytes in
  // one go, which succeeds only if the leftovers don't use up its share of memory.
  Load("function PatchSample:Twice() Kept = {} while true do Kept[#Kept + 1] = ('x'):rep(100000) .. #Kept end end");
  sample.Twice(4);
  Load("function PatchSample:Twice() return #('x'):rep(30000000) end");
  EXPECT_EQ(sample.Twice(4), 30000000);
}

TEST_F(ScriptsTest, ReachNothingButTheProgram) {
  // The names are evaluated as expressions, so "nil" for package.loadlib also means that package
  // itself is there; indexing a missing table would give an error text instead.
  for (const char* name : {"io", "os", "debug", "load", "loadfile", "dofile", "package.loadlib", "package.searchpath",
                           "package.path", "string.dump"})
    EXPECT_EQ(Result(std::string("tostring(") + name + ")"), "nil") << name;
  // Precompiled Lua begins with these four bytes. Scripts are accepted as source text only.
  Download({{"Game.lua.bytes", std::string("\x1bLua", 4)}});
  EXPECT_THROW(LuaScriptMgr::Instance()->LoadLua(), ScriptError);
  // A name that climbs out of the folder throws, while a plain file name is read.
  EXPECT_THROW(LuaScriptMgr::Instance()->GetPbRoot("../../passwords"), Error);
  EXPECT_NE(LuaScriptMgr::Instance()->GetPbRoot("style.xml"), "");
}

TEST_F(ScriptsTest, DownloadedOnesRunOnlyWhenTheyAreTrusted) {
  BundleFiles scripts = {{"Game.lua.bytes", "function PatchSample:Twice() return 1 end"}};
  Download(scripts, false);
  LuaScriptMgr::Instance()->LoadLua();
  EXPECT_EQ(sample.Twice(4), 8);
  // Take also empties the log, so the next check sees only what came after it.
  EXPECT_NE(log.Take().find("aren't trusted"), std::string::npos);
  // These are the same files with the same contents as in the content folder, so they need no
  // trust and cause no message. Adding even an empty file ends that.
  BundleFiles shipped;
  for (const char* name : {"BaseCanvas.lua.bytes", "Game.lua.bytes"})
    shipped.emplace_back(name, *ReadFile(ContentFolder() + "/Lua/" + name));
  Download(shipped, false);
  LuaScriptMgr::Instance()->LoadLua();
  EXPECT_EQ(log.Take(), "") << "an update without scripts of its own";
  shipped.emplace_back("Stall.lua.bytes", "");
  Download(shipped, false);
  LuaScriptMgr::Instance()->LoadLua();
  EXPECT_NE(log.Take().find("aren't trusted"), std::string::npos) << "an update that adds one";
  Download(scripts);
  LuaScriptMgr::Instance()->LoadLua();
  EXPECT_EQ(sample.Twice(4), 1);
  // Writes the bundle without renewing the trusted digest. The file no longer matches it, so the
  // original Twice is back although the same scripts ran a moment ago.
  scripts[0].second += " -- changed behind the update's back";
  WriteBundle("lua.ab", scripts);
  LuaScriptMgr::Instance()->LoadLua();
  EXPECT_EQ(sample.Twice(4), 8);
}

TEST_F(ScriptsTest, FindModulesByTheirLastName) {
  // Globals outlive a reload, which is why the counters can be read by a third Game script that
  // doesn't count. Both reach 2: the module found by the last part of its path is run again on
  // each load, not kept from the first.
  Download({{"Game.lua.bytes", "Runs = (Runs or 0) + 1; require 'ui/market/Stall'"},
            {"Stall.lua.bytes", "Loads = (Loads or 0) + 1; Text = require('rapidjson').encode({plat, {a = 'b\"'}})"}});
  for (int i = 0; i < 2; ++i) LuaScriptMgr::Instance()->LoadLua();
  Download({{"Game.lua.bytes", "T = {F = function() return Runs, Loads, Text end}"}});
  LuaScriptMgr::Instance()->LoadLua();
  Values results = LuaScriptMgr::Instance()->DoFunction("T", "F", {});
  EXPECT_EQ(results[0].ToInteger(), 2);
  EXPECT_EQ(results[1].ToInteger(), 2);
  EXPECT_EQ(results[2].ToText(), R"([1,{"a":"b\""}])");
  EXPECT_NE(Result("require 'none'").find("there is no script 'none'"), std::string::npos);
  // The null keeps its place in the list, so the object is still the third element, counted from
  // 1.
  EXPECT_EQ(Result("require('rapidjson').decode('[1, null, {\"a\": 2.5}]')[3].a"), "2.5");
}

TEST_F(ScriptsTest, ReadWriteCallAndMakeTheProgramsThings) {
  LoadTable("CurrencyStaticDataSingleton");
  Object::Make("Canvas")->Add<Button>();
  // Seen uses the title as a table key, and the lookup through canvas:Child(0) finds it only if
  // the same object gives the same Lua value each time. Gone takes that key out again with next
  // and uses it inside pcall, so its first result tells whether the object can still be used.
  Load(R"(
    function T(number)
      local canvas = find("Canvas")
      local title = make("title", canvas)
      title:AddNamed("Text")
      local text = component(title, Text)
      local clicks = component(canvas, Button).m_click:Add(function() text:SetText(text.m_text .. "!") end)
      text.m_text = CurrencyStaticDataSingleton.Instance():GetStaticData(2).m_sNote
      text.m_color = {1, 0, 0, 1}
      Seen = {[title] = "kept"}
      local login = message("LoginReq")
      login.accountId = number
      return login, Seen[canvas:Child(0)], text.m_color[1]
    end
    M = {T = T, Gone = function() return pcall(function() return next(Seen):IsActive() end) end})");
  Values results = LuaScriptMgr::Instance()->DoFunction("M", "T", {7});
  EXPECT_EQ(Convert<Ref<Protocol::LoginReq>>::From(results[0])->accountId, 7u);
  EXPECT_EQ(results[1].ToText(), "kept") << "a thing is always the same value";
  EXPECT_EQ(results[2].ToNumber(), 1);
  auto* canvas = world.Find("Canvas");
  auto text = canvas->FindChild("title")->Get<Text>();
  canvas->Get<Button>()->m_click();
  std::string before = text->text();
  EXPECT_TRUE(before.ends_with("!"));
  // Destroy takes effect with the step that follows; from then on the script's reference raises an
  // error, which Gone reports as false.
  Destroy(text->object());
  world.Step(0.1f);
  EXPECT_FALSE(LuaScriptMgr::Instance()->DoFunction("M", "Gone", {})[0].ToBool());

  Load("");
  log.Take();
  // The text is destroyed by now, so a listener left over from the old script would fail here and
  // show up in the log.
  canvas->Get<Button>()->m_click();
  EXPECT_EQ(log.Take(), "") << "nobody listens any more";

  // A misspelt member raises an error naming the class, where a plain Lua table would quietly give
  // nil.
  EXPECT_NE(Result("find('Canvas').nothing").find("Object has no member nothing"), std::string::npos);
  EXPECT_NE(Result("Button.Press(find('Canvas'))").find("has no operation"), std::string::npos);
}

TEST_F(ScriptsTest, WhatIsLentForACallIsGoneAfterIt) {
  // The argument is lent for the call, so reading Kept later raises an error. Made came back from
  // MakePlain as a result and belongs to the script, so its 3 can still be read.
  Load(R"(
    function PatchSample:TakePlain(plain) Kept, Made = plain, self:MakePlain(); return plain.m_number end
    T = {F = function() return Kept.m_number end, G = function() return Made.m_number end})");
  EXPECT_EQ(sample.TakePlain({5}), 5);
  EXPECT_THROW(LuaScriptMgr::Instance()->DoFunction("T", "F", {}), ScriptError);
  EXPECT_EQ(LuaScriptMgr::Instance()->DoFunction("T", "G", {})[0].ToInteger(), 3) << "what it was given stays";
}

TEST_F(ScriptsTest, KeepTheStructsThatAListBrought) {
  // Names this long don't fit into the buffer inside a std::string, so their letters lie on the
  // heap and a struct that outlived its list wrongly would not read back intact.
  const std::string first = "somebody with a long name", second = "somebody with a longer one";
  RememberAccount::SaveLastAccountList({{first}, {second}});
  EXPECT_EQ(Result("RememberAccount.GetLastAccountList()[2].m_strAccount"), second);
  EXPECT_EQ(Result("RememberAccount.GetLastAccount().m_strAccount"), first);
  // Now the results travel from C++ into Lua and back to the C++ caller, both as a list and as a
  // single struct.
  Load(R"(
    local GetLastAccountList, GetLastAccount = RememberAccount.GetLastAccountList, RememberAccount.GetLastAccount
    function RememberAccount.GetLastAccountList() return GetLastAccountList() end
    function RememberAccount.GetLastAccount() return GetLastAccount() end)");
  ASSERT_EQ(RememberAccount::GetLastAccountList().size(), 2u);
  EXPECT_EQ(RememberAccount::GetLastAccountList()[1].m_strAccount, second);
  EXPECT_EQ(RememberAccount::GetLastAccount()->m_strAccount, first);
}

TEST_F(ScriptsTest, AStructIsThereWhileItStandsInItsList) {
  // Kept stands for the second element itself, not a copy: adding 1 to its 2 shows up as 3 in the
  // C++ list.
  Load(R"(
    function PatchSample:Count()
      Kept = self.m_plains[2]
      Kept.m_number = Kept.m_number + 1
    end
    T = {F = function() return Kept.m_number end})");
  Object::Make("sample")->Add<PatchSample>();
  auto& in_scene = *world.Find("sample")->Get<PatchSample>();
  in_scene.m_plains = {{1}, {2}};
  in_scene.Count();
  EXPECT_EQ(in_scene.m_plains[1].m_number, 3);
  EXPECT_EQ(LuaScriptMgr::Instance()->DoFunction("T", "F", {})[0].ToInteger(), 3);
  // Growing from 2 to 1000 elements moves the list's storage, so Kept no longer stands for a valid
  // place and must raise an error instead of reading it.
  in_scene.m_plains.resize(1000);
  EXPECT_THROW(LuaScriptMgr::Instance()->DoFunction("T", "F", {}), ScriptError);
}

TEST_F(ScriptsTest, AThingIsThereUntilItsLastHookHasRun) {
  // Nothing here calls Count directly; it runs while the object is being destroyed. It must still
  // reach its own number and the Text beside it, which gives "bye 3", whereas Seen is unusable
  // once destruction is over.
  Load(R"(
    function PatchSample:Count()
      Seen, Last = self, component(self:object(), Text).m_text .. self.m_number
    end
    T = {F = function() return Last, pcall(function() return Seen.m_number end) end})");
  Object* object = Object::Make("sample");
  object->Add<Text>()->SetText("bye ");
  object->Add<PatchSample>();
  Destroy(object);
  world.DestroyMarked();
  Values results = LuaScriptMgr::Instance()->DoFunction("T", "F", {});
  EXPECT_EQ(results[0].ToText(), "bye 3");
  EXPECT_FALSE(results[1].ToBool());
}

TEST_F(ScriptsTest, DriveAnObject) {
  // The hooks are functions in the table that the module returns, found by these exact names,
  // "Ondestroy" included. Each reads self.title, so the trace also shows that the injected child
  // is there from the first hook to the last.
  Download({{"Game.lua.bytes", *ReadFile("content/Lua/Game.lua.bytes")},
            {"BaseCanvas.lua.bytes", *ReadFile("content/Lua/BaseCanvas.lua.bytes")},
            {"Greeting.lua.bytes", R"(
              Trace = ""
              T = {F = function() return Trace end}
              local Greeting = {}
              for _, hook in ipairs {"Awake", "OnEnable", "Start", "Update", "OnDisable", "Ondestroy"} do
                Greeting[hook] = function(self)
                  Trace = Trace .. self.title:name() .. hook .. " "
                end
              end
              return Greeting)"}});
  LuaScriptMgr::Instance()->LoadLua();
  // luaScript names the module, and injections names the child that becomes a field of self.
  auto screen = Template::Parse(R"(
    <screen class="CustomLuaBehaviour" luaScript="Greeting" injections="title"><text name="title"/></screen>)",
                                "Greeting.xml");
  Object* made = screen->Make();
  world.Step(0.1f);
  // The world is stepped twice, yet the trace has a single Update: an object marked for
  // destruction gets its last two hooks and no further update.
  Destroy(made);
  world.Step(0.1f);
  EXPECT_EQ(LuaScriptMgr::Instance()->DoFunction("T", "F", {})[0].ToText(),
            "titleAwake titleOnEnable titleStart titleUpdate titleOnDisable titleOndestroy ");
}

}  // namespace
