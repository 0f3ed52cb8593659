#include "network/ProtocolHandler.h"
#include "protocol/Arrives.h"
#include "protocol/Equips.h"
#include "protocol/Heroes.h"
#include "protocol/Login.h"
#include "protocol/Raids.h"
#include "server/Samples.h"
#include "state/LoginData.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/DesignationManager.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/ShopManager.h"
#include "tests/driver/BareClient.h"
#include "tests/state/StrangeMessages.h"

using namespace game;
using namespace game::tests;

namespace {

constexpr int64_t kNoSuchRow = 987'654'321, kHero = 10003;

struct Shape {
    const char* Name;
    int Depth;       // records inside this many others are null
    int Length;      // of all lists; -1 for null
    int64_t Number;  // of all ids and amounts
    bool Succeeds = true;
    bool KnowsRows = false;  // the fields in `kRows` take their values from there
    DateTime Time = server::kSampleTime;
};
const Shape kShapes[] {
    {"nothing but null", 0, -1, 0},
    {"lists of null", 0, 2, kNoSuchRow},
    {"records without lists", 9, -1, kNoSuchRow},
    {"null in the records", 1, 1, kNoSuchRow},
    {"null in the records of a hero", 1, 1, kHero},
    {"null in the records of records", 2, 1, 1},
    {"rows that do not exist", 9, 1, kNoSuchRow},
    {"a refusal with null", 0, 1, 0, false},
    {"less than nothing", 9, 1, -1, true, true},
    {"levels that no table knows", 9, 1, INT32_MAX, true, true},
    {"times that were never set", 9, 1, 1, true, false, DateTime()},
    {"times at the end of the calendar", 9, 1, 1, true, false, DateTime(DateTime::MaxTicks)},
};
const std::map<std::string_view, int64_t> kRows {{"HeroId", kHero}, {"SkillId", 1000301}, {"EquipId", 30101}, {"SetId", 1}};

class ShapedMaker final : public MessageMaker {
public:
    explicit ShapedMaker(const Shape& shape) : _shape(shape) {}

private:
    Shape _shape;

    bool HasRecord(int depth) override { return depth < _shape.Depth; }
    int ListLength(int) override { return _shape.Length; }
    int64_t Number() override {
        const auto row = kRows.find(Field());
        return _shape.KnowsRows && row != kRows.end() ? row->second : _shape.Number;
    }
    Text Words() override { return {}; }
    DateTime Time() override { return _shape.Time; }
    Guid Id() override { return Guid::NewGuid(); }
    int64_t Member(const TypeInfo& enumeration, int) override {
        if (!_shape.Succeeds) return enumeration.Members.back().Value;
        int64_t success = 0;
        ParseMember(enumeration, "Success", success);
        return success;
    }
};

Text ShortName(const TypeInfo& message) {
    return Text(message.Name).Split(".M2C_").Last();
}

}  // namespace

TEST(AllHandlers, CoverEveryServerMessageWithFewExceptions) {
    // The network handles the first itself. The client has no use for the others.
    const Array<const TypeInfo*> without {&TypeOf<M2C_ClientReconnect>(), &TypeOf<M2C_LoadRaidContribution>(),
                                          &TypeOf<M2C_UpdateRaidContribution>(), &TypeOf<M2C_UpdateArriveBoss>()};
    for (const TypeInfo* message : ServerMessages())
        EXPECT_EQ(!IProtocolHandler::Find(*message), without.Contains(message)) << message->Name;
}

TEST_F(BareClient, NullEntriesAreDroppedFromListsUnlessPlacesCount) {
    const auto hero = New<HeroData>({.Skills = {New<HeroSkill>({.SkillId = 1}), nullptr, New<HeroSkill>({.SkillId = 2})}});
    const auto piece = New<EquipData>({.Enchants = {nullptr, New<EquipEnchantData>()}});
    const auto heroes = New<M2C_LoadHero>({.Heros = {nullptr, hero, nullptr}});
    const auto pieces = New<M2C_LoadEquip>({.Datas = {piece, nullptr}});
    Deliver(heroes), Deliver(pieces);
    EXPECT_EQ(heroes->Heros, Array {hero});
    EXPECT_EQ(hero->Skills.Count(), 2u);
    EXPECT_EQ(hero->Skills.Last()->SkillId, 2u);
    EXPECT_EQ(pieces->Datas, Array {piece});
    EXPECT_EQ(piece->Enchants.Count(), 2u);
}

