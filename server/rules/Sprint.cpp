#include "server/rules/Sprint.h"

#include "rules/account/AccountRows.h"
#include "rules/account/CharacterProcess.h"
#include "rules/account/LoginGiftRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/SprintAwards.h"
#include "server/Wording.h"

namespace server {

namespace {

constexpr int kDaysAway = 30;
constexpr uint32_t kWelcomeLetter = 614, kWelcomeLetters = 10;

/// One of the four calendars. `Taken` is the last day whose gift was taken.
struct Calendar {
    ParameterDefine Group;
    uint32_t* Taken = nullptr;
    int32_t LoginDays = 0;
    bool IsOpen = false;
};

std::vector<Calendar> CalendarsOf(Player& player) {
    using enum ParameterDefine;
    const AccountData& account = *player.Account();
    AccountExtensionData& extension = player.Extension();
    auto isOpen = [&](ParameterDefine totalDays) {
        return CharacterProcess::GetCreateRoleDays(player.Now, player.ResetTime(), account.CreateRoleTime) <=
               player.Parameter<int32_t>(totalDays);
    };
    std::vector<Calendar> calendars {{LoginDays_7_Day_LoginGift_GroupId, &extension.LoginDays_7_DayLoginGiftGet, account.LoginDays,
                                      isOpen(LoginDays_7_Day_LoginGift_TotalDays)},
                                     {LoginDays_30_Day_LoginGift_GroupId, &extension.LoginDays_30_DayLoginGiftGet, account.LoginDays,
                                      isOpen(LoginDays_30_Day_LoginGift_TotalDays)}};
    if (const Ref<VeteranReturnData> back = ReturnOf(player)) {
        const bool isRunning = player.Tables.VeteranReturns.IsRuning(player.Now);
        calendars.push_back({VeteranReturns_7_Day_LoginGift_GroupId, &back->DayLoginGiftGet_7, back->LoginDays, isRunning});
        calendars.push_back({VeteranReturns_30_Day_LoginGift_GroupId, &back->DayLoginGiftGet_30, back->LoginDays, isRunning});
    }
    return calendars;
}

void LoginDaysLoginGiftGet(Player& player, const C2M_LoginDaysLoginGiftGet& request, M2C_LoginDaysLoginGiftGet&) {
    using enum M2C_LoginDaysLoginGiftGet::ResultType;
    std::vector<Calendar> calendars = CalendarsOf(player);
    const auto calendar =
        std::ranges::find_if(calendars, [&](const Calendar& each) { return player.Parameter(each.Group) == request.GroupId; });
    Require(calendar != calendars.end(), NoDefGroupId);
    const Rows<LoginGiftSetting> gifts = Require(player.Tables.LoginGift.Find(request.GroupId), NoGroupXmls);
    Require(calendar->IsOpen, OverDay);
    const uint32_t before = *calendar->Taken;
    for (Row<LoginGiftSetting> gift : gifts) {
        if (std::cmp_less_equal(gift->GetOrder, before) || gift->GetOrder > calendar->LoginDays) continue;
        player.GrantItem(gift->ItemXid, gift->Amount);
        *calendar->Taken = std::max(*calendar->Taken, static_cast<uint32_t>(gift->GetOrder));
    }
    Require(*calendar->Taken > before, NoAwardGet);
}

void GetVeteranReturnsAward(Player& player, const C2M_GetVeteranReturnsAward&, M2C_GetVeteranReturnsAward&) {
    using enum M2C_GetVeteranReturnsAward::ResultType;
    VeteranReturnData& back = *Require(ReturnOf(player), DataError);
    Require(player.Tables.VeteranReturns.IsRuning(player.Now), DataError);
    Require(!back.ComeBack_Get, IsGet);
    back.ComeBack_Get = true;
    for (Row<TreasureSetting> part : player.Tables.Treasures.Find(player.Parameter(ParameterDefine::VeteranReturns_ComeBackTreasure)))
        player.Grant(part->ArticleType, part->ArticleId, part->ArticleAmount);
}

const Rules rules {LoginDaysLoginGiftGet, GetVeteranReturnsAward};

/// The quests of one kind of player, a few for each day.
struct Sprint {
    QuestPlaceType Place;
    std::map<uint32_t, uint32_t> QuestSettingRelationCollection::* Days;
    ParameterDefine FirstAward;
    int32_t QuestRecordData::* GetIndex;
};
constexpr Sprint kSprints[] {
    {QuestPlaceType::NoviceSprint, &QuestSettingRelationCollection::QuestNoviceSprintDay, ParameterDefine::NoviceSprintQuest_Award_1_Count,
     &QuestRecordData::QuestNoviceSprintGetIndex},
    {QuestPlaceType::VeteranReturns, &QuestSettingRelationCollection::QuestVeteranReturnsDay, ParameterDefine::VeteranReturns_Award_1_Count,
     &QuestRecordData::QuestVeteranReturnsGetIndex},
};

/// Null for other quests.
const Sprint* SprintOf(const QuestSetting& quest) {
    const auto sprint = std::ranges::find(kSprints, quest.PlaceType, &Sprint::Place);
    return sprint == std::end(kSprints) ? nullptr : &*sprint;
}

/// The player's day in the event, from 1 on; 0 if the event is not for the player.
int32_t DayIn(Player& player, const Sprint& sprint) {
    const Ref<VeteranReturnData> back = ReturnOf(player);
    const bool isNovice = sprint.Place == QuestPlaceType::NoviceSprint;
    if (!isNovice && !back) return 0;
    const DateTime begin = isNovice ? player.Account()->CreateRoleTime : back->CreateTime;
    return CharacterProcess::GetCreateRoleDays(player.Now, player.ResetTime(), begin);
}

}  // namespace

Ref<VeteranReturnData> ReturnOf(Player& player) {
    return Find(player.Get<M2C_LoadAccountExtension>()->VeteranReturns, &VeteranReturnData::TagId, player.Tables.VeteranReturns.Tag);
}

void WelcomeBack(Player& player) {
    const VeteranReturnsData& event = player.Tables.VeteranReturns;
    const DateTime lastVisit = player.Extension().CheckFirstLoginTime;
    Ref<VeteranReturnData> back = ReturnOf(player);
    const bool wasAway = lastVisit != DateTime() && lastVisit.AddDays(kDaysAway) <= player.Now;
    if (!back && wasAway && event.IsRuning(player.Now) && event.CanGetThis(player.Account()->CreateRoleTime, lastVisit)) {
        back = player.FindOrAdd(player.Get<M2C_LoadAccountExtension>()->VeteranReturns, &VeteranReturnData::TagId, event.Tag);
        back->CreateTime = player.Now;
        // Progress from before does not count for the return.
        player.Get<M2C_LoadQuest>()->Datas.RemoveIf([&](const Ref<QuestData>& record) {
            const Row<QuestSetting> quest = player.Tables.Quest.Find(record->QuestId);
            return quest &&
                   (quest->PlaceType == QuestPlaceType::VeteranReturns || quest->PlaceType == QuestPlaceType::NewReturnCall_Return);
        });
        player.Get<M2C_LoadQuest>()->RecordData->QuestVeteranReturnsGetIndex = 0;
        player.SendGift(GiftBoxType::Item, kWelcomeLetter, kWelcomeLetters, CaptionToken("Gifts.WelcomeBack"));
    }
    if (back) ++back->LoginDays;
}

bool CanDrawAsReturning(Player& player) {
    const Ref<VeteranReturnData> back = ReturnOf(player);
    return back && player.Now < back->CreateTime.AddHours(player.Tables.VeteranReturns.DrawShowHours);
}

bool HasDayCome(Player& player, const QuestSetting& quest) {
    const Sprint* sprint = SprintOf(quest);
    if (!sprint) return true;
    const auto& days = player.Tables.QuestSettingRelation.*sprint->Days;
    const auto day = days.find(quest.Id);
    return day != days.end() && std::cmp_less_equal(day->second, DayIn(player, *sprint));
}

void PayCountAwards(Player& player, const QuestSetting& quest) {
    const Sprint* sprint = SprintOf(quest);
    if (!sprint) return;
    const int64_t claimed = std::ranges::count_if(player.Get<M2C_LoadQuest>()->Datas, [&](const Ref<QuestData>& record) {
        const Row<QuestSetting> other = player.Tables.Quest.Find(record->QuestId);
        return record->IsGetAward && other && other->PlaceType == sprint->Place;
    });
    const auto awards = SprintAwards(player.Tables, sprint->FirstAward);
    int32_t& index = (*player.Get<M2C_LoadQuest>()->RecordData).*sprint->GetIndex;
    while (std::cmp_less(index, awards.size()) && awards[index].Count <= claimed) {
        player.GrantItem(awards[index].ItemId, awards[index].Amount);
        ++index;
    }
}

}  // namespace server
