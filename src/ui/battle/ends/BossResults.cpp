#include "ui/battle/ends/BossResults.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "rules/battle/BattleUnit.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "state/managers/HeroManager.h"
#include "ui/damage/DamageInfoWnd.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(DamageBattleTDLVRewardPerform, _dmgText, _rewards)
COMPONENT_FIELDS(DamageBattleReportWnd, _heroIconAtlas, _elementAtlas, _bossIcon, _bossElement, _bossLevel, _bossName, _mvpTag, _mvpName,
                 _dmgText, _closeText, _heroPicObj, _newRecord, _damageInfoBtn, _rewardPerformTemplate)
COMPONENT_FIELDS(GuildBossDamageResultWnd, _bossPicAtlas, _bossPic, _hpBar, _eventName, _bossName, _bossNumber, _damageShare, _damageValue,
                 _hpText)

const WindowSetup DamageBattleTDLVRewardPerform::Setup {.On = Layer::Front};
const WindowSetup DamageBattleReportWnd::Setup {.On = Layer::Front};
const WindowSetup GuildBossDamageResultWnd::Setup {.On = Layer::Main};

namespace {

constexpr uint32_t kDamageShare = 182, kHPOfMax = 189, kOk = 1002, kLevel = 21050;

/// Null when the tables lack the stage, or it has no boss.
Ref<BattleUnit> BossOfStage(uint32_t stageId) {
    return BossView::UnitOf(BossView::BossOf(stageId));
}

}  // namespace

Handle<DamageBattleTDLVRewardPerform> DamageBattleTDLVRewardPerform::Create(const Handle<DamageBattleTDLVRewardPerform>& pattern,
                                                                            Row<DamageBattleTDLVRewardSetting> rewardXml) {
    return OpenFrom(pattern, rewardXml);
}

void DamageBattleTDLVRewardPerform::SetData(Row<DamageBattleTDLVRewardSetting> rewardXml) {
    _dmgText->text = Format("{0}", rewardXml->Dmg);
    const Array<Ref<BaseItem>>& items = rewardXml->Items;
    for (uint32_t i = 0; i < _rewards.Count(); ++i) {
        const bool isItem = i < items.Count(), isTitle = i == items.Count() && rewardXml->QuestId != 0;
        _rewards[i]->Show(isItem || isTitle);
        if (isItem) _rewards[i]->SetItem(items[i]->ItemId, items[i]->Amount);
        if (isTitle) _rewards[i]->SetQuest(rewardXml->QuestId);
    }
}

void DamageBattleReportWnd::Create(const Handle<DamageBattleReportWnd>& pattern, Action<> onClose,
                                   const Ref<M2C_VerifyDamageBattle>& protocol, uint32_t heroBookId, const Array<Ref<BattleUnit>>& heros) {
    OpenFrom(pattern, std::move(onClose), protocol, heroBookId, heros);
}

void DamageBattleReportWnd::OnCreated() {
    _heroPicObj->UsePicCanvas = false;
    _heroPicObj->SetFacePic(GameDefine::HeroPicFace_041_樂);
    _damageInfoBtn->Click.Add({this, &DamageBattleReportWnd::ClickDamageInfoBtn});
}

void DamageBattleReportWnd::SetData(const Ref<M2C_VerifyDamageBattle>& protocol, uint32_t heroBookId, const Array<Ref<BattleUnit>>& heros) {
    _heroes = heros;
    _damageInfoBtn->Show(!heros.IsEmpty());
    for (int64_t damage : protocol->tdlvRewardDmgs) {
        if (auto tier = Tables().DamageBattleTDLVReward.Find({protocol->settingId, damage})) _showRewards.Add(tier);
    }
    std::ranges::stable_sort(_showRewards, {}, [](Row<DamageBattleTDLVRewardSetting> tier) { return tier->Dmg; });
    ShowCloseText();
    _dmgText->text = Format("{0}", protocol->dmg);
    _newRecord->Show(protocol->oldMaxDmg < protocol->dmg);
    ShowMvp(heroBookId);
    const Row<DamageBattleSetting> xml = Tables().DamageBattle.Find(protocol->settingId);
    ShowBoss(xml ? BossOfStage(xml->StageId) : nullptr);
}

