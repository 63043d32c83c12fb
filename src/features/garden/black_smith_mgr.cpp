/*
 * Runs the smithy, where the player puts in amounts of materials and later collects a piece of
 * equipment. The job in the account data decides what is shown: PreShow offers the materials when
 * there is none and otherwise shows the job with its countdown. Clicks check what the player holds
 * and send requests; the two animations play the start and the end of a job and finish in a
 * redraw. Init must run first, because it ties each material slot to its item.
 */
#include "features/garden/black_smith_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "dispatch/requests/garden_requests.h"
#include "engine/toggle.h"
#include "engine/tween.h"
#include "features/garden/garden_canvas.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/speed_message_ui.h"
#include "features/garden/time_move.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "net/protocol/garden.h"
#include "tables/equipment.h"
#include "tables/game_config.h"
#include "tables/garden.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/tips_mgr.h"

namespace {

constexpr int32_t defaultNumber = 300;
// How far above its closed place the door starts when it falls, and ends when it rises.
constexpr float kDoorHeight = 220;
constexpr const char* kBodyPositions[] = {"ScriptText257a", "ScriptText257b", "ScriptText257c", "ScriptText257d"};
constexpr Color kBonusColor{0.68235296f, 0.9607843f, 0, 1}, kOtherColor{1, 0.2f, 0.40784314f, 1};

uint32_t NeededPoints() { return uint32_t(ConfigValue("EquipmentNeedPoint")); }

}  // namespace

// The materials.

void ToggleUI::ToggleValue(bool on) {
  // The toggle that goes off reports too and is ignored; the one that goes on hands its amount to
  // the material above it.
  if (on) object()->FindAbove<SmithMaterial>()->SetAmount(amount);
}

void SmithMaterial::SetAmount(int32_t amount) {
  chosen = amount;
  SetText(Number, ToText(amount));
}

void SmithMaterial::ShowHeld() { SetText(have, LanguageText("StaticScriptText800", Player().GetItemCount(item))); }

// The first toggle only tells when it was off.
void SmithMaterial::Reset() {
  SetAmount(defaultNumber);
  if (!part.empty()) part.front()->SetOn(true);
}

// The card.

void SmithyResultUI::ShowEquipResult(const Protocol::EquipInfo& equipInfo) {
  const auto& table = *EquipmentStaticDataSingleton::Instance();
  if (auto row = table.GetEquipmentData(equipInfo.equipId)) {
    // Positions count from 1, so 1 takes the first name. A 0 wraps round to a huge number and,
    // like 5, fails the test below and leaves the text empty.
    const size_t position = row->m_uiPosition - 1;
    SetText(equipName, LanguageText(row->m_sName));
    SetText(body, position < std::size(kBodyPositions) ? LanguageText(kBodyPositions[position]) : "");
    SetText(condi, LanguageText(Format("equipmentcolor{0}", row->m_uiColor)));
    SetPicture(equip, ItemIcon(row->m_sIcon));
  }
  for (size_t i = 0; i < arrts.size(); ++i) {
    const auto attribute = equipInfo.attrs ? EntryAt(equipInfo.attrs->attrArray, i) : nullptr;
    // The labels are reused from card to card, so those without an attribute are hidden: three
    // attributes on five labels hide the last two. Attributes beyond the labels aren't shown.
    SetShown(arrts[i], attribute != nullptr);
    if (!attribute) continue;
    const std::string text = AttributeText(*attribute);
    SetText(arrts[i], text);
    // The colour goes by the finished text: a plus sign anywhere in it makes it a bonus.
    arrts[i]->SetColor(text.find('+') != text.npos ? kBonusColor : kOtherColor);
  }
  object()->SetActive(true);
}

void SmithyResultUI::Hide() { object()->SetActive(false); }

// The smithy.

void BlackSmithMgr::Awake() { SetInstance(this, false); }

