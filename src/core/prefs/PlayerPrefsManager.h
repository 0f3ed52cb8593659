#pragma once

#include "core/prefs/Pref.h"

namespace game {

// Where the player picks something. The names are parts of stored keys, so they stay when a window gets another name.
enum class HeroSortUse : int32_t { PlayerInfoWnd, TeamSelectHeroWnd, HeroSelectWnd, ForFilter };
ENUM(HeroSortUse)
enum class EquipSortUse : int32_t { EquipSelectWnd, EditEquipWnd, WareHouseWnd, EquipSellSetWnd };
ENUM(EquipSortUse)
enum class EditTeamUse : int32_t { Normail, Expedition, Tower, TowerEx, PVP, GuildBoss, Raid };
ENUM(EditTeamUse)

/// Everything that the client stores on the device, with its key and its default:
///
///     if (PlayerPrefsManager::AutoBattle.Get()) ...
///     PlayerPrefsManager::SetHeroSortType(HeroSortUse::HeroSelectWnd, type);
struct PlayerPrefsManager {
    static constexpr Pref<Text> PlayerAccount {PrefOf::Device, "PlayerAccount", "", PrefSave::AtOnce};  // of the last login
    static constexpr Pref<bool> DeveloperR18 {PrefOf::Device, "DeveloperR18", true, PrefSave::AtOnce};
    static constexpr Pref<float> DialogBlackAlpha {PrefOf::Device, "DialogBlackAlpha", 0.75f, PrefSave::AtOnce};
    static constexpr Pref<bool> IsArgeeService {PrefOf::Device, "AlreadyArgeeService", false};
    static constexpr Pref<Text> InviteId {PrefOf::Device, "InviteId", ""};
    static constexpr Pref<Text> PlayerName {PrefOf::Device, "PlayerName", ""};

    static constexpr Pref<bool> OpenPrompt {PrefOf::Account, "Prompt", true};
    static constexpr Pref<int32_t> SelectTeam {PrefOf::Account, "Team", 1};  // the team page chosen last for a stage
    static constexpr Pref<bool> AutoBattle {PrefOf::Account, "AutoBattle", false};
    static constexpr Pref<float> BattleSpeed {PrefOf::Account, "BattleSpeed", 1};
    static constexpr Pref<int32_t> SpendMoney {PrefOf::Account, "SendMoney", 0};  // what was paid on this device
    static constexpr Pref<int32_t> GiftBoxSortType {PrefOf::Account, "GiftBoxSortTypeKey", 0};
    static constexpr Pref<int32_t> HeroSelectDisplayMode {PrefOf::Account, "HeroSelectDisplayMode", 0};
    static constexpr Pref<bool> ApNotification {PrefOf::Account, "ApNotification", false};
    static constexpr Pref<bool> ExploreNotification {PrefOf::Account, "ExploreNotification", false};
    static constexpr Pref<bool> ActivityNotification {PrefOf::Account, "ActivityNotification", false};
    static constexpr Pref<bool> NightNotification {PrefOf::Account, "NightNotification", false};  // no notifications at night
    static constexpr Pref<bool> ItemExpireReminderNotification {PrefOf::Account, "ItemExpireReminder", true};
    static constexpr Pref<bool> ThousandsComma {PrefOf::Account, "ThousandsCommaKey", false};  // see `ThousandsCommaFormat`
    static constexpr Pref<bool> MainWndDialogTextShow {PrefOf::Account, "MainWndDialogTextShowKey", false};
    static constexpr Pref<int32_t> HeroBookEquipSortFilte_Sort {PrefOf::Account, "HeroBookEquipSortFilte_Sort_Key", 0};
    static constexpr Pref<bool> HeroBookEquipSortFilte_Positive {PrefOf::Account, "HeroBookEquipSortFilte_Positive_Key", false};
    static constexpr Pref<bool> MainHeroSkeleton {PrefOf::Account, "MainHeroSkeleton_Key", true};  // the main hero moves
    static constexpr Pref<int32_t> MainWndAniSetIndex {PrefOf::Account, "MainWndAniSetIndex_Key", 0};
    static constexpr Pref<bool> MainWndAniSetHeroPositive {PrefOf::Account, "_mainWndAniSetHeroPositive_Key", true};
    static constexpr Pref<bool> MainWndAniSetBGPositive {PrefOf::Account, "_mainWndAniSetBGPositive_Key", true};
    static constexpr Pref<bool> MainWndAniSetWnd_DynamicBgCheck {PrefOf::Account, "MainWndAniSetWnd_DynamicBgCheck_Key", false};
    static constexpr Pref<bool> IsExpeditionSpeed {PrefOf::Account, "ExpeditionSpeed_Key", false};
    static constexpr Pref<bool> IsPVPSkip {PrefOf::Account, "PVPSkipKey", false};
    static constexpr Pref<bool> IsPVP_3v3_Skip {PrefOf::Account, "PVP_3v3_SkipKey", false};
    static constexpr Pref<bool> IsRaidGuildHelp {PrefOf::Account, "RaidGuildHelp", true};
    static constexpr Pref<bool> IsRaidWorldHelp {PrefOf::Account, "RaidWorldHelp", true};
    static constexpr Pref<bool> SkillShowSkip {PrefOf::Account, "SkillShowSkip", false};
    static constexpr Pref<bool> RaidLoop {PrefOf::Account, "RaidLoop", false};
    static constexpr Pref<int32_t> GuildWarLastUseTeam {PrefOf::Account, "GuildWarLastUseTeam", 1};

