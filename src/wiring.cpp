/*
 * Connects the lower layers, which know only interfaces such as GameContext, Prompts or GameFacts,
 * with the managers of the features that do the work. Each struct implements one such role and
 * mostly passes calls on to singletons. InstallRoles creates the roles and installs them, sets the
 * translation of template texts and subscribes to filled skills. Many managers exist only at
 * certain stages of the program, so the methods often check for one first and otherwise do nothing
 * or return a neutral value.
 */
#include "wiring.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "account/global_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/battle_loading.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/replay/battle_record_mgr.h"
#include "boot/launcher_host.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "boot/oss_path_tool.h"
#include "boot/resources/sprite_mgr.h"
#include "boot/start_up.h"
#include "devtools/gm_code_mgr.h"
#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/hero_requests.h"
#include "dispatch/requests/login_requests.h"
#include "engine/canvas.h"
#include "engine/template.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/activities/promotions/adv_mgr.h"
#include "features/activities/sign_ins/daily_sign_panel.h"
#include "features/cards/scroll_details.h"
#include "features/chat/chat_mgr.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/guides/strengthen_mgr.h"
#include "features/heroes/look/hero_panel.h"
#include "features/heroes/raising/equipment.h"
#include "features/heroes/raising/star_level_up.h"
#include "features/item_sources/get_item_panel.h"
#include "features/notices/notice_receiver.h"
#include "features/settings/config_mgr.h"
#include "features/shop/recharge/select_purchase_type_mgr.h"
#include "features/situation.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/game_context.h"
#include "foundation/prompts.h"
#include "lobby/game_friend_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "login/announcements.h"
#include "login/get_ip_tool_mgr.h"
#include "login/login_mgr.h"
#include "login/login_root.h"
#include "login/platform_sign_in.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "net/session_owner.h"
#include "services/third_mgr.h"
#include "tables/activities.h"
#include "tables/devices.h"
#include "tables/game_config.h"
#include "tables/game_facts.h"
#include "tables/language.h"
#include "tables/month_events.h"
#include "tables/recharge.h"
#include "ui/dialogue/dialog_canvas.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/hint_mgr.h"
#include "ui/lobby_view.h"
#include "ui/message_box_mgr.h"
#include "ui/text/link_image_text.h"
#include "ui/ui_features.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Gives the foundation its texts, times and device facts without making it depend on tables or
// screens.
struct Context : GameContext {
  std::string LanguageText(std::string_view id) override { return LangStaticDataSingleton::Instance()->GetContent(id); }
  DateTime PlayerCreated() override { return GameFacts::Current().PlayerCreated(); }
  void SendTimeRequest() override { LoginRequests::TimeSyncReq(); }
  bool HasNotch(std::string_view device_model) override {
    // Being listed in the table is what counts as having a notch; the row's content isn't looked
    // at.
    return bool(AdaptorPhoneStaticDataSingleton::Instance()->GetPhoneCfg(device_model));
  }
  bool HasScreenStack() override { return !LoadingCanvasMgr::IsNull(); }
  const Canvas* DialogueCanvas() override {
    // A manager without an open dialogue also gives null, so callers need just one check.
    if (DialogMgr::IsNull() || !DialogMgr::Instance()->rootCanvas) return nullptr;
    return DialogMgr::Instance()->rootCanvas->Get<Canvas>();
  }
  // The leading "::" picks the free function. Without it the method would call itself without end.
  Ref<Material> GrayMaterial() override { return ::GrayMaterial(); }
};

