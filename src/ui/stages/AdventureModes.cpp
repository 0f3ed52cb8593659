#include "ui/stages/AdventureModes.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/BannerManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TowerManager.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/shared/banners/LogoMenuWnd.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageMapShowData.h"
#include "ui/widgets/progress/UnlockSystemWnd.h"
#include "ui/widgets/time/Countdown.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

namespace {

constexpr uint32_t kClosed = 204, kOpenHours = 7011, kTimeLeft = 7037, kEntryOver = 7038;

bool NotUnlocked(WndOpenType type) {
    return !UnlockSystemWnd::IsWndOpen(type);
}

template <class T>
bool HasBonusFor(T ActivityAddData::* field, T value) {
    return std::ranges::any_of(Service<ActivityAddManager>().GetActivityAddStageAdd().CheckDatas,
                               [&](const Ref<ActivityAddData>& bonus) { return (*bonus).*field == value; });
}

/// The row with the highest rank is shown. Nothing for one that does not fit now.
std::optional<uint32_t> RankOf(const StageAreaIconSettings& row) {
    switch (row.TarType) {
        case StageAreaIconType::Main:
            if (Service<StageManager>().StageIsPass(row.TarPar1)) return row.TarPar2;
            break;
        case StageAreaIconType::Arrive:
            if (auto event = Tables().Arrive.Find(row.TarPar1); event && event->IsOpen(GData::ServerTime(), ResetTime()))
                return row.TarPar2;
            break;
        case StageAreaIconType::Tower:
            if (row.TarPar1 != 0 && std::cmp_greater_equal(row.TarPar1, Service<TowerManager>().GetTowerFloor(TowerData::NormalTowerId)))
                return row.TarPar1;
            break;
        default: break;
    }
    return std::nullopt;
}

Text EntryTimeOf(const Array<Ref<PVPOpenData>>& seasons) {
    const DateTime now = GData::ServerTime();
    std::optional<DateTime> firstEnd;
    bool isEndless = false;
    for (const Ref<PVPOpenData>& season : seasons) {
        const DateTime end = season->EnterEndTime;
        isEndless |= end.Year() == 1;
        if (end > now) firstEnd = std::min(end, firstEnd.value_or(end));
    }
    if (firstEnd) return FormatString(kTimeLeft, TimeLeftText(*firstEnd - now));
    return isEndless ? "" : GetString(kEntryOver);
}

}  // namespace

AdventureMode AdventureMode::MainStages() {
    const Row<StageSetting> next = StageMapShowDataCollection::GetShowMainStage(0, 0, StageDegreeType::Normal);
    return {.HasTip = next && !Service<StageManager>().StageIsPass(next->Id),
            .HasBonus = HasBonusFor(&ActivityAddData::TargetType, ActivityAddTargetType::MainStageArea),
            .Icon = GetBtnIcon(StageAreaIconType::Main),
            .Note = next ? next->Chapter : ""};
}

AdventureMode AdventureMode::WeekAreas() {
    auto canPlay = [](Row<StageAreaSetting> area) {
        return area->AreaType == StageAreaType::Week && area->IsOpen(GData::ServerTime(), ResetTime()) && StagePlay::PlaysLeft(area) != 0;
    };
    return {.IsLocked = NotUnlocked(WndOpenType::會館工作),
            .HasTip = std::ranges::any_of(Tables().StageArea, canPlay),
            .HasBonus = HasBonusFor(&ActivityAddData::TargetType, ActivityAddTargetType::WeekStageArea),
            .Icon = GetBtnIcon(StageAreaIconType::Week)};
}

AdventureMode AdventureMode::ApAreas() {
    return {.IsLocked = NotUnlocked(WndOpenType::會館AP工作),
            .HasBonus = HasBonusFor(&ActivityAddData::TargetType, ActivityAddTargetType::ChallengeAPStageArea),
            .Icon = GetBtnIcon(StageAreaIconType::ChallengeAP)};
}

AdventureMode AdventureMode::Tower() {
    const Row<TowerSetting> tower = Tables().Tower.Find(TowerData::NormalTowerId);
    return {.IsLocked = !tower || !tower->IsTimeOpen(GData::ServerTime(), ResetTime()) || NotUnlocked(WndOpenType::塔),
            .Icon = GetBtnIcon(StageAreaIconType::Tower)};
}

