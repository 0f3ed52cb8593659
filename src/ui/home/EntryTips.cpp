#include "ui/home/EntryTips.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/AccountRows.h"
#include "rules/account/LoginGiftRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/purchases/IAPRows.h"
#include "rules/residents/ResidentRows.h"
#include "settings/ParameterSetting.h"
#include "settings/SmallRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/BannerManager.h"
#include "state/managers/Character.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/GiftBoxManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/VIPManager.h"
#include "state/quests/QuestCal.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/news/GetApWnd.h"
#include "ui/residents/ResidentFacts.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

namespace {

using Parameter = ParameterDefine;
constexpr uint32_t kTimeLeft = 2026;

bool IsInGuild() {
    return UnlockSystemWnd::IsWndOpen(WndOpenType::公會) && Service<GuildManager>().HaveGuild();
}

int32_t NoviceDays() {
    return std::max({GetParameter(Parameter::NoviceSprintQuest_TotalDays), GetParameter(Parameter::LoginDays_7_Day_LoginGift_TotalDays),
                     GetParameter(Parameter::LoginDays_30_Day_LoginGift_TotalDays)});
}

bool IsLoginGiftDue(Parameter calendar, int32_t loginDays) {
    const auto group = GetParameter<uint32_t>(calendar);
    const int64_t taken = Service<AccountExtensionManager>().GetLoginDaysDayLoginGiftGet(group);
    return std::ranges::any_of(Tables().LoginGift.Find(group),
                               [&](Row<LoginGiftSetting> gift) { return gift->GetOrder > taken && gift->GetOrder <= loginDays; });
}

}  // namespace

int32_t EntryTips::Quests() {
    using enum QuestCal::QuestShowTabType;
    int32_t count = 0;
    for (auto tab : {Normal, Daily, Activity, Achievement, GrowthFund})
        count += Service<QuestCal>().GetShowTipNum(tab, GData::ServerTime());
    return count;
}

bool EntryTips::Explore() {
    if (!UnlockSystemWnd::IsWndOpen(WndOpenType::探索)) return false;
    return std::ranges::any_of(Service<ExploreManager>().Datas(), [](const Ref<ExploreData>& data) {
        return ExploreManager::IsRunEndExplore(GData::ServerTime(), Tables().Explore.Find(data->ExploreId), data);
    });
}

bool EntryTips::GiftBox() {
    const GiftBoxManager& gifts = Service<GiftBoxManager>();
    return !gifts.GetSystemDataNotGet().IsEmpty() || !gifts.GetDataNotGet(GData::ServerTime()).IsEmpty();
}

bool EntryTips::Resident() {
    return std::ranges::any_of(Tables().Resident.All(), [](Row<ResidentSetting> room) {
        ObjBtnCDTimeSet timer;
        timer.SetTimeText(room, GData::ServerTime());
        return timer.CanGetAward;
    });
}

bool EntryTips::Guild() {
    if (!IsInGuild()) return false;
    // The login brings no members: until the guild is opened, the player counts as one who has not been there today.
    return !Service<GuildManager>().IsCheckIn(OwnMember(), GData::ServerTime(), ResetTime()) || CanPokeAnyone();
}

bool EntryTips::GuildWar() {
    return IsInGuild() && GetParameter(Parameter::GuildWarBtnShow) == 1 && IsGuildWarOpen(GData::ServerTime());
}

EntryTips::FreeStamina EntryTips::GetAP() {
    const Ref<PlayerGetAPWithTime> schedule = GetApWnd::Schedule();
    if (!schedule) return {};
    FreeStamina stamina {.ShowTag = schedule->showTag};
    int32_t number = 0;
    for (const PlayerGetAPData& gift : schedule->getApDatas) {
        ++number;
        if (GetApWnd::StateOf(gift, number) == M2C_GetDailyAP::ResultType::Success) stamina.CanGet = true;
    }
    return stamina;
}

