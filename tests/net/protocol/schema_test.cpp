// Every message of the schema against the standard protocol-buffers library, which reads the same .proto files.
#include "net/protocol/fields.h"

#include <google/protobuf/compiler/importer.h>
#include <google/protobuf/descriptor_database.h>
#include <google/protobuf/dynamic_message.h>
#include <gtest/gtest.h>

#include <random>

#include "net/protocol/codec.h"
#include "net/protocol/statistics.h"

using namespace Protocol;
namespace standard = google::protobuf;

namespace {

class Schema : public testing::Test {
 protected:
  Schema() {
    m_tree.MapPath("", "src/net/protocol");
    for (const char* file : {"packet.proto", "database.proto"}) EXPECT_TRUE(m_pool.FindFileByName(file));
  }

  std::unique_ptr<standard::Message> MakeStandard(const MessageInfo& info) {
    const auto* type = m_pool.FindMessageTypeByName(std::string("Protocol.") + info.name);
    return std::unique_ptr<standard::Message>(m_factory.GetPrototype(type)->New());
  }

  uint64_t Number() { return m_chance() >> (m_chance() % 64); }
  std::string Text() { return std::string(Number() % 3 ? Number() % 20 : Number() % 300, char('a' + Number() % 26)); }

  // Both set all required fields and about half of the others, to something that a new message doesn't hold.
  void Fill(Protocol::Message& message) {
    for (const FieldInfo& field : message.Info().fields) {
      if (field.label != Label::Required && m_chance() % 2) continue;
      auto value = [&]() -> Value {
        if (field.kind == Kind::Enumeration) {
          const auto* all = field.enumeration->values;
          return all[m_chance() % field.enumeration->count].number;
        }
        if (field.kind == Kind::Bool) return true;
        if (field.kind < Kind::Enumeration) return int64_t(Number());
        if (field.kind != Kind::Message) return Text();
        Ref<Protocol::Message> inner(field.message->make());
        Fill(*inner);
        return Ref<Record>(inner);
      };
      if (field.label != Label::Repeated) {
        WriteField(message, field, value());
      } else {
        Values list(m_chance() % 4);
        for (Value& entry : list) entry = value();
        WriteField(message, field, list);
      }
    }
  }

  void Fill(standard::Message& message) {
    const auto* reflection = message.GetReflection();
    const auto* type = message.GetDescriptor();
    if (m_chance() % 4 == 0) reflection->MutableUnknownFields(&message)->AddVarint(9000, Number());
    for (int i = 0; i < type->field_count(); ++i) {
      const auto* field = type->field(i);
      for (int count = field->is_repeated() ? m_chance() % 4 : field->is_required() || m_chance() % 2; count-- > 0;) {
        auto set = [&](auto add, auto set, auto value) {
          if (field->is_repeated())
            (reflection->*add)(&message, field, value);
          else
            (reflection->*set)(&message, field, value);
        };
        using R = standard::Reflection;
        switch (field->cpp_type()) {
          case standard::FieldDescriptor::CPPTYPE_INT32:
            set(&R::AddInt32, &R::SetInt32, int32_t(Number() | 1));
            break;
          case standard::FieldDescriptor::CPPTYPE_UINT32:
            set(&R::AddUInt32, &R::SetUInt32, uint32_t(Number() | 1));
            break;
          case standard::FieldDescriptor::CPPTYPE_INT64:
            set(&R::AddInt64, &R::SetInt64, int64_t(Number() | 1));
            break;
          case standard::FieldDescriptor::CPPTYPE_UINT64:
            set(&R::AddUInt64, &R::SetUInt64, Number() | 1);
            break;
          case standard::FieldDescriptor::CPPTYPE_BOOL:
            set(&R::AddBool, &R::SetBool, true);
            break;
          case standard::FieldDescriptor::CPPTYPE_ENUM: {
            const auto* all = field->enum_type();
            const auto* value = all->value(m_chance() % all->value_count());
            if (field->is_optional() && value == field->default_value_enum()) break;
            set(&R::AddEnum, &R::SetEnum, value);
            break;
          }
          case standard::FieldDescriptor::CPPTYPE_STRING:
            set(&R::AddString, &R::SetString, "x" + Text());
            break;
          default:
            Fill(*(field->is_repeated() ? reflection->AddMessage(&message, field)
                                        : reflection->MutableMessage(&message, field)));
        }
      }
    }
  }