void BlackSmithMgr::Init() {
  const auto materials = GardenChooseInfoStaticDataSingleton::Instance()->GetGardenIDFromDic(Protocol::MillId_Hunt);
  // Slots and materials are paired by position, and the shorter list ends the loop. Each material
  // is the first item of its row in the hunt mill.
  for (size_t i = 0; i < std::min(materials.size(), PutLists.size()); ++i) {
    auto product =
        GardenItemInfoStaticDataSingleton::Instance()->GetStaticData(EntryAt(materials[i]->m_GardenItems, 0));
    if (!product) continue;
    SmithMaterial& material = *PutLists[i];
    // ShowHeld and PutClick count this item in the bag, so it is set before PreShow draws the
    // amounts.
    material.item = product->m_itemID;
    SetText(material.itemName, product->m_name);
    if (auto item = ItemRow(product->m_itemID)) SetPicture(material.itemicon_img, ItemIcon(item->m_strIcon));
  }
  SetText(putText, LanguageText("ScriptText248", NeededPoints()));
  PreShow(true);
}

// No job record, or one with equipId 0, means that the smithy is free. Otherwise the end time
// decides between working and complete.
WorkState BlackSmithMgr::State() const {
  const auto& job = Player().equipItem;
  return job ? StateOfWork(job->equipId != 0, job->endTime) : WorkState::Open;
}

void BlackSmithMgr::ShowHeld() {
  SetText(GadCount, ToText(GardenPoints()));
  for (const auto& material : PutLists) material->ShowHeld();
}

void BlackSmithMgr::PreShow(bool bShow) {
  object()->SetActive(bShow);
  if (!bShow) return;
  const bool has_job = State() != WorkState::Open;
  ShowHeld();
  // These two belong to the animations, which show them at the right moment, so a plain redraw
  // starts with both hidden.
  SetShown(begin, false);
  SetShown(finish, false);
  SetShown(put, !has_job);
  SetShown(make, has_job);
  SetShown(door, has_job);
  SetShown(light, !has_job);
  if (has_job) return ShowJob(*Player().equipItem);
  // With no job, each such redraw puts the chosen amounts back to the default of 300.
  for (const auto& material : PutLists) material->Reset();
}

void BlackSmithMgr::ShowJob(const Protocol::EquipComposeItem& job) {
  for (size_t i = 0; i < MakeLists.size(); ++i)
    SetText(MakeLists[i], Format("{0}- {1}", PutLists[i]->itemName->text(), EntryAt(job.counts, i)));
  SetText(speedtime_txt, Format("<color=yellow>{0}</color>", LanguageText("GardenForgeEquipmentNow")));
  // Written before the timer starts, because FinishRefreshUI replaces this text and shows closeIn
  // when the time is up.
  SetText(speedDiom, LanguageText("GardenSpeedUpButton"));
  SetShown(closeIn, false);
  TimeMove& count = *NeedTime->object()->GetOrAdd<TimeMove>();
  if (State() == WorkState::Complete) count.Stop();
  count.StartTimer(SecondsUntil(job.endTime), TimeMove::Clock(), [this] { FinishRefreshUI(); });
}

void BlackSmithMgr::FinishRefreshUI() {
  SetShown(closeIn, true);
  SetText(speedDiom, LanguageText("GardenComplete"));
}

// One button serves both stages: it collects a finished job and otherwise offers to speed it up.
// The door below only collects and ignores clicks while work goes on.
void BlackSmithMgr::OnMakeClick() { State() == WorkState::Complete ? FinishClick() : EquipSpeed(); }
void BlackSmithMgr::OnDoorClick() {
  if (State() == WorkState::Complete) FinishClick();
}

void BlackSmithMgr::EquipSpeed() {
  // Nothing is sent here: the message box receives the request as a function.
  GardenMgr::Instance()->gardenCanvas->speedMessage->show(GardenRequests::SendSmithSpeedReq);
}

void BlackSmithMgr::FinishClick() {
  AudioManager::Instance()->PlaySound("Audio/UI/UI_GetEquip");
  GardenRequests::SendSmithCompReq();
}