AdventureMode AdventureMode::Expedition() {
    return {.IsLocked = NotUnlocked(WndOpenType::地下城),
            .HasBonus = HasBonusFor(&ActivityAddData::AddType, ActivityAddType::Expedition_Normal_Award_Add_Ratio),
            .Icon = GetBtnIcon(StageAreaIconType::Expedition)};
}

AdventureMode AdventureMode::Pvp() {
    return {.IsLocked = NotUnlocked(WndOpenType::PVP),
            .HasTip = Service<PVPManager>().IsAnyPVPTimeUse(PVPBattleType::_1v1),
            .Icon = GetBtnIcon(StageAreaIconType::PVP)};
}

AdventureMode AdventureMode::Pvp3v3() {
    const Array<Ref<PVPOpenData>> seasons = Service<PVPManager>().GetPVPOpenDatas(PVPBattleType::_3v3);
    return {.IsShown = !seasons.IsEmpty(),
            .IsLocked = NotUnlocked(WndOpenType::PVP3V3),
            .HasTip = Service<PVPManager>().IsAnyPVPTimeUse(PVPBattleType::_3v3),
            .Note = EntryTimeOf(seasons)};
}

AdventureMode AdventureMode::Events() {
    auto isNew = [](const Ref<BannerActivityListData>& event) { return BannerManager::IsNew(*event); };
    return {.HasTip = std::ranges::any_of(LogoMenuWnd::GetShowData(), isNew), .Icon = GetBtnIcon(StageAreaIconType::Arrive)};
}

AdventureMode AdventureMode::GuildBoss() {
    Row<GuildWarSetting> latest;
    for (Row<GuildWarSetting> war : Tables().GuildWars) {
        if (war->IsOpenTime(GData::ServerTime()) && (!latest || war->StartTime > latest->StartTime)) latest = war;
    }
    if (!latest || !Service<GuildManager>().HaveGuild()) return {.IsShown = false};
    return {.HasTip = HasGuildWarAttempts(), .Icon = latest->StageAreaBossIcon};
}

AdventureMode AdventureMode::PermanentRaid() {
    return {.IsLocked = NotUnlocked(WndOpenType::常駐RAID),
            .HasBonus = HasBonusFor(&ActivityAddData::AddType, ActivityAddType::Hero_Stage_SkillExp_Ratio)};
}

AdventureMode AdventureMode::DamageBattle() {
    const bool isOn = std::ranges::any_of(Tables().DamageBattle, [](Row<DamageBattleSetting> battle) {
        return battle->PlayType == DamageBattlePlayType::None && battle->IsOpen(GData::ServerTime());
    });
    return {.IsShown = GetParameter(ParameterDefine::DamageBattleSwitch) == 1, .IsLocked = !isOn || NotUnlocked(WndOpenType::極限傷害)};
}

AdventureMode AdventureMode::Temple() {
    return {.IsShown = std::ranges::any_of(Tables().Temples, [](Row<TempleSetting> temple) { return temple->IsOpen(GData::ServerTime()); }),
            .IsLocked = NotUnlocked(WndOpenType::神殿)};
}

Text AdventureMode::GetBtnIcon(StageAreaIconType type) {
    Row<StageAreaIconSettings> usual, best;
    std::optional<uint32_t> bestRank;
    for (Row<StageAreaIconSettings> row : Tables().StageAreaIcon.Find(type)) {
        if (!usual && row->TarPar1 == 0) usual = row;
        const std::optional<uint32_t> rank = RankOf(*row);
        if (rank <= bestRank) continue;
        best = row;
        bestRank = rank;
    }
    if (best && !best->Icon.IsEmpty()) return best->Icon;
    return usual ? usual->Icon : "";
}

Text AdventureMode::TowerHours(uint32_t towerId) {
    const Row<TowerSetting> tower = Tables().Tower.Find(towerId);
    if (!tower) return GetString(kClosed);
    const bool hasHours = std::max(tower->StartTime, tower->EndTime) != DateTime();
    if (!hasHours) return OpenDaysText(tower->OpenCycle);
    const Text hours = FormatString(kOpenHours, GameTimeText(tower->StartTime), GameTimeText(tower->EndTime));
    return tower->OpenCycle.IsEmpty() ? hours : hours + "\n" + OpenDaysText(tower->OpenCycle);
}

Text AdventureMode::PvpHours() {
    const Ref<PVPOpenData> season = Service<PVPManager>().GetPVPOpenData(PVPOpenData::PVPDefaultSetId);
    return season ? FormatString(kOpenHours, GameTimeText(season->EnterStartTime), GameTimeText(season->EnterEndTime)) : GetString(kClosed);
}

}  // namespace game