// When the manager in question doesn't exist, the prompt is dropped and neither `confirm` nor
// `cancel` is run. Callers mustn't rely on one of them being called.
struct Boxes : Prompts {
  void ShowWaiting(float delay) override {
    if (auto waiting = WaitingResMgr::Instance()) waiting->Show(delay);
  }
  void HideWaiting() override {
    if (auto waiting = WaitingResMgr::Instance()) waiting->Hide();
  }
  void ShowHint(const std::string& text) override {
    if (auto hints = HintMgr::Instance()) hints->ShowDebug(text);
  }
  void ShowBox(int32_t id, Action confirm, Action cancel) override {
    if (auto boxes = MessageBoxMgr::Instance()) boxes->Show(id, std::move(confirm), std::move(cancel));
  }
  void ShowError(const std::string& title, const std::string& content, Action confirm) override {
    if (auto boxes = MessageBoxMgr::Instance()) boxes->ShowError(title, content, std::move(confirm));
  }
  void ShowServerError(const std::string& enumeration, const std::string& value, Action confirm) override {
    if (auto boxes = MessageBoxMgr::Instance()) boxes->ShowServerErrorCode(enumeration, value, std::move(confirm));
  }
  // Uses the same box as ShowError, which is given a cancel action as well.
  void Ask(const std::string& title, const std::string& content, Action confirm, Action cancel) override {
    if (auto boxes = MessageBoxMgr::Instance()) boxes->ShowError(title, content, std::move(confirm), std::move(cancel));
  }
};

// Lets the network layer steer the game: it hands over packets, numbers them, reads settings and
// closes or opens screens as the connection comes and goes.
struct Session : SessionOwner {
  void TakePacket(const Ref<Protocol::Packet>& packet) override {
    if (auto handler = MessageHandler::Instance()) handler->OnMsg(packet);
  }
  uint32_t CountPacket() override {
    // Returns the number after counting, so the first packet after LogInToArea gets 1. A result of
    // 0 means that there is no sender and nothing was counted.
    return MessageSend::IsNull() ? 0 : ++MessageSend::Instance()->m_uiSendCountSinceLogin;
  }
  // Takes back one CountPacket: after the numbers 1 and 2 and one call of this, the next packet is
  // 2 again.
  void UncountPacket() override {
    if (auto sender = MessageSend::Instance()) --sender->m_uiSendCountSinceLogin;
  }

  // An empty result means that the key isn't in the table, which lets callers tell it from a
  // configured 0.
  std::optional<float> ConfigValue(std::string_view key) override {
    const auto row = GameConfigStaticDataSingleton::Instance()->GetStaticData(std::string(key));
    return row ? std::optional(row->m_fValue) : std::nullopt;
  }
  bool HasStarted() override { return !StartUp::IsNull() && StartUp::Instance()->m_bStartLoadFinish; }
  bool IsSceneLoading() override {
    return !UILoadingSceneSingleton::IsNull() && UILoadingSceneSingleton::Instance()->IsLoading();
  }
  bool IsLoginScreenOpen() override { return !LoginMgr::IsNull(); }
  bool IsAppInUse() override { return !GlobalData::IsNull() && !GlobalData::Instance()->m_bForeGround; }

  void SetClientVersion(const std::string& version) override {
    if (auto data = GlobalData::Instance()) data->m_strVersion = version;
  }
  void LogInToArea() override {
    // Reset before the login is sent, so that packets counted from here on start at 1.
    if (auto sender = MessageSend::Instance()) sender->m_uiSendCountSinceLogin = 0;
    // Without the address tool the login goes out at once; otherwise the tool is left to carry it
    // on.
    if (GetIPToolMgr::IsNull()) return LoginRequests::SendAreaLoginImmediate();
    GetIPToolMgr::Instance()->Login();
  }

  // Also called by Host::BeforeReturnToLogin, so a panel added here is closed on that way too.
  void CloseLobbyPanels() override {
    if (auto star = LevelUpPanel::Instance()) star->Hide();
    if (auto chat = ChatMgr::Instance()) chat->OnExitClick();
  }

  void CloseScreens() override {
    if (auto tutorials = TutorialMgr::Instance()) tutorials->CloseAllTutorial();  // no dialogue's end leads on in it
    if (auto dialogue = DialogMgr::Instance()) dialogue->Abandon();               // while its screen is still there
    if (auto screens = LoadingCanvasMgr::Instance()) screens->DestroyAllPanel();
    if (auto recorder = BattleRecordMgr::Instance()) recorder->StopReplay();
  }
  // Returns false when nothing was opened, so that the caller can choose another way to the login.
  bool OpenSignIn() override {
    if (LoginMgr::IsNull() || IsSceneLoading()) return false;  // the scene to come takes the panel's place
    LoginMgr::Instance()->BackToSignIn();
    return true;
  }
  void GoToLogin() override { UILoadingSceneSingleton::Instance()->GotoLogin(); }
  void RestartLauncher() override { LoadResourceMgr::Instance()->Restart(); }
};

