#include "core/prefs/PlayerPrefsManager.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/PlayerView.h"
#include "core/Tables.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/Settings.h"
#include "settings/SmallRows.h"

namespace game {

ENUM_NAMES("HeroSortFilterData.WndUseType", HeroSortUse, PlayerInfoWnd, TeamSelectHeroWnd, HeroSelectWnd, ForFilter)
ENUM_NAMES("EquipSortFilterData.WndUseType", EquipSortUse, EquipSelectWnd, EditEquipWnd, WareHouseWnd, EquipSellSetWnd)
ENUM_NAMES("EditTeamSuggestData.UseWndType", EditTeamUse, Normail, Expedition, Tower, TowerEx, PVP, GuildBoss, Raid)

namespace {

constexpr Pref<int32_t> kGiftBoxSortDownOrder {PrefOf::Account, "GiftBoxSortDownOrderKey", 0};
constexpr Pref<Text> kMainPlayVideos {PrefOf::Account, "MainPlayVideoKey", ""};
constexpr uint32_t kCustomServiceUrl = 12201, kCustomServiceUrlR18 = 12202;

template <class Table>
Array<uint32_t> IdsOf(const Table& table, auto fits) {
    Array<uint32_t> ids;
    for (auto row : table) {
        if (fits(*row)) ids.Add(row->Id);
    }
    return ids;
}

}  // namespace

bool PlayerPrefsManager::GiftBoxSortDownOrder() {
    return kGiftBoxSortDownOrder.Get() == 0;
}

void PlayerPrefsManager::SetGiftBoxSortDownOrder(bool down) {
    kGiftBoxSortDownOrder.Set(down ? 0 : 1);
}

Pref<bool> PlayerPrefsManager::ShowGuildDonateAni() {
    DateTime period = Settings::GetNextDailyRefreshTime(GData::ServerLocalTime(), ResetTime()).AddDays(-1);
    return {PrefOf::Account, period.ToText() + "ShowGuildDonateAni_Key", false};
}

Array<Text> PlayerPrefsManager::MainPlayVideos_Get() {
    return kMainPlayVideos.Get().Split(";");
}

void PlayerPrefsManager::MainPlayVideos_Add(const Array<Text>& names) {
    Array<Text> known = MainPlayVideos_Get();
    Text list = kMainPlayVideos.Get();
    for (const Text& name : names) {
        if (known.Contains(name)) continue;
        known.Add(name);
        list += ";" + name;
    }
    kMainPlayVideos.Set(list);
}

Text PlayerPrefsManager::CustomServiceUrl() {
    return GetString(Tables(), GameDefine::IsR18 ? kCustomServiceUrlR18 : kCustomServiceUrl, "");
}

void PlayerPrefsManager::SetGameNewTagForStageEnd(uint32_t stageId) {
    if (stageId == 0) return;
    const GameSettingContext& tables = Tables();
    SetGuildGetStikerNew(IdsOf(tables.GuildStickers, [&](const GuildStickersSetting& row) {
        return row.IsOpen(GData::ServerTime()) && row.UseCond == GuildStickersCondType::ClearStage && row.UseCondPar == stageId;
    }));
    for (Row<WorldInfoSetting> row : tables.WorldInfo) {
        if (row->OpenCondType == WorldInfoOpenCondType::ClearStage && row->OpenCondValue_1 == stageId) kWorldInfoNew[row->Id].Set(true);
    }
    for (Row<HeroBookSetting> row : tables.HeroBook) {
        if (row->HeroStoryUnlockStageIds.Contains(stageId) && Service<PlayerView>().HasHero(row->Id))
            kHeroBook_HeroInfo_New[row->Id].Set(true);
    }
}

void PlayerPrefsManager::SetGameNewTagForQuestGet(const Array<uint32_t>& questIds) {
    SetDesignationGetNew(IdsOf(Tables().Quest, [&](const QuestSetting& row) {
        return row.Open && row.QuestType == QuestType::Achievement && questIds.Contains(row.Id);
    }));
}

void PlayerPrefsManager::SetGameNewTagForHeroFavorabilityLevel(uint32_t heroId, int32_t oldLevel, int32_t newLevel) {
    auto isReached = [&](int64_t level) { return oldLevel < level && level <= newLevel; };
    for (Row<WorldInfoSetting> row : Tables().WorldInfo) {
        if (row->OpenCondType == WorldInfoOpenCondType::FavorabilityLevel && row->OpenCondValue_1 == heroId &&
            isReached(row->OpenCondValue_2)) {
            kWorldInfoNew[row->Id].Set(true);
        }
    }
    Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    if (book && isReached(book->FamiliarUnlockLevel)) kHeroBook_HeroInfo_New[heroId].Set(true);
}

}  // namespace game
