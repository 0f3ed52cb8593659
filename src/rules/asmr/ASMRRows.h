#pragma once

#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace protocol {
struct HeroData;
}

namespace game {

enum class UnlockType : uint8_t { None, Item };
ENUM(UnlockType)

/// One of the two ways to unlock a voice drama.
struct UnlockPar {
    game::UnlockType UnlockType {};
    uint32_t UnLockItemId = 0, UnLockItemAmount = 0;
    uint32_t UnLockItemConversionItemId = 0;  // what spare unlock items become once the drama is unlocked
    float UnLockItemConversionRatio = 0;
    int32_t Unlock_LimitHeroLv = 0, Unlock_LimitHeroRank = 0;

    /// Whether the player may unlock the drama this way, apart from the price. `hero` is the player's copy of the drama's hero, or null.
    bool IsOpenTo(const Ref<HeroData>& hero) const;
    /// How many `UnLockItemConversionItemId` the player gets for `amount` spare unlock items, rounded up.
    uint32_t Converted(uint32_t amount) const;
};

struct ASMRItemSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"asmr_item.xml"}};

    uint32_t Id = 0;
    int32_t ShowOrder = 0;
    uint32_t TargetHeroId = 0, UnlockHeroEffectId = 0;
    Text Name, Banner;
    bool ShowNewTag = false;
    Text StartTimeInfo, MainTitle, Comment;
    uint32_t MonthlyActivityId = 0;
    Text MonthlyActivityBtnPic, UnlockBubText;
    UnlockType Unlock_1_Type {};
    Text Unlock_1_Par1, Unlock_1_Par2, Unlock_1_Par3, Unlock_1_Par4, Unlock_1_Par5, Unlock_1_Par6;
    UnlockType Unlock_2_Type {};
    Text Unlock_2_Par1, Unlock_2_Par2, Unlock_2_Par3, Unlock_2_Par4, Unlock_2_Par5, Unlock_2_Par6;

    DateTime StartTime;
    UnlockPar UnlockPar_1, UnlockPar_2;

    bool IsOpen(DateTime utcNow) const { return utcNow >= StartTime; }
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(ASMRItemSetting)
};

struct ASMRItemDialogSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"asmr_item_dialog.xml"}};

    uint32_t Id = 0, ASMRItemId = 0;
    Text DialogName;
    Solution SpDialog {};
    uint32_t DialogId = 0;
    uint32_t SampleDialogId = 0;  // played while the item is locked
    Text SampleDialogEndTimeInfo;

    DateTime SampleDialogEndTime;

    bool IsSampleEnd(DateTime utcNow) const { return SampleDialogEndTime.Ticks && utcNow >= SampleDialogEndTime; }
    /// The story to play: the whole one, its sample, or 0 for none. `isR18` stands for the adult edition.
    uint32_t PlayedDialog(bool isUnlocked, bool isR18, DateTime utcNow) const;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ASMRItemDialogSetting)
};

/// What an unlocked voice drama adds to its hero.
struct ASMRUnlockHeroEffectSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"asmr_unlock_hero_effect.xml"}};

    uint32_t Id = 0;
    Decimal HP, Atk, Def, Crit, CritDamage;
    int32_t HPRecover = 0, STRecover = 0, STAdd = 0;
    Decimal NegativeBuffHit, AntiNegativeBuff;
    int32_t InitialST = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(ASMRUnlockHeroEffectSetting)
};

}  // namespace game
