#include "protocol/LoginGifts.h"

#include "protocol/Guides.h"
#include "rules/account/LoginGiftProcess.h"
#include "rules/account/LoginGiftRows.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/rules/Login.h"

namespace server {
namespace {

DateTime Tomorrow(Player& player) {
    return LoginGiftProcess::GetNexUpdateTime(player.Now, player.ResetTime());
}

/// False when none is due.
bool GiveNextGift(Player& player, const LoginGiftOpenData& calendar) {
    const Rows<LoginGiftSetting> gifts = player.Tables.LoginGift.Find(calendar.GroupId);
    if (gifts.IsEmpty() || !InWindow(player.Now, calendar.StartTime, calendar.EndTime)) return false;
    LoginGiftData& progress = *player.FindOrAdd(player.Get<M2C_LoadLoginGift>()->Datas, &LoginGiftData::GroupId, calendar.GroupId);
    const bool isThrough = std::cmp_greater_equal(progress.LoginGiftCount, gifts.Count());
    if (player.Now < progress.LoginGiftTime || (isThrough && !calendar.IsCycle)) return false;
    progress.LoginGiftCount = isThrough ? 1 : progress.LoginGiftCount + 1;
    progress.LoginGiftTime = Tomorrow(player);
    for (Row<LoginGiftSetting> gift : gifts) {
        if (gift->GetOrder == progress.LoginGiftCount) player.GrantItem(gift->ItemXid, gift->Amount);
    }
    return true;
}

/// Returns the calendars that had a gift; none before the end of the tutorial.
Array<uint32_t> GiveDueGifts(Player& player) {
    Array<uint32_t> groups = Empty;
    if ((player.Get<M2C_LoadGuide>()->GuideData->MainGuideFlag & MainGuideFlagType::Battle_2) == MainGuideFlagType::None) return groups;
    for (const Ref<LoginGiftOpenData>& calendar : player.Get<M2C_LoadLoginGift>()->OpenDatas) {
        if (GiveNextGift(player, *calendar)) groups.Add(calendar->GroupId);
    }
    return groups;
}

void GiveLoginGifts(Player& player, LoginResultData& result) {
    // The client shows an end, so calendars that repeat always have four weeks left.
    for (const Ref<LoginGiftOpenData>& calendar : player.Get<M2C_LoadLoginGift>()->OpenDatas) {
        if (calendar->IsCycle) calendar->EndTime = Tomorrow(player).AddDays(28);
    }
    result.LoginGiftTargets = GiveDueGifts(player);
}

void RewordCalendars(Player& player) {
    for (const Ref<LoginGiftOpenData>& calendar : player.Get<M2C_LoadLoginGift>()->OpenDatas) {
        Reword(player, calendar->Title);
        Reword(player, calendar->Comment);
    }
}

void CrossDayRefreshLoginGift(Player& player, const C2M_CrossDayRefreshLoginGift&, M2C_CrossDayRefreshLoginGift&) {
    Require(!GiveDueGifts(player).IsEmpty(), CrossDayRefreshLoginGiftResultType::NoLoginGiftCanGet);
}

// The next gift of every sample player is due tomorrow, so that its first login leads straight home.
void OpenCalendars(Player& player, Sample sample) {
    auto open = [&](LoginGiftOpenData calendar, int days, int32_t taken) {
        calendar.StartTime = Tomorrow(player).AddDays(-7);
        calendar.EndTime = Tomorrow(player).AddDays(days);
        calendar.Logo = Format("LoginGift/logo_{0}", calendar.GroupId);
        calendar.Background = Format("LoginGift/bg_{0}", calendar.GroupId);
        player.Get<M2C_LoadLoginGift>()->OpenDatas.Add(New(calendar));
        player.Get<M2C_LoadLoginGift>()->Datas.Add(New<LoginGiftData>({.AccountId = player.Id(),
                                                                       .GroupId = calendar.GroupId,
                                                                       .LoginGiftTime = Tomorrow(player),
                                                                       .LoginGiftCount = sample == Sample::New ? 1 : taken}));
    };
    open({.GroupId = 2, .Title = "The Keeper's Calendar", .IsCycle = true, .Comment = "A gift for every day you drop by."}, 28, 5);
    open({.GroupId = 3, .Title = "Seven Festival Nights", .PicId = 10003, .Comment = "Hibana has a surprise for each night."}, 21, 2);
}

const Rules rules {CrossDayRefreshLoginGift};
const OnLogin onLogin {GiveLoginGifts};
const OnLanguage reword {RewordCalendars};
const OnSample onSample {OpenCalendars};

}  // namespace
}  // namespace server