// Answers questions about the player and the state of the features. Where an account or manager is
// missing, the answer is 0, false, null or empty, so callers can't tell "none" from "not known
// yet".
struct Facts : GameFacts {
  static AccountData* Account() { return AccountData::Instance(); }
  // An account may exist before its role does. What is read from RoleInfo needs both, while items
  // and cleared levels need just the account.
  static bool HasPlayer() { return Account() && Account()->RoleInfo; }

  DateTime PlayerCreated() override { return HasPlayer() ? Account()->createTime() : DateTime(); }
  uint32_t Level() override { return HasPlayer() ? uint32_t(Account()->RoleInfo->level) : 0; }
  bool HasCleared(uint32_t level) override {
    return Account() && HeroUnlockHelper::IsLevelComplete(Account()->LevelUnlockInfo, level);
  }
  bool HasClearedActivity(uint32_t level) override {
    return Account() && HeroUnlockHelper::IsActivityLevelComplete(Account()->ActivityLevelUnLockInfo, level);
  }
  bool HasAwakened(uint32_t hero) override {
    // Only this exact value counts; an unknown hero and any other value give false.
    constexpr uint32_t awakened = 3;
    auto info = Account() ? Account()->GetHeroInfoByUID(hero) : nullptr;
    return info && info->awakenInfo == awakened;
  }
  uint32_t ItemCount(uint32_t item) override { return Account() ? Account()->GetItemCount(item) : 0; }
  uint32_t ItemOrMoneyCount(uint32_t item) override {
    // The count is brought into range before the cast, which would wrap otherwise: 5000000000
    // becomes 4294967295 instead of 705032704, and a negative count becomes 0.
    return Account() ? uint32_t(std::clamp<int64_t>(Account()->GetItemIncludeMoneyCount(item), 0, UINT32_MAX)) : 0;
  }
  uint32_t Statistic(uint32_t type) override { return Account() ? uint32_t(Account()->GetDBStaticValue(type)) : 0; }
  bool CanAnswerToday() override { return Account() && Account()->canAnswerToday; }
  bool HasTakenEventReward(uint32_t achievement) override {
    const Ref<FlagSet> taken = Account() ? Account()->ActivityInfo : nullptr;
    // Achievements count from 1 and flags from 0, so achievement 1 reads flag 0. Ruling out 0
    // first keeps the subtraction from wrapping, and a number beyond the length counts as not
    // taken.
    return taken && achievement != 0 && achievement <= taken->Length() && taken->Get(achievement - 1);
  }

  bool IsSheetComplete(const MonthMultiSheetCfg& sheet) override { return MonthMultiMgr::IsActivityComplete(&sheet); }
  bool IsActivityClosed(const OperationActivityCfg& activity) override {
    auto hub = OperationActivityMgr::Instance();
    // Without the hub an activity counts as open.
    return hub && hub->NeedClose(activity.m_Type, activity.m_EventType, 0);
  }
  int32_t UniqueIdOfTitle(uint32_t title) override {
    auto titles = TitleConfigMgr::Instance();
    return titles ? titles->GetUniqueId(title) : 0;
  }
  RowRef<RechargeStaticData> ChosenRecharge() override {
    auto payment = SelectPurchaseTypeMgr::Instance();
    return payment ? payment->currentRSD : nullptr;
  }
  List<Ref<Protocol::ActorTalentInfo>> PetTalents(bool friendly) override {
    // The battle logic is used below without a check, so this test must come first.
    if (!InBattle()) return {};
    return BattleLogicStatic::Instance()->GetPetTalents(friendly);
  }

  // Their table is loaded with all others, whether they have arrived or not.
  std::string Announcements() override {
    auto launcher = LoadResourceMgr::Instance();
    // The "[]" stands for an empty list, both without a launcher and while its text is still
    // empty.
    return launcher && !launcher->announce_info_content.empty() ? launcher->announce_info_content : "[]";
  }
  std::string StorageUrl() override { return OssPathTool::GetInstance()->ParseOssPath(""); }
};

