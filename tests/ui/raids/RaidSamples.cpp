#include "tests/ui/raids/RaidSamples.h"

#include "core/Tables.h"
#include "server/GameServer.h"
#include "server/Player.h"

namespace game {

Ref<RaidClient> SampleRaid(SampleClient& client, uint32_t players, bool isKilled) {
    static constexpr const char* kNames[] {"Nettle", "Bramble", "Marigold", "Fern", "Old <b>Tom", "Wick", "Sorrel", "Ash"};
    const DateTime now = client.Server.Now();
    auto raid = New<RaidClient>();
    raid->SettingId = 2;
    raid->StartTime = now - TimeSpan::Minutes(47);
    if (isKilled) raid->KillTime = now;
    for (uint32_t i = 0; i < players; ++i) {
        const bool isSelf = i == 1;
        raid->Dmgs.Add(New<RaidDmgData>({.AccountId = isSelf ? client.Server.Player().Id() : client.Server.Player().NewId(),
                                         .Level = static_cast<int32_t>(28 + i),
                                         .DisplayName = isSelf ? "Ann" : kNames[i % std::size(kNames)],
                                         .MainHeroBookId = 10001 + i,
                                         .MainStickersId = i == 2 ? 21 : (10001 + i) * 10,
                                         .AtkCount = static_cast<int32_t>(i % 4 + 1),
                                         .Dmg = i < 3 ? 1000000 : 1000000 + int64_t {i} * 52000}));
    }
    raid->AccountId = raid->Dmgs.First()->AccountId;
    return raid;
}

Ref<RaidRewardData> SampleRewards() {
    auto data = New<RaidRewardData>();
    auto add = [&](uint32_t item, BoxKind box, LabelKind label) {
        data->ShowResult.Add(New<ShowGetResult>({.ShowId = item, .ShowAmount = item % 9 + 1, .Box = box, .Label = label}));
    };
    add(201, BoxKind::Copper, LabelKind::Join);
    add(211, BoxKind::Copper, LabelKind::Find);
    add(102, BoxKind::Rainbow, LabelKind::Find);
    add(112, BoxKind::Gold, LabelKind::Kill);
    add(401, BoxKind::Silver, LabelKind::Second);
    return data;
}

}  // namespace game
