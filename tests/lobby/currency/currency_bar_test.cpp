#include "account/account_data.h"
#include "engine/format.h"
#include "engine/template.h"
#include "fake_features.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "playing.h"

namespace {

using State = CommmonCurrencyState;
using Type = CommonCurrencyType;

struct CurrencyBar : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  GameCommonUnit& Open(const std::string& states) {
    const std::string bar = "<currencies " + states + R"(><button click="OnMailClick" text="Mail">
                                                            <dot name="m_MailTipIcon"/></button></currencies>)";
    Object* screen = Template::Parse("<screen order='500'><backdrop/>" + bar + "</screen>", "Bar.xml")->Make();
    GameCommonUnit& unit = *screen->FirstBelow<GameCommonUnit>();
    unit.UpdateData();
    return unit;
  }
  static std::string Counts(const GameCommonUnit& bar) {
    std::string counts;
    for (const auto& widget : bar.currencyItemList)
      if (widget->object()->IsActive()) counts += (counts.empty() ? "" : " ") + widget->countText->text();
    return counts;
  }
  void Send(const std::string& message) {
    servers.Do("send(" + message + ")");
    world.Run(0.5f);
  }
  void Give(uint32_t item, uint32_t count) {
    auto given = New<Protocol::OperateItem>();
    given->opType = Protocol::OperateType::Create;
    given->items = {New<Protocol::DBItemInfo>()};
    given->items[0]->itemId = item;
    given->items[0]->itemNum = count;
    AccountData::Instance()->ItemOperate(given);
  }
};

TEST_F(CurrencyBar, OfTheLobbyFollowsWhatTheServerTells) {
  const GameCommonUnit& bar = *Visible<GameCommonUnit>();
  const AccountData& player = *AccountData::Instance();
  const std::string most = std::to_string(player.maxStamina);
  EXPECT_EQ(Counts(bar), Format("{0}/{1} 50000 3000", player.RoleInfo->stamina, most));
  EXPECT_EQ(bar.currencyItemList[1]->nameText->text(), "Gold");
  TakePictures("bar");
  Send("'StaminaUpdateNotify', { stamina = 7 }");
  AccountData::Instance()->ResOperate(Protocol::Type_Gold, 4'000'000'000, true);
  AccountData::Instance()->ResOperate(Protocol::Type_Gold, 4'000'000'000, true);
  EXPECT_EQ(Counts(bar), "7/" + most + " 8000050000 3000");
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