// Lets the launcher drive the login, the settings and the services, which it knows only through
// this interface.
struct Host : LauncherHost {
  void StartLogin() override {
    if (auto root = LoginRoot::Instance()) root->LoginStart();
  }
  void StartGame() override {
    if (auto root = LoginRoot::Instance()) root->ClickStartGame();
  }
  void SetBackground() override {
    if (auto root = LoginRoot::Instance()) root->CreateLoginBG(root->object());
  }
  void OpenLogin() override {
    if (auto root = LoginRoot::Instance()) root->Init();
  }
  void FillAnnouncements() override {
    if (auto board = LoginAnnouncePanel::Instance()) board->LoadExlFile();
  }
  bool LeaveAnnouncements() override {
    // The result tells whether there was a panel to leave. If there was, its own start button is
    // pressed on the player's behalf.
    if (LoginAnnouncePanel::IsNull()) return false;
    LoginAnnouncePanel::Instance()->ClickStartGame();
    return true;
  }

  void SetSoundVolumes() override {
    if (auto config = ConfigMgr::Instance()) config->UpdateAudioData();
  }
  void SetAntiAliasing() override {
    if (auto config = ConfigMgr::Instance()) config->SetDefaultAA();
  }
  void SetAccountServer(const std::string& address, int32_t port) override {
    auto data = GlobalData::Instance();
    if (!data) return;
    data->m_strAccountServerIP = address;
    data->m_iAccountServerPort = port;
    // Takes no arguments, so address and port have to be stored before it.
    data->UseAccountServer();
  }
  // Set on the class rather than on one text, so it holds for every LinkImageText.
  void UseSpritesInTexts(SpriteSource source) override { LinkImageText::funLoadSprite = std::move(source); }
  void StartServices() override {
    if (auto sign_in = SDKSingleton::Instance()) sign_in->Init();
    // Unlike the sign-in, this manager isn't checked and has to exist by now.
    ThirdMgr::Instance()->Init();
  }
  void UseAnalytics(bool use) override { TalkingDataMgr::bUseTalingData = use; }
  void EndAnalytics() override { ThirdMgr::Instance()->OnEnd_TalkingData(); }

  void CloseSceneScreens() override {
    if (auto screens = LoadingCanvasMgr::Instance()) screens->DestoryAllCanvas();
  }
  // Clears what belongs to the session that ends: lobby panels, packets not yet handled, the
  // console and the notices.
  void BeforeReturnToLogin() override {
    SessionOwner::Current().CloseLobbyPanels();
    if (auto packets = MessageHandler::Instance()) {  // which could lead on into the lobby, without a connection
      packets->globalMsgList.clear();
      packets->ClearWaitingPackets();
    }
    if (auto console = GMCodeMgr::Instance()) console->Hide();
    if (auto notices = NoticeReceiver::Instance()) notices->NoticeClear();
  }
};

// Lets other screens act on the lobby without including it. Apart from Exists, the calls do
// nothing when their manager is missing.
struct Lobby : LobbyView {
  bool Exists() override { return !UI_LobbyEvent::IsNull(); }
  void Show(bool show, bool check) override {
    if (auto lobby = UI_LobbyEvent::Instance()) lobby->ShowLobby(show, check);
  }
  void ShowParticles(bool show) override {
    if (auto lobby = UI_LobbyEvent::Instance()) lobby->ShowParticle(show);
  }
  void StopVoice() override {
    if (auto lobby = UI_LobbyEvent::Instance()) lobby->StopHeroTalkVoice();
  }
  void PlayerIsBack() override {
    if (auto bar = GameFriendMgr::Instance()) bar->UpdateFriendState(GameFriendState::Lobby);
  }
};

