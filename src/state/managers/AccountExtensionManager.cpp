#include "state/managers/AccountExtensionManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/account/AccountRows.h"
#include "rules/account/CharacterProcess.h"
#include "settings/ParameterSetting.h"
#include "state/StoredJson.h"

namespace game {

static const ManagerService<AccountExtensionManager> service;

void AccountExtensionManager::LoadData(const Ref<AccountExtensionData>& data, const Array<Ref<VeteranReturnData>>& veteranReturns,
                                       const Array<Ref<AccountLimitData>>& accountLimits,
                                       const Array<Ref<MainWndAniSetData>>& mainWndAniSets) {
    UpdateData(data);
    _veteranReturns.Load(veteranReturns);
    UpdateData(accountLimits);
    UpdateData(mainWndAniSets);
    SetReady();
}

void AccountExtensionManager::UpdateData(const Ref<AccountExtensionData>& data) {
    if (data) _data = data;
}

void AccountExtensionManager::UpdateData(const Array<Ref<VeteranReturnData>>& datas) {
    _veteranReturns.Update(datas);
}

void AccountExtensionManager::UpdateData(const Array<Ref<AccountLimitData>>& datas) {
    _limits.Update(datas);
}

void AccountExtensionManager::UpdateData(const Array<Ref<MainWndAniSetData>>& datas) {
    _aniSets.Update(datas);
}

const AccountExtensionData& AccountExtensionManager::Record() const {
    static const AccountExtensionData none;
    return _data ? *_data : none;
}

DateTime AccountExtensionManager::GuildLimitTime() const {
    return _data ? _data->GuildLimitTime : GData::ServerTime();
}

DateTime AccountExtensionManager::NextRenameTime() const {
    return _data ? _data->NextRenameTime : GData::ServerTime();
}

Array<uint32_t> AccountExtensionManager::GetGuildStickersUse() const {
    return FromStoredJson<Array<uint32_t>>(Record().GuildStickersUse);
}

uint32_t AccountExtensionManager::GetLoginDaysDayLoginGiftGet(uint32_t groupId) const {
    using enum ParameterDefine;
    const std::pair<ParameterDefine, uint32_t> groups[] {
        {LoginDays_7_Day_LoginGift_GroupId, Record().LoginDays_7_DayLoginGiftGet},
        {LoginDays_30_Day_LoginGift_GroupId, Record().LoginDays_30_DayLoginGiftGet},
        {VeteranReturns_7_Day_LoginGift_GroupId, VeteranReturn().DayLoginGiftGet_7},
        {VeteranReturns_30_Day_LoginGift_GroupId, VeteranReturn().DayLoginGiftGet_30},
    };
    for (auto [group, taken] : groups) {
        if (GetParameter<uint32_t>(group) == groupId) return taken;
    }
    return 0;
}

bool AccountExtensionManager::CheckSetAwardSetFlagHave(int32_t flagIndex) const {
    return CharacterProcess::CheckSetAwardFlagHave(Record().SetAwarSetFlag, flagIndex);
}

bool AccountExtensionManager::CheckSetAwardGetFlagHave(int32_t flagIndex) const {
    return CharacterProcess::CheckSetAwardFlagHave(Record().SetAwarGetFlag, flagIndex);
}

bool AccountExtensionManager::IsAccountLimit(AccountLimitType type, DateTime utcNow, DateTime& limitTime) const {
    limitTime = _limits.ValueOf(type, &AccountLimitData::LimitTime);
    return limitTime > utcNow;
}

int32_t AccountExtensionManager::Main_Touch_Daily_Amount() const {
    if (!_data) return 0;
    const bool isNewDay = HasReset(Period::Daily, _data->MainTouchDailyUpdateTime, GData::ServerTime(), ResetTime());
    return isNewDay ? GetParameter(ParameterDefine::Main_Touch_Amount) : _data->MainTouchDailyAmount;
}

Array<Ref<MainWndAniSetData>> AccountExtensionManager::GetMainWndAniSet() const {
    if (_aniSets.Count() > 0) return _aniSets.All();
    // An account without such records may have its sets as a text.
    auto sets = FromStoredJson<Array<Ref<MainWndAniSetData>>>(Record().MainWndAniSetStr);
    if (sets.Contains(nullptr)) return Empty;
    int32_t setId = 0;
    for (const Ref<MainWndAniSetData>& set : sets) set->SetId = setId++;
    return sets;
}

Ref<MainWndAniSetData> AccountExtensionManager::CopyMainWndAniSet(int32_t setId, const Ref<MainWndAniSetData>& oriData) {
    if (!oriData) return New<MainWndAniSetData>({.SetId = setId});
    Ref<MainWndAniSetData> copy = New(*oriData);
    copy->AccountId = {};
    copy->SetId = setId;
    copy->HeroSets = nullptr;
    for (const Ref<MainWndAniSetHeroData>& hero : oriData->HeroSets) {
        if (!hero) continue;
        Ref<MainWndAniSetHeroData> heroCopy = New(*hero);
        heroCopy->AccountId = {};
        copy->HeroSets.Add(heroCopy);
    }
    return copy;
}

std::pair<Text, int32_t> AccountExtensionManager::TryTransMainWndAniSetPar(const Text& aniSetPar) {
    const Array<Text> parts = aniSetPar.Split("#");
    int32_t number = 0;
    return {parts[0], parts.Count() > 1 && TryParse(parts[1], number) ? number : 0};
}

VeteranReturnData AccountExtensionManager::VeteranReturn() const {
    Ref<VeteranReturnData> record = _veteranReturns.Find(Tables().VeteranReturns.Tag);
    return record ? *record : VeteranReturnData();
}

bool AccountExtensionManager::HaveVeteranReturn() const {
    return _veteranReturns.Contains(Tables().VeteranReturns.Tag);
}

int32_t AccountExtensionManager::VeteranReturnsCreateDays() const {
    return HaveVeteranReturn() ? CharacterProcess::GetCreateRoleDays(GData::ServerTime(), ResetTime(), VeteranReturnsCreateTime()) : 0;
}

}  // namespace game