    // What each picker sorts by.
    static bool GetHeroSortPositive(HeroSortUse use) { return kHeroSortPositive[use].Get(); }
    static void SetHeroSortPositive(HeroSortUse use, bool on) { kHeroSortPositive[use].Set(on); }
    static int32_t GetHeroSortType(HeroSortUse use) { return kHeroSortType[use].Get(); }
    static void SetHeroSortType(HeroSortUse use, int32_t sortType) { kHeroSortType[use].Set(sortType); }
    static int32_t GetEquipSortType(EquipSortUse use) { return kEquipSortType[use].Get(); }
    static void SetEquipSortType(EquipSortUse use, int32_t sortType) { kEquipSortType[use].Set(sortType); }
    static bool GetEquipSortPositive(EquipSortUse use) { return kEquipSortPositive[use].Get(); }
    static void SetEquipSortPositive(EquipSortUse use, bool on) { kEquipSortPositive[use].Set(on); }
    static bool GetIsEquipping(EquipSortUse use) { return kIsEquipping[use].Get(); }
    static void SetIsEquipping(EquipSortUse use, bool on) { kIsEquipping[use].Set(on); }

    // What the player wants in a suggested team, for each kind of team.
    static int32_t Get_EditTeamSuggest_HeroElement(EditTeamUse mode) { return kEditTeamSuggest_HeroElement[mode].Get(); }
    static void Set_EditTeamSuggest_HeroElement(EditTeamUse mode, int32_t value) { kEditTeamSuggest_HeroElement[mode].Set(value); }
    static int32_t Get_EditTeamSuggest_HeroValue(EditTeamUse mode) { return kEditTeamSuggest_HeroValue[mode].Get(); }
    static void Set_EditTeamSuggest_HeroValue(EditTeamUse mode, int32_t value) { kEditTeamSuggest_HeroValue[mode].Set(value); }
    static int32_t Get_EditTeamSuggest_EquipArmsValue(EditTeamUse mode) { return kEditTeamSuggest_EquipArmsValue[mode].Get(); }
    static void Set_EditTeamSuggest_EquipArmsValue(EditTeamUse mode, int32_t value) { kEditTeamSuggest_EquipArmsValue[mode].Set(value); }
    static int32_t Get_EditTeamSuggest_EquipAccessoryValue(EditTeamUse mode) { return kEditTeamSuggest_EquipAccessoryValue[mode].Get(); }
    static void Set_EditTeamSuggest_EquipAccessoryValue(EditTeamUse mode, int32_t value) {
        kEditTeamSuggest_EquipAccessoryValue[mode].Set(value);
    }
    static int32_t Get_EditTeamSuggest_EquipAmuletValue(EditTeamUse mode) { return kEditTeamSuggest_EquipAmuletValue[mode].Get(); }
    static void Set_EditTeamSuggest_EquipAmuletValue(EditTeamUse mode, int32_t value) {
        kEditTeamSuggest_EquipAmuletValue[mode].Set(value);
    }