  std::mt19937_64 m_chance{7};

 private:
  standard::compiler::DiskSourceTree m_tree;
  standard::DescriptorPoolDatabase m_built_in{*standard::DescriptorPool::generated_pool()};
  standard::compiler::SourceTreeDescriptorDatabase m_database{&m_tree, &m_built_in};
  standard::DescriptorPool m_pool{&m_database};
  standard::DynamicMessageFactory m_factory{&m_pool};
};

}  // namespace

TEST_F(Schema, StandardLibraryReadsEveryMessage) {
  for (const MessageInfo* info : AllMessages()) {
    SCOPED_TRACE(info->name);
    for (int round = 0; round < 5; ++round) {
      Ref<Protocol::Message> ours(info->make());
      Fill(*ours);
      std::string bytes, reason;
      ASSERT_TRUE(Encode(*ours, bytes, reason)) << reason;
      auto theirs = MakeStandard(*info);
      ASSERT_TRUE(theirs->ParsePartialFromString(bytes));
      theirs->DiscardUnknownFields();
      ASSERT_EQ(theirs->SerializePartialAsString(), bytes);
    }
  }
}

TEST_F(Schema, EveryMessageReadsWhatTheStandardLibraryWrites) {
  for (const MessageInfo* info : AllMessages()) {
    SCOPED_TRACE(info->name);
    for (int round = 0; round < 5; ++round) {
      auto theirs = MakeStandard(*info);
      Fill(*theirs);
      const std::string bytes = theirs->SerializePartialAsString();
      Ref<Protocol::Message> ours(info->make());
      std::string again, reason;
      ASSERT_TRUE(Decode(bytes, *ours, reason)) << reason;
      ASSERT_TRUE(Encode(*ours, again, reason)) << reason;
      ASSERT_EQ(again, bytes);
    }
  }
}

// Tables and flag sets count on from the first of a family.
TEST(Statistics, EveryNumberedOneHasItsOwnNumber) {
  struct Family {
    int32_t first;
    const char* first_name;
    int32_t last;
    const char* last_name;
  };
  constexpr Family families[] = {
      {111, "GiftBag_1", 125, "GiftBag_15"},
      {146, "SevenDayTaskAward_1", 152, "SevenDayTaskAward_7"},
      {162, "Lottery_Specail_Limit1", 166, "Lottery_Specail_Limit5"},
      {294, "Daily_Gift_Bag1", 303, "Daily_Gift_Bag10"},
      {330, "Daily_Goods1_Count", 344, "Daily_Goods15_Count"},
      {346, "Daily_HeroGacha_LimitIndex1", 350, "Daily_HeroGacha_LimitIndex5"},
      {352, "Daily_Rank_Goods_1", 366, "Daily_Rank_Goods_15"},
      {420, "Week_Gift_Bag1", 429, "Week_Gift_Bag10"},
      {440, "Week_Goods1_Count", 469, "Week_Goods30_Count"},
      {500, "Activity_Arg1", 549, "Activity_Arg50"},
      {601, "GiftBag_16", 615, "GiftBag_30"},
      {616, "ReedeemCode1", 620, "ReedeemCode5"},
      {621, "RebackAchievementIndex1", 635, "RebackAchievementIndex15"},
      {650, "PvpEventStat1", 654, "PvpEventStat5"},
      {665, "BuyScrollCount1", 685, "BuyScrollCount21"},
      {686, "HeroGachaRarityTimeIndex1", 690, "HeroGachaRarityTimeIndex5"},
      {691, "HeroGachaRarityLuckyIndex1", 695, "HeroGachaRarityLuckyIndex5"},
      {696, "BackGroundId1", 700, "BackGroundId5"},
      {720, "RankGoods_1", 734, "RankGoods_15"},
      {740, "ConsumeItem_1", 744, "ConsumeItem_5"},
      {750, "NpcKill_1", 754, "NpcKill_5"},
  };
  const EnumerationInfo& statistics = Describe(StatisticsType());
  for (const Family& family : families) {
    EXPECT_EQ(statistics.NameOf(family.first), family.first_name);
    EXPECT_EQ(statistics.NameOf(family.last), family.last_name);
    for (int32_t type = family.first; type < family.last; ++type) EXPECT_TRUE(statistics.Declares(type)) << type;
  }
}