void BlackSmithMgr::PutClick() {
  AudioManager::Instance()->PlaySound("Audio/UI/UI_CreateEquip");
  if (GardenPoints() < NeededPoints()) return ShowHint("GardenNoPoint");
  // Each slot is tested against its own chosen amount: with 300 chosen everywhere, a single slot
  // holding 299 stops the request. The points were tested first, so a player short of both hears
  // of the points.
  const bool has_all = std::ranges::all_of(PutLists, [](const auto& material) {
    return Player().GetItemCount(material->item) >= uint32_t(material->chosen);
  });
  if (!has_all) return ShowHint("SmithNoMaterial");
  auto amount = [this](size_t i) { return uint32_t(PutLists[i]->chosen); };
  // The amounts go in the order of PutLists, which must have at least four slots.
  GardenRequests::SendSmithStartReq(amount(0), amount(1), amount(2), amount(3));
}

// The materials fly into the furnace one after another, and its door falls.
void BlackSmithMgr::StartWorkAnim() {
  Sequence show(this);
  for (size_t i = 0; i < PutLists.size(); ++i) {
    Object* flyer = PutLists[i]->flyer;
    show.Append(Tween::Move(flyer, furnace->Position(), 0.2f, Tween::Space::World).Ease(Ease::Linear));
    // Each flight takes 0.2 seconds and begins when the one before ends; the shrinking fills its
    // second half. The third material flies from 0.4 to 0.6 and shrinks from 0.5, so it vanishes
    // as it reaches the furnace.
    show.Insert(0.1f + 0.2f * float(i), Tween::Scale(flyer, 0, 0.1f));
  }
  // With four materials this comes at 0.8 seconds, and the door appears at 1.0.
  show.Call([this] { SetShown(begin, true); }).Wait(0.2f).Call([this] { SetShown(door, true); });
  // From makes the raised position the start, so the door falls to where it stands now, while the
  // light goes out in the same 0.2 seconds.
  show.Append(Tween::MoveY(door, door->LocalPosition().y + kDoorHeight, 0.2f).From()).Join(Tween::Fade(light, 0, 0.2f));
  // The light's opacity is noted before the fade begins. It is put back at the end along with the
  // flyers' place and size; otherwise the next start would show shrunken flyers already at the
  // furnace and no light.
  show.OnEnd([this, alpha = light->color().a] {
    for (const auto& material : PutLists) {
      material->flyer->SetAnchoredPosition({});
      material->flyer->SetLocalScale({1, 1, 1});
    }
    light->SetAlpha(alpha);
    Redraw();
  });
}

// The door rises, and what was forged is shown.
void BlackSmithMgr::EndWorkAnim(Ref<Protocol::EquipInfo> info) {
  SetShown(finish, false);
  SetShown(door, true);
  SetShown(light, true);
  // Noted before the door moves. StartWorkAnim measures its fall from the door's present position,
  // so a door left 220 too high would land there next time.
  const Vector3 home = door->LocalPosition();
  // Join lets the light come up from 0 while the door rises.
  Sequence(this)
      .Append(Tween::MoveY(door, home.y + kDoorHeight, 0.2f))
      .Join(Tween::Fade(light, 0, 0.2f).From())
      .Call([this, home] {
        Redraw();
        door->SetLocalPosition(home);
        // Comes after the redraw because PreShow hides this object. The card follows half a second
        // later, and the callback's copy of info keeps the equipment alive until then.
        SetShown(finish, true);
      })
      .Wait(0.5f)
      .Call([this, info] { result->ShowEquipResult(*info); });
}

MEMBERS(ToggleUI, Component, amount, ToggleValue)
MEMBERS(SmithMaterial, Component, item, chosen, itemicon_img, itemName, have, Number, flyer, part)
MEMBERS(SmithyResultUI, Component, equipName, body, condi, equip, arrts, Hide, ShowEquipResult)
MEMBERS(BlackSmithMgr, GardenRoom, PutLists, MakeLists, GadCount, NeedTime, speedtime_txt, speedDiom, putText, put,
        make, door, closeIn, furnace, light, begin, finish, result, PutClick, EquipSpeed, FinishClick, OnMakeClick,
        OnDoorClick, Awake, StartWorkAnim, EndWorkAnim, FinishRefreshUI)