    /// The player's own invite id; "-" for an account that has not logged in on this device.
    static Text GetLoginWndInviteId(const Text& accountName) { return kLoginWndInviteId[accountName].Get(); }
    static void SetLoginWndInviteId(const Text& accountName, const Text& inviteId) { kLoginWndInviteId[accountName].Set(inviteId); }
    /// Whether the player wants no more notes on this product.
    static bool Get_NoShowIAPBuyNoteWnd(uint32_t iapId) { return kNoShowIAPBuyNoteWnd[iapId].Get(); }
    static void Set_NoShowIAPBuyNoteWnd(uint32_t iapId, bool on) { kNoShowIAPBuyNoteWnd[iapId].Set(on); }
    // The boss chosen last in each event; 0 for none.
    static int32_t GetRaidWndBeforeSelectBoss(uint32_t arriveId) { return kRaidWndBeforeSelectBoss[arriveId].Get(); }
    static void SetRaidWndBeforeSelectBoss(uint32_t arriveId, int32_t bossId) { kRaidWndBeforeSelectBoss[arriveId].Set(bossId); }
    static int32_t GetArriveBossWndBeforeSelectBoss(uint32_t arriveId) { return kArriveBossWndBeforeSelectBoss[arriveId].Get(); }
    static void SetArriveBossWndBeforeSelectBoss(uint32_t arriveId, int32_t bossId) {
        kArriveBossWndBeforeSelectBoss[arriveId].Set(bossId);
    }

    /// Whether gifts are sorted in descending order, as at first. Stored as 0 for descending and 1 for ascending.
    static bool GiftBoxSortDownOrder();
    static void SetGiftBoxSortDownOrder(bool down);
    static void AddSpendMoney(int32_t addMoney) { SpendMoney.Set(SpendMoney.Get() + addMoney); }
    /// Whether the guild's donation was shown since the last daily reset.
    static Pref<bool> ShowGuildDonateAni();
    /// The videos of the home screen that were played. The first entry is always an empty name.
    static Array<Text> MainPlayVideos_Get();
    static void MainPlayVideos_Add(const Array<Text>& names);
    /// Not stored: the page for the player's edition.
    static Text CustomServiceUrl();

