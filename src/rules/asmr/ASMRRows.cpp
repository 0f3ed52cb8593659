#include "rules/asmr/ASMRRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Heroes.h"
#include "settings/Columns.h"
#include "settings/Percent.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.ASMRs.UnlockType", UnlockType, None, As("道具", Item))

ROW_FIELDS("GameCore.ASMRs.ASMRItemSetting", ASMRItemSetting, Id, ShowOrder, TargetHeroId, UnlockHeroEffectId, Name, Banner, ShowNewTag,
           StartTimeInfo, MainTitle, Comment, MonthlyActivityId, MonthlyActivityBtnPic, UnlockBubText, Unlock_1_Type, Unlock_1_Par1,
           Unlock_1_Par2, Unlock_1_Par3, Unlock_1_Par4, Unlock_1_Par5, Unlock_1_Par6, Unlock_2_Type, Unlock_2_Par1, Unlock_2_Par2,
           Unlock_2_Par3, Unlock_2_Par4, Unlock_2_Par5, Unlock_2_Par6)
ROW_REFERENCES(ASMRItemSetting, {"MonthlyActivityId", "MonthlyActivities"}, {"TargetHeroId", "Hero"},
               {"UnlockHeroEffectId", "ASMRUnlockHeroEffectSettings"}, {"Unlock_*_Par1", "Item", {"Unlock_*_Type", "Item"}},
               {"Unlock_*_Par3", "Item", {"Unlock_*_Type", "Item"}}, {"Banner", "LoadData/ASMRBanner/ASMRBanner.spriteatlas#{0}"},
               {"MonthlyActivityBtnPic", "LoadData/ASMRBanner/ASMRBanner.spriteatlas#{0}"})
TIME_FIELDS(ASMRItemSetting, {StartTimeInfo, StartTime})

namespace {

/// Reads the parameters in the order of `UnlockPar`; blank ones stay 0. `error` names the last that is no number.
UnlockPar ReadUnlock(UnlockType type, const std::array<Text, 6>& parameters, Text& error) {
    UnlockPar unlock {.UnlockType = type};
    if (type != UnlockType::Item) return unlock;
    int number = 0;
    auto read = [&](auto& value) {
        const Text& text = parameters[number++];
        if (!text.Trim().IsEmpty() && !TryParse(text, value)) error = Format("unlock_Par{0}設定有誤，請檢查", number);
    };
    read(unlock.UnLockItemId);
    read(unlock.UnLockItemAmount);
    read(unlock.UnLockItemConversionItemId);
    read(unlock.UnLockItemConversionRatio);
    read(unlock.Unlock_LimitHeroLv);
    read(unlock.Unlock_LimitHeroRank);
    return unlock;
}

}  // namespace

bool UnlockPar::IsOpenTo(const Ref<HeroData>& hero) const {
    return UnlockType == UnlockType::Item && hero && hero->Level >= Unlock_LimitHeroLv && hero->RankLevel >= Unlock_LimitHeroRank;
}

uint32_t UnlockPar::Converted(uint32_t amount) const {
    uint64_t hundredths = uint64_t {amount} * ToPercent<uint32_t>(UnLockItemConversionRatio);
    return static_cast<uint32_t>((hundredths + 99) / 100);
}

bool ASMRItemSetting::OnLoadFinished() {
    Text error1, error2;
    UnlockPar_1 =
        ReadUnlock(Unlock_1_Type, {Unlock_1_Par1, Unlock_1_Par2, Unlock_1_Par3, Unlock_1_Par4, Unlock_1_Par5, Unlock_1_Par6}, error1);
    UnlockPar_2 =
        ReadUnlock(Unlock_2_Type, {Unlock_2_Par1, Unlock_2_Par2, Unlock_2_Par3, Unlock_2_Par4, Unlock_2_Par5, Unlock_2_Par6}, error2);
    if (!error1.IsEmpty()) throw TableError(Format("ASMR品項表 Id:{0} 解鎖設定1有誤-{1}，請檢查", Id, error1));
    if (!error2.IsEmpty()) throw TableError(Format("ASMR品項表 Id:{0} 解鎖設定2有誤-{1}，請檢查", Id, error2));
    return Id != 0;
}

ROW_FIELDS("GameCore.ASMRs.ASMRItemDialogSetting", ASMRItemDialogSetting, Id, ASMRItemId, DialogName, SpDialog, DialogId, SampleDialogId,
           SampleDialogEndTimeInfo)
ROW_REFERENCES(ASMRItemDialogSetting, {"ASMRItemId", "ASMRItemSettings"}, {"DialogId", "Assets/DialogXml/{0}/dialog_show.xml"},
               {"SampleDialogId", "Assets/DialogXml/{0}/dialog_show.xml"})
TIME_FIELDS(ASMRItemDialogSetting, {SampleDialogEndTimeInfo, SampleDialogEndTime})

uint32_t ASMRItemDialogSetting::PlayedDialog(bool isUnlocked, bool isR18, DateTime utcNow) const {
    if (SpDialog == Solution::Yes && !isR18) return 0;
    if (isUnlocked) return DialogId;
    return IsSampleEnd(utcNow) ? 0 : SampleDialogId;
}

ROW_FIELDS("GameCore.ASMRs.ASMRUnlockHeroEffectSetting", ASMRUnlockHeroEffectSetting, Id, HP, Atk, Def, Crit, CritDamage, HPRecover,
           STRecover, STAdd, NegativeBuffHit, AntiNegativeBuff, InitialST)

}  // namespace game
