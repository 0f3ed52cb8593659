#include "state/managers/GuideManager.h"

#include "core/LogManager.h"

namespace game {

static const ManagerService<GuideManager> service;

namespace {

using Group = WndGroupValueType;
using Flag = DispersionGuideFlagType;

constexpr std::pair<Group, Flag> kGuides[] {
    {Group::PlayerInfoWnd, Flag::PlayerInfoWnd},
    {Group::WarehouseWnd, Flag::WarehouseWnd},
    {Group::HeroBookWnd, Flag::HeroBookWnd},
    {Group::ExploreWnd, Flag::ExploreWnd},
    {Group::DrawCardWnd, Flag::DrawCardWnd},
    {Group::ShopWnd, Flag::ShopWnd},
    {Group::TeamWnd, Flag::TeamWnd},
    {Group::StageInfoWnd, Flag::StageInfoWnd},
    {Group::HeroStrengthenWnd_Status, Flag::HeroStrengthenWnd_Status},
    {Group::HeroStrengthenWnd_Lv, Flag::HeroStrengthenWnd_Lv},
    {Group::HeroStrengthenWnd_RankUp, Flag::HeroStrengthenWnd_RankUp},
    {Group::HeroStrengthenWnd_Skill, Flag::HeroStrengthenWnd_Skill},
    {Group::HeroStrengthenWnd_Favorability, Flag::HeroStrengthenWnd_Favorability},
    {Group::HeroStrengthenWnd_PotentialStimulation, Flag::HeroStrengthenWnd_PotentialStimulation},
    {Group::EquipSelectWnd, Flag::EquipSelectWnd},
    {Group::EquipStrengthenWnd_StrengthenAndRankUp, Flag::EquipStrengthenWnd_StrengthenAndRankUp},
    {Group::EquipStrengthenWnd_Enchant, Flag::EquipStrengthenWnd_Enchant},
    {Group::StageAreaWnd, Flag::StageAreaWnd},
    {Group::StageMapWnd, Flag::StageMapWnd},
    {Group::StageChallengeWnd, Flag::StageChallengeWnd},
    {Group::ExpeditionSelectWnd, Flag::ExpeditionSelectWnd},
    {Group::TowerStageWnd, Flag::TowerStageWnd},
    {Group::GuildWnd_None, Flag::GuildWnd_None},
    {Group::GuildWnd_Msg, Flag::GuildWnd_Msg},
    {Group::GuildWnd_CheckIn, Flag::GuildWnd_CheckIn},
    {Group::GuildWnd_Donate, Flag::GuildWnd_Donate},
    {Group::GuildWnd_Member, Flag::GuildWnd_Member},
    {Group::GuildBossMapWnd, Flag::GuildBossMapWnd},
    {Group::GuildBossWnd, Flag::GuildBossWnd},
    {Group::QuestWnd, Flag::QuestWnd},
    {Group::PVPWnd, Flag::PVPWnd},
    {Group::PermanentRaidWnd, Flag::PermanentRaidWnd},
    {Group::ExpeditionMapWnd_Activity, Flag::ExpeditionMapWnd_Activity},
    {Group::ArriveWnd, Flag::ArriveWnd},
    {Group::ArriveWnd_Raid, Flag::ArriveWnd_Raid},
    {Group::TowerStageWnd_Activity, Flag::TowerStageWnd_Activity},
    {Group::QuestBingoWnd, Flag::QuestBingoWnd},
    {Group::CostBingoWnd, Flag::CostBingoWnd},
    {Group::MonopolyWnd, Flag::MonopolyWnd},
    {Group::DrawAwardWnd, Flag::DrawAwardWnd},
    {Group::PokeAwardWnd, Flag::PokeAwardWnd},
    {Group::IntegralAwardWnd, Flag::IntegralAwardWnd},
    {Group::MonthlyActivityWnd, Flag::MonthlyActivityWnd},
    {Group::EventActivityWnd, Flag::EventActivityWnd},
    {Group::FlopCardAwardWnd, Flag::FlopCardAwardWnd},
    {Group::ResidentWnd, Flag::ResidentWnd},
    {Group::StageChallengeAPWnd, Flag::StageChallengeAPWnd},
    {Group::DamageBattleWnd, Flag::DamageBattleWnd},
    {Group::MoraEventWnd, Flag::MoraEventWnd},
    {Group::ASMRWnd, Flag::ASMRWnd},
};

}  // namespace

void GuideManager::LoadData(const Ref<GuideData>& guideData) {
    UpdateData(guideData);
    SetReady();
}

void GuideManager::UpdateData(const Ref<GuideData>& guideData) {
    if (!guideData) return LogManager::Log("UpdateGuideData, guideData is null.");
    _data = guideData;
}

MainGuideFlagType GuideManager::GetNextMainFlag() const {
    using enum MainGuideFlagType;
    for (MainGuideFlagType step : {Battle_1, CreateRole, DrawCard, HeroBook, Battle_2}) {
        if ((MainGuideFlag() | step) != MainGuideFlag()) return step;
    }
    return None;
}

Flag GuideManager::TransDispersionGuideFlag(Group valueType) {
    for (auto [group, flag] : kGuides) {
        if (group == valueType) return flag;
    }
    return Flag::None;
}

Flag GuideManager::DispersionGuideFlagCheckShow(Group valueType) const {
    const Flag flag = TransDispersionGuideFlag(valueType);
    return (DispersionGuideFlag() | flag) == DispersionGuideFlag() ? Flag::None : flag;
}

}  // namespace game