TEST_F(BareClient, NoIncompleteOrExtremeMessageBreaksTheClient) {
    LoadSampleTables();
    for (const TypeInfo* message : ServerMessages()) {
        LogInAnew();
        ASSERT_TRUE(WaitToLoginDataReady().IsDone());
        for (const Shape& shape : kShapes) {
            SCOPED_TRACE(Format("{0}: {1}", message->Name, shape.Name).View());
            EXPECT_NO_THROW(Deliver(ShapedMaker(shape).Make(*message)));
            EXPECT_NO_THROW(AskManagers());
            for (const LogLine& line : Engine.TakeLog()) EXPECT_NE(line.Level, LogLevel::Error) << line.Message;
        }
    }
}

TEST_F(BareClient, OnlySomeRefusalsLeaveTheirRecords) {
    LoadSampleTables();
    std::set<Text> applied;
    for (const TypeInfo* type : ServerMessages()) {
        if (!type->FindField("Result") && !type->FindField("result")) continue;
        LogInAnew();
        const Ref<ProtocolBase> refusal = ShapedMaker({"a full refusal", 9, 1, kNoSuchRow, false}).Make(*type);
        Deliver(refusal);
        server::ForEachRef(refusal, [&](const AnyRef& record) {
            if (IsHeld(record)) applied.insert(ShortName(*type));
        });
    }
    EXPECT_EQ(applied, (std::set<Text> {"ActivityDialogRecordAdd", "ArriveStory", "BattleEnd", "BuyMonthlyActivityLevel",
                                        "CreateArriveBossBattle", "FinishArriveBook", "GetDeleteGift", "GetMonthlyActivityReward",
                                        "GetRaidReward", "JoinRaid", "OpenWndLoadPVP", "SkipArriveBoss", "VerifyArriveBossBattle"}));
}

TEST_F(BareClient, EveryRewardIsAppliedAndSubscribersAreToldInAFixedOrder) {
    const Text reward = "coins items quests ";
    const std::map<std::string_view, Text> orders {
        {"AddAP", reward + "stamina "},
        {"BattleEnd", "account stamina " + reward},
        {"BuyMonthlyActivityLevel", "coins shop " + reward + "quests charges "},
        {"BuyShopProduct", "shop stamina " + reward + "charges "},
        {"CreateGuild", "coins quests "},
        {"DonateGuild", "coins quests titles "},
        {"EndRaid", "account stamina " + reward},
        {"EquipStrengthen", reward + "coins quests "},
        {"ExploreEnd", "explores " + reward},
        {"GetAllGift", reward + "stamina "},
        {"HeroStrengthen", "coins " + reward},
        {"IAPResult", "stamina " + reward + "charges shop " + reward + "charges "},
        {"VoteTarget", "coins charges " + reward},
    };
    LoadSampleTables();
    Text heard = "";
    Owner subscriber;
    auto listen = [&](Event<>& event, Text word) { event.Add({&subscriber, [&heard, word] { heard += word; }}); };
    listen(Service<Character>().UpdateAction, "account ");
    listen(Service<AccountChargeManager>().UpdateAction, "charges ");
    listen(CoinManager::UpdateCoinAction, "coins ");
    listen(Service<ExploreManager>().UpdateAction, "explores ");
    listen(Service<ItemManager>().UpdateAction, "items ");
    listen(Service<ShopManager>().UpdateAction, "shop ");
    listen(FatigueManager::UpdateAction, "stamina ");
    listen(Service<DesignationManager>().UpdateAction, "titles ");
    Service<QuestManager>().ShowCompleteCal.Add({&subscriber, [&](const Array<Row<QuestSetting>>&) { heard += "quests "; }});

    size_t compared = 0;
    for (const TypeInfo* type : ServerMessages()) {
        const auto order = orders.find(ShortName(*type).View());
        if (order == orders.end() && !type->FindField("CreateItemUpdateData")) continue;
        LogInAnew();
        heard = "";
        Deliver(ShapedMaker({"a full success", 9, 1, kNoSuchRow}).Make(*type));
        if (order == orders.end()) {
            EXPECT_TRUE(heard.Contains(reward)) << type->Name;
        } else {
            EXPECT_EQ(heard, order->second) << type->Name;
            ++compared;
        }
    }
    EXPECT_EQ(compared, orders.size());
}
