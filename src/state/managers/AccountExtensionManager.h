#pragma once

#include "protocol/records/Account.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The account's settings, daily counters and limits, the sets of its home screen and what it has as a returning player.
class AccountExtensionManager final : public LoginManager<AccountExtensionManager> {
public:
    /// Only the records of a returning player are replaced; the rest is updated.
    void LoadData(const Ref<AccountExtensionData>& data, const Array<Ref<VeteranReturnData>>& veteranReturns,
                  const Array<Ref<AccountLimitData>>& accountLimits, const Array<Ref<MainWndAniSetData>>& mainWndAniSets);
    void UpdateData(const Ref<AccountExtensionData>& data);
    void UpdateData(const Array<Ref<VeteranReturnData>>& datas);
    void UpdateData(const Array<Ref<AccountLimitData>>& datas);
    void UpdateData(const Array<Ref<MainWndAniSetData>>& datas);

    DateTime GuildLimitTime() const;
    DateTime GuildLeaveTime() const { return Record().GuildLeaveTime; }
    Array<uint32_t> GetGuildStickersUse() const;
    DateTime NextRenameTime() const;
    uint32_t SelectBeforehandDrawHeroId() const { return Record().SelectBeforehandDrawHeroId; }
    DateTime CheckFirstLoginTime() const { return Record().CheckFirstLoginTime; }
    int32_t GetApFlag() const { return Record().GetApFlag; }
    DateTime GetApFlagUpdateTime() const { return Record().GetApFlagUpdateTime; }
    EquipRare AutoEquipSellRare() const { return Record().AutoEquipSellRare; }
    EquipKind AutoEquipSellKind() const { return Record().AutoEquipSellKind; }
    /// The number of days whose login gifts were taken.
    uint32_t GetLoginDaysDayLoginGiftGet(uint32_t groupId) const;
    bool CheckSetAwardSetFlagHave(int32_t flagIndex) const;
    bool CheckSetAwardGetFlagHave(int32_t flagIndex) const;
    /// `limitTime` becomes the limit's end, also when that has passed.
    bool IsAccountLimit(AccountLimitType type, DateTime utcNow, DateTime& limitTime) const;

    // The home screen.
    uint32_t MainBgId() const { return Record().MainBgId; }
    /// How often the hero may still be touched today.
    int32_t Main_Touch_Daily_Amount() const;
    Array<Ref<MainWndAniSetData>> GetMainWndAniSet() const;
    /// A copy with the number `setId`; an empty set without an original.
    static Ref<MainWndAniSetData> CopyMainWndAniSet(int32_t setId, const Ref<MainWndAniSetData>& oriData);
    /// Splits "name#number". The number is 0 when it is missing.
    static std::pair<Text, int32_t> TryTransMainWndAniSetPar(const Text& aniSetPar);

    // The present event for returning players.
    bool HaveVeteranReturn() const;
    int32_t VeteranReturnsCreateDays() const;
    DateTime VeteranReturnsCreateTime() const { return VeteranReturn().CreateTime; }
    int32_t VeteranReturnsLoginDays() const { return VeteranReturn().LoginDays; }
    bool VeteranReturns_ComeBack_Get() const { return VeteranReturn().ComeBack_Get; }

private:
    Ref<AccountExtensionData> _data;
    RecordStore<&VeteranReturnData::TagId> _veteranReturns;
    RecordStore<&AccountLimitData::LimitType> _limits;
    RecordStore<&MainWndAniSetData::SetId> _aniSets;

    // Neutral values where there is no record.
    const AccountExtensionData& Record() const;
    VeteranReturnData VeteranReturn() const;
};

}  // namespace game
