#include <gtest/gtest.h>

#include "net/protocol/account.h"
#include "net/protocol/fields.h"
#include "net/protocol/packets.h"
#include "net/protocol/shop.h"

using namespace Protocol;

TEST(Print, LeavesSecretsOut) {
  auto request = New<LoginAccountReq>();
  request->account = "mira";
  request->token = "open sesame";
  request->platform = 1;
  EXPECT_EQ(Print(*Wrap(PID_LOGIN_ACCOUNT_REQ, request)),
            "Packet {packet_id: PID_LOGIN_ACCOUNT_REQ, login_account_req: LoginAccountReq {account: \"mira\", token: "
            "(secret), platform: 1}}");
  EXPECT_EQ(Print(SelectAreaRes()), "SelectAreaRes {errorCode: 0}");
}

TEST(Fields, TakeOnlyWhatFits) {
  BuyGoodsRes answer;
  const MessageInfo& info = answer.Info();
  WriteField(answer, *info.Find("goodsId"), 7);
  WriteField(answer, *info.Find("currencyType"), int(Type_Dust));
  EXPECT_EQ(answer.goodsId, 7u);
  EXPECT_EQ(answer.currencyType, Type_Dust);
  EXPECT_TRUE(ReadField(answer, *info.Find("addItems")).IsNothing());
  EXPECT_THROW(WriteField(answer, *info.Find("addItems"), Ref<Record>(New<OperateHero>())), Error);
  EXPECT_THROW(WriteField(answer, *info.Find("goodsId"), "a lot"), Error);
  WriteField(answer, *info.Find("addItems"), Ref<Record>(New<OperateItem>()));
  EXPECT_TRUE(answer.addItems);
  WriteField(answer, *info.Find("addItems"), Value());
  EXPECT_FALSE(answer.addItems);
}