// Answers what the general widgets and screens need to know of single features, and opens the
// panels they ask for.
struct Features : UiFeatures {
  bool IsTutorialForced() override { return InForcedTutorial(); }
  void OnScreenOpened() override {
    // Steps are reported during a forced tutorial only, and the manager is used unchecked, so
    // InForcedTutorial must imply that it exists.
    if (InForcedTutorial()) TutorialMgr::Instance()->StepEvent(TutorialMgr::kScreenOpened);
  }
  // True as soon as one of three features has its canvas open; a manager without a canvas doesn't
  // count.
  bool HoldsScreenOrder() override {
    if (auto guide = StrengthenMgr::Instance(); guide && guide->rootCanvas) return true;
    if (auto tasks = TaskMgr::Instance(); tasks && tasks->rootCanvas) return true;
    return !SevenDayTaskMgr::IsNull() && SevenDayTaskMgr::Instance()->rootCanvas;
  }
  bool IsBattleStarting() override {
    return !MessageHandler::IsNull() && MessageHandler::Instance()->m_bWaitingBattleStart;
  }

  bool ShowBattleUI(bool show) override {
    if (auto battle = BattleLogicStatic::Instance()) battle->ShowBattleUI(show);
    // Tells whether a battle is on, not whether its interface is now visible.
    return InBattle();
  }
  void CloseAdvertisement() override {
    if (auto promotions = AdvMgr::Instance()) promotions->DestroyCanvas();
  }

  // The sources can't be opened while the daily sign-in has its canvas up.
  bool CanShowItemSources() override { return DailySignPanel::IsNull() || !DailySignPanel::Instance()->rootCanvas; }
  void ShowItemSources(uint32_t item, uint32_t needed) override { GetItemPanel::Instance()->ShowPanel(item, needed); }
  void HideItemSources() override { GetItemPanel::Instance()->Hide(); }
  // Ask this before ShowUsePanel, which uses the bag manager without checking for it.
  bool CanUseItems(const Object& cell) override {
    return BagMgr::Instance() && BagMgr::Instance()->CanShowUsePanel(cell);
  }
  void ShowUsePanel(uint32_t item, uint32_t count) override { BagMgr::Instance()->ShowUsePanel(item, count); }
  void OnEquipmentToggled(int32_t index) override {
    if (auto chooser = UI_EquipmentPopUpPanel::Instance()) chooser->OnItemToggleClick(index);
  }

  void ShowScrollDetails(uint32_t scroll) override {
    if (auto details = UI_ScrollDetailsMgr::Instance()) details->Show(scroll, 1, false, false);
  }

  void LookAtScroll(uint32_t scroll) override {
    if (auto popups = HeroPanel::Instance()) popups->LoadLookScrollCanvas(scroll, true);
  }
};

// The entry "Template:Sign in" of the text tables replaces the text "Sign in". The prefix keeps a text that reads like
// the id of another entry, such as "Poison", as it is. The first screens are read before any table, so the client's own
// texts are loaded for them.
std::string TranslateTemplateText(const std::string& text) {
  // Happens on the first call at most, since the table exists from then on.
  if (LangStaticDataSingleton::IsNull())
    Guard("the first texts", [] { LangStaticDataSingleton::CreateInstance()->Preload(); });
  const auto row = LangStaticDataSingleton::Instance()->m_mapStaticData.Find("Template:" + text);
  // A text without an entry is returned as written, so templates needn't all be listed in the
  // tables.
  return row ? At(row->m_mapContent, eLangType::zhCN) : text;
}

// They are never destroyed, since objects may still call them while the program exits.
template <class... Implementations>
void InstallForGood() {
  // Created once for this list of types, on the first call. The roles are then installed in the
  // order in which they are listed; a second call would install the same objects again.
  static const std::tuple installed{new Implementations...};
  (std::get<Implementations*>(installed)->Install(), ...);
}

}  // namespace

// Call it once, before anything asks for one of these roles or loads a template. A second call
// would add another listener below, and each change of skills would be sent twice.
void InstallRoles() {
  InstallForGood<Context, Boxes, Session, Facts, Host, BattleLoading, Lobby, Features>();
  Template::SetTranslation(TranslateTemplateText);
  // Skills that were filled in on the client's side are sent to the server, and the wait names the
  // same request as the line before it. `skills` must not be null, as it is dereferenced at once.
  AccountChanged().skills_filled.Add([](uint32_t hero, Ref<Protocol::SkillData> skills) {
    HeroRequests::ConfigHeroSkillReq(hero, *skills);
    MessageSend::WaitForAnswer(Protocol::PID_CONFIG_HERO_SKILL_REQ);
  });
}
