#include "libs/network/ProtocolSerializer.h"
#include "libs/utilities/Format.h"
#include "protocol/Battles.h"
#include "protocol/DamageBattles.h"
#include "protocol/Raids.h"
#include "protocol/records/Coins.h"
#include "protocol/records/GuildWars.h"
#include "protocol/records/Purchases.h"
#include "tests/protocol/ServerHash.h"

#include <gtest/gtest.h>

namespace {

using namespace protocol;

DateTime Day(int day, int hour = 0) {
    return DateTime((TimeSpan::Days(day) + TimeSpan::Hours(hour)).Ticks);
}

TEST(Catalogue, FitsTheServer) {
    Network::ProtocolSerializer serializer {Network::ProtocolSerializerOptions()};
    EXPECT_EQ(serializer.ProtocolHash(), kServerHash)
        << Format("It is 0x{0:X8} now: see tests/protocol/ServerHash.h.", serializer.ProtocolHash());

    for (const TypeInfo* type : AllTypes()) {
        auto message = Ref<ProtocolBase>::From(AnyRef::Make(*type));
        if (!message) continue;
        auto received = serializer.DeserializePayloadOnly(serializer.SerializePayloadOnly(message));
        EXPECT_EQ(Network::ToString(received), Network::ToString(message));
    }
}

/// Goes by the room that the fields leave, so a small one can hide in the padding.
TEST(Catalogue, DescribesEveryField) {
    auto roundUp = [](size_t end, size_t align) { return (end + align - 1) / align * align; };
    for (const TypeInfo* type : AllTypes()) {
        if (!type->IsA(TypeOf<ProtocolBase>())) continue;
        std::vector<FieldInfo> fields(type->Fields.begin(), type->Fields.end());
        std::ranges::sort(fields, {}, &FieldInfo::Offset);
        const size_t baseSize = type->Base ? type->Base().Size : 0;
        size_t end = baseSize > 1 ? baseSize : 0;  // an empty base takes no room
        bool hasGap = false;
        for (const FieldInfo& field : fields) {
            hasGap |= field.Offset > roundUp(end, field.Type().Align);
            end = field.Offset + field.Type().Size;
        }
        hasGap |= type->Size > std::max<size_t>(roundUp(end, type->Align), 1);
        EXPECT_FALSE(hasGap) << type->Name << " has a field that its FIELDS lack, so it is never sent.";
    }
}

TEST(Catalogue, RecordsExtendOthers) {
    auto boss = New<GuildWarBossData>({.SerialNo = 3, .Res = 20});
    auto client = New<GuildWarBossClient>({*boss});
    EXPECT_EQ(client->Res, 20u);
    EXPECT_TRUE(client->Dmgs.IsNull());

    auto explore = New<GuildWarExploreData>({.ExploreId = 7});
    explore->ReservationsAmount = 2;
    EXPECT_EQ(Ref<IExploreData>(explore)->ReservationsAmount, 2);
}

TEST(Coins, PointsArePaidFromThePurchasesInOrder) {
    auto purchase = [](uint8_t id, uint32_t buy, uint32_t used, DateTime end = {}) {
        return New<AccountChargeData>({.Id = {{id}}, .BuyPoint = buy, .EndTime = end, .UsedPoint = used});
    };
    Array<Ref<AccountChargeData>> datas {purchase(1, 10, 5), purchase(2, 90, 1, Day(99)), purchase(3, 5, 0, Day(101))};
    uint32_t used = 99;
    EXPECT_EQ(AccountChargeExtensions::CalcChargePoint(datas, Day(100), 0, nullptr, used), 10u);
    EXPECT_EQ(used, 6u);

    AccountChargeExtensions::Updates updates;
    EXPECT_EQ(AccountChargeExtensions::CalcChargePoint(datas, Day(100), 7, &updates, used), 3u);
    EXPECT_EQ(used, 13u);
    EXPECT_EQ(datas[0]->UsedPoint, 10u);
    EXPECT_EQ(datas[2]->UsedPoint, 2u);
    EXPECT_EQ(updates.size(), 2u);
}

TEST(Purchases, AllowOneChargeRewardAGameDay) {
    constexpr int TimeZone = 8;
    EXPECT_TRUE(ChargeRewardData().CanCharge(Day(50), TimeZone));
    ChargeRewardData data {.LastChargeTime = Day(50, 14)};
    EXPECT_FALSE(data.CanCharge(Day(50, 15), TimeZone));
    EXPECT_TRUE(data.CanCharge(Day(50, 16), TimeZone));
}

TEST(Raids, AnEmptyFilterAndAFullOneMeanAll) {
    using enum RaidFilterHelpType;
    using Filter = Array<RaidFilterHelpType>;
    const std::pair<Filter, Filter> cases[] {
        {nullptr, {All}}, {Empty, {All}}, {{Guild}, {Guild}}, {{World, Guild}, {All}}, {{Guild, All}, {All}},
    };
    for (auto& [values, expected] : cases) EXPECT_EQ(C2M_GetRaidList {.FilterHelps = values}.safeFilterHelps(), expected);
}

TEST(Battles, ReplaysKeepWhatBattlesBetweenPlayersNeed) {
    CreateBattleData data {.Seed = 5, .Kind = BattleKind::Raid, .Parameter1 = 2, .Parameter2 = 1, .Team = 4};
    data.HeroWaves = {New<HeroWave>()};
    auto replay = data.ToPVPStoreData()->ToBattleData();
    EXPECT_EQ(std::tuple(replay->Seed, replay->Kind, replay->Parameter1, replay->Parameter2, replay->Team),
              std::tuple(5, BattleKind::PVP, 2u, 1u, 0u));
    EXPECT_EQ(replay->HeroWaves, data.HeroWaves);
}

}  // namespace