    // What the player has not looked at yet. Each `Set` adds to its list.
    static bool HadGuildGetStikerNew() { return kGuildGetStikerNew.HasAny(); }
    static Array<uint32_t> GetGuildGetStikerNew() { return kGuildGetStikerNew.Get(); }
    static void SetGuildGetStikerNew(const Array<uint32_t>& ids) { kGuildGetStikerNew.Add(ids); }
    static void ClearGuildGetStikerNew() { kGuildGetStikerNew.Clear(); }
    static bool HadDesignationGetNew() { return kDesignationGetNew.HasAny(); }
    static Array<uint32_t> GetDesignationGetNew() { return kDesignationGetNew.Get(); }
    static void SetDesignationGetNew(const Array<uint32_t>& ids) { kDesignationGetNew.Add(ids); }
    static void ClearDesignationGetNew() { kDesignationGetNew.Clear(); }
    static bool HadGuildDesignationGetNew() { return kGuildDesignationGetNew.HasAny(); }
    static Array<uint32_t> GetGuildDesignationGetNew() { return kGuildDesignationGetNew.Get(); }
    static void SetGuildDesignationGetNew(const Array<uint32_t>& ids) { kGuildDesignationGetNew.Add(ids); }
    static void ClearGuildDesignationGetNew() { kGuildDesignationGetNew.Clear(); }
    static bool HadReadAnnouncement(uint64_t id) { return kReadAnnouncement[id].IsStored(); }
    static void SaveReadAnnouncement(uint64_t id) { kReadAnnouncement[id].Set(true); }
    static bool HadReadActivityList(uint64_t id) { return kReadActivityList[id].IsStored(); }
    static void SaveReadActivityList(uint64_t id) { kReadActivityList[id].Set(true); }
    /// Whether the player has visited this event.
    static bool InArrive(uint32_t id) { return kInArrive[id].IsStored(); }
    static void SaveInArrive(uint32_t id) { kInArrive[id].Set(true); }
    // World and hero entries count as read until they are marked as new.
    static bool HadReadWorldInfo(uint32_t id) { return !kWorldInfoNew[id].IsStored(); }
    static void RemoveWorldInfoNew(uint32_t id) { kWorldInfoNew[id].Delete(); }
    static bool HadReadHeroBook_HeroInfo(uint32_t heroId) { return !kHeroBook_HeroInfo_New[heroId].IsStored(); }
    static void RemoveHeroBook_HeroInfo_New(uint32_t heroId) { kHeroBook_HeroInfo_New[heroId].Delete(); }
    /// Marks as new whatever passing this stage unlocks.
    static void SetGameNewTagForStageEnd(uint32_t stageId);
    static void SetGameNewTagForQuestGet(const Array<uint32_t>& questIds);
    static void SetGameNewTagForHeroFavorabilityLevel(uint32_t heroId, int32_t oldLevel, int32_t newLevel);

private:
    static constexpr PrefFor<bool, HeroSortUse> kHeroSortPositive {PrefOf::Device, "HeroSortPositiv_{0}", false};
    static constexpr PrefFor<Text, Text> kLoginWndInviteId {PrefOf::Device, "{0}_LoginWndInviteId_Key", "-"};
    static constexpr PrefFor<int32_t, HeroSortUse> kHeroSortType {PrefOf::Account, "HeroSelectList_{0}", 1133};  // by rarity
    static constexpr PrefFor<int32_t, EquipSortUse> kEquipSortType {PrefOf::Account, "EquipSelect_{0}", 1};
    static constexpr PrefFor<bool, EquipSortUse> kEquipSortPositive {PrefOf::Account, "EquipSortPositive_{0}", false};
    static constexpr PrefFor<bool, EquipSortUse> kIsEquipping {PrefOf::Account, "IsEquipping_{0}", false};
    // 126 and 127 stand for all choices.
    static constexpr PrefFor<int32_t, EditTeamUse> kEditTeamSuggest_HeroElement {PrefOf::Account, "{0}EditTeamSuggestHeroElement", 126};
    static constexpr PrefFor<int32_t, EditTeamUse> kEditTeamSuggest_HeroValue {PrefOf::Account, "{0}EditTeamSuggest_HeroValue", 0};
    static constexpr PrefFor<int32_t, EditTeamUse> kEditTeamSuggest_EquipArmsValue {PrefOf::Account, "{0}EditTeamSuggest_EquipArmsValue",
                                                                                    127};
    static constexpr PrefFor<int32_t, EditTeamUse> kEditTeamSuggest_EquipAccessoryValue {PrefOf::Account,
                                                                                         "{0}EditTeamSuggest_EquipAccessoryValue", 127};
    static constexpr PrefFor<int32_t, EditTeamUse> kEditTeamSuggest_EquipAmuletValue {PrefOf::Account,
                                                                                      "{0}EditTeamSuggest_EquipAmuletValue", 127};
    static constexpr PrefFor<bool, uint32_t> kNoShowIAPBuyNoteWnd {PrefOf::Account, "{0}ShowIAPBuyNoteWnd", false};
    static constexpr PrefFor<int32_t, uint32_t> kRaidWndBeforeSelectBoss {PrefOf::Account, "RaidWndBeforeSelectBoss_Key{0}", 0};
    static constexpr PrefFor<int32_t, uint32_t> kArriveBossWndBeforeSelectBoss {PrefOf::Account, "ArriveBossWndBeforeSelectBoss_Key{0}", 0};

    static constexpr NewMarks kGuildGetStikerNew {"GuildGetStikerNew_Key", "GetGuildGettStikerNew"};
    static constexpr NewMarks kDesignationGetNew {"DesignationGetNew_Key", "GetDesignationGetNew"};
    static constexpr NewMarks kGuildDesignationGetNew {"GuildDesignationGetNew_Key", "GetGuildDesignationGetNew"};

    static constexpr PrefFor<bool, uint64_t> kReadAnnouncement {PrefOf::Account, "ReadAnnouncement{0}", false};
    static constexpr PrefFor<bool, uint64_t> kReadActivityList {PrefOf::Account, "ReadActivityList{0}", false};
    static constexpr PrefFor<bool, uint32_t> kInArrive {PrefOf::Account, "InArriveKey{0}", false};
    static constexpr PrefFor<bool, uint32_t> kWorldInfoNew {PrefOf::Account, "WorldInfoNew_Key{0}", false};
    static constexpr PrefFor<bool, uint32_t> kHeroBook_HeroInfo_New {PrefOf::Account, "HeroBook_HeroInfo_Key{0}", false};
};

}  // namespace game