void DamageBattleReportWnd::ShowCloseText() {
    _closeText->text = GetString(_showRewards.IsEmpty() ? kOk : TextId("BattleEnd.NextReward"));
}

void DamageBattleReportWnd::ShowMvp(uint32_t heroBookId) {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroBookId);
    _heroPicObj->UseFaceMask = hero && hero->FaceMaskUse;
    _heroPicObj->SetData(heroBookId, /*useSkeleton=*/false);
    _mvpTag->Show(!_heroes.IsEmpty());  // a Quick Battle has none
    const Row<HeroBookSetting> book = _heroPicObj->HeroBookXml();
    _mvpName->text = book ? book->Name : Text();
}

void DamageBattleReportWnd::ShowBoss(const Ref<BattleUnit>& boss) {
    const bool hasIcon = boss && SetSprite(_bossIcon, _heroIconAtlas, UnitPicName(*boss));
    _bossIcon->Show(hasIcon);
    _bossElement->Show(bool(boss));
    if (!boss) return;
    SetElementSprite(_bossElement, _elementAtlas, boss->Element);
    _bossLevel->text = FormatString(kLevel, boss->Level);
    _bossName->text = boss->Name;
}

void DamageBattleReportWnd::ClickDamageInfoBtn() {
    DamageInfoWnd::Create(_heroes);
}

void DamageBattleReportWnd::CloseWnd() {
    if (_rewardPerform) return;
    if (_showRewards.IsEmpty()) return Answer();
    _rewardPerform = DamageBattleTDLVRewardPerform::Create(_rewardPerformTemplate, _showRewards.First());
    _showRewards.RemoveAt(0);
    ShowCloseText();
}

void GuildBossDamageResultWnd::Create(const Handle<GuildBossDamageResultWnd>& pattern, Action<> closeAction,
                                      const Ref<M2C_EndGuildWarRaid>& protocol) {
    OpenFrom(pattern, std::move(closeAction), protocol);
}

void GuildBossDamageResultWnd::SetData(const Ref<M2C_EndGuildWarRaid>& protocol) {
    const GuildWarBossData data = protocol->bossData ? *protocol->bossData : GuildWarBossData();
    const Row<GuildWarSetting> war = Tables().GuildWars.Find(data.WarId);
    const Row<GuildWarBossSetting> xml = Tables().GuildWarBosses.Find(Tables().GuildWarBossGroup.GetBossIndex(data.WarId, data.SerialNo));
    const Ref<BattleUnit> boss = xml ? BossOfStage(xml->StageId) : nullptr;
    _eventName->text = war ? war->Name : Text();
    _bossNumber->text = xml ? GuildWarBossNumber(*xml, data.SerialNo) : Text();
    _bossName->text = boss ? boss->Name : Text();
    const bool hasPicture = boss && SetSprite(_bossPic, _bossPicAtlas, UnitPicName(*boss));
    _bossPic->Show(hasPicture);
    ShowDamage(protocol->bossDmg, protocol->bossHP, boss ? boss->MaxHP() : 0);
}

void GuildBossDamageResultWnd::ShowDamage(int64_t damage, int64_t hp, int64_t maxHP) {
    auto shareOf = [&](int64_t part) { return maxHP > 0 ? static_cast<double>(part) / static_cast<double>(maxHP) : 0; };
    _damageShare->text = FormatString(kDamageShare, std::trunc(shareOf(damage) * 100));
    _damageValue->text = Format("{0}", damage);
    _hpBar->fill = static_cast<float>(shareOf(hp));
    _hpText->text = FormatString(kHPOfMax, hp, maxHP);
}

}  // namespace game