bool EntryTips::ActiveNoviceSprintQuestBtn() {
    return Service<Character>().CreateRoleDays() <= NoviceDays();
}

bool EntryTips::NoviceSprint() {
    const int32_t days = Service<Character>().LoginDays();
    return Service<QuestCal>().GetShowTipForNoviceSprintAll(GData::ServerTime()) ||
           IsLoginGiftDue(Parameter::LoginDays_7_Day_LoginGift_GroupId, days) ||
           IsLoginGiftDue(Parameter::LoginDays_30_Day_LoginGift_GroupId, days);
}

Text EntryTips::NoviceSprintTime() {
    const int32_t daysLeft = NoviceDays() - Service<Character>().CreateRoleDays();
    if (daysLeft > 0) return GetString(kTimeLeft) + TimeLeftText(TimeSpan::Days(daysLeft));
    return TimeLeft(NextReset(Period::Daily, GData::ServerTime(), ResetTime()));
}

bool EntryTips::ActiveVeteranReturnsBtn() {
    return Tables().VeteranReturns.IsRuning(GData::ServerTime()) && Service<AccountExtensionManager>().HaveVeteranReturn();
}

bool EntryTips::VeteranReturns() {
    const int32_t days = Service<AccountExtensionManager>().VeteranReturnsLoginDays();
    return Service<QuestCal>().GetShowTipForVeteranReturnsAll(GData::ServerTime()) ||
           IsLoginGiftDue(Parameter::VeteranReturns_7_Day_LoginGift_GroupId, days) ||
           IsLoginGiftDue(Parameter::VeteranReturns_30_Day_LoginGift_GroupId, days);
}

Row<ActivityRewardGroupSetting> EntryTips::ActiveNewReturnCallBtn() {
    for (Row<ActivityRewardGroupSetting> event : Tables().ActivityRewardSettingGroup.GetActivities(ActivityTargetType::NewReturnCall)) {
        if (event->Open && event->IsTimeOpen(GData::ServerTime()) && Tables().ActivityRewardNewReturnCalls.Find(event->Id)) return event;
    }
    return {};
}

Text EntryTips::TimeLeft(DateTime end) {
    const DateTime now = GData::ServerTime();
    return GetString(kTimeLeft) + (end < now ? Text("-") : TimeLeftText(end - now, {.Seconds = kUnderAMinute}));
}

Ref<BannerActivityListData> EntryTips::Questionnaire() {
    Ref<BannerActivityListData> earliest;
    for (const Ref<BannerActivityListData>& banner : Service<BannerManager>().ActivityListDatas()) {
        const bool fits = banner->GoTo == BannerActivityListData::GoToType::網址轉跳 && banner->OtherPar.StartsWith("問卷#") &&
                          InWindow(GData::ServerTime(), banner->StartTime, banner->EndTime, Bounds::Literal);
        if (fits && (!earliest || banner->StartTime < earliest->StartTime)) earliest = banner;
    }
    return earliest;
}

Array<Row<IAPSetting>> EntryTips::EndingMonthCards() {
    Array<Row<IAPSetting>> cards;
    const int32_t hintDays = GetParameter(Parameter::MonthCardHintDays);
    if (hintDays < 1) return cards;
    const DateTime now = GData::ServerTime();
    for (const Ref<VIPData>& owned : Service<VIPManager>().Datas()) {
        Row<IAPSetting> card = IAPShopManager::GetIAPSetting(owned->IAPId);
        if (!card || card->Effect != IAPEffect::MonthCard || !card->OnSale(now)) continue;
        const double daysLeft = (VIPManager::GetExpireTime(owned, now, card->VIPEffectDay(), /*hasProtect=*/false) - now).TotalDays();
        if (daysLeft >= 0 && daysLeft <= hintDays && !PlayerPrefsManager::Get_NoShowIAPBuyNoteWnd(card->Id)) cards.Add(card);
    }
    return cards;
}

}  // namespace game
