/*
 * Shows a battle's opponent in the panels that recognise the mode, and passes clicks on the start
 * button and wave tabs on through actions. SetData is the way in: Fill tests the mode with a
 * dynamic_cast and takes its data, false hides the panel, and true leads on to the buttons and the
 * virtual UpdateWave. The rival, stage and cost that Fill stores are read later by UpdateWave and
 * the click handlers, so those depend on a Fill that succeeded.
 */
#include "ui/team/waves/OpponentPanels.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/extensions/WordSprites.h"
#include "engine/ui/Switch.h"
#include "protocol/PVP.h"
#include "rules/battle/BattleUnit.h"
#include "rules/items/ItemRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ItemManager.h"
#include "state/managers/PVPManager.h"
#include "ui/stages/LoopBattleWnd.h"
#include "ui/team/waves/Modes.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/MonsterObj.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

COMPONENT_FIELDS(OpponentPanel, _waveBtns, _goBattleBtn)
COMPONENT_FIELDS(PVPEnemyPlayerObj, _heroArea, _heroObjs, rivalHeroHideObjs, _isSkipBtn)
COMPONENT_FIELDS(PVP_3v3_EnemyPlayerObj, _wavePowers)
COMPONENT_FIELDS(PVP_3v3_DefPlayerObj)
COMPONENT_FIELDS(BossPanel, _monsterObj, _bossName)
COMPONENT_FIELDS(GuildWarPlayerObj, _smallItemAtlas, _goGuildWarPtCost, _goGuildWarPtTitle, _goGuildWarItemIcon)
COMPONENT_FIELDS(RaidPlayerObj, _loopBtn)
COMPONENT_FIELDS(DamageBattlePlayerObj)
COMPONENT_FIELDS(TemplePlayerObj, _wavePowers)

static constexpr uint32_t kNoTicketsText = 21097;

/// The switch shows the stored value, and stores each change.
static void BindSetting(Switch& toggle, const Pref<bool>& pref) {
    // The value goes in silently and before the handler is added, so that showing the setting does
    // not write it back. The handler keeps a reference to the preference, which must therefore
    // outlive the switch.
    toggle.SetSilently(pref.Get());
    toggle.Changed.Add({&toggle, [&pref](bool on) { pref.Set(on); }});
}

void OpponentPanel::SetData(const WndDataSetBase& mode, int32_t wave) {
    Show(Fill(mode));
    if (!IsShown()) return;
    if (_goBattleBtn) _goBattleBtn->Click.Add({this, &OpponentPanel::GoBattleBtnClick});
    for (int32_t number = 0; const auto& tab : _waveBtns) tab->Initialization(++number, ChangeWave);
    // Comes after Fill because overrides draw from what Fill stored, for example the rival's
    // heroes or the temple's stage.
    UpdateWave(wave);
}

void OpponentPanel::UpdateWave(int32_t wave) {
    // Tabs count from 1, so wave 2 selects the second tab and wave 0 selects none.
    for (int32_t number = 0; const auto& tab : _waveBtns) tab->SetSelect(++number == wave);
}

// The arena.

bool PVPEnemyPlayerObj::TakeRival(const WndDataSetBase& mode, bool hasWaves, const Pref<bool>& isSkip) {
    const auto* arena = dynamic_cast<const WndDataSet_PVP*>(&mode);
    if (!arena || !arena->PVPRival()) return false;
    if (arena->BattleType() != (hasWaves ? PVPBattleType::_3v3 : PVPBattleType::_1v1)) return false;
    // Stored only once every check has passed; a refused mode leaves the earlier rival in place.
    _rivalData = arena->PVPRival();
    BindSetting(*_isSkipBtn, isSkip);
    return true;
}

// A bot's heroes are generated, with wave 0 raised to 1 and Hide left false. For a player, each
// position takes its first matching entry, so index 0 is position 1. If position 2 is filled only
// in wave 3, wave 0 finds that hero while wave 1 gives an empty entry.
Array<PVPEnemyPlayerObj::RivalHero> PVPEnemyPlayerObj::RivalHeros(int32_t wave) const {
    Array<RivalHero> heros;
    if (_rivalData->NpcId != 0) {
        if (Row<PVPBotSetting> bot = Tables().PVPBots.Find(_rivalData->NpcId)) {
            for (const Ref<HeroData>& hero : PVPManager::CreateBotRivalHeros(bot, std::max(wave, 1))) heros.Add({hero});
        }
    } else {
        for (int32_t position = 1; position <= MaxPosition; ++position) {
            auto found = std::ranges::find_if(_rivalData->TeamHeros, [&](const Ref<PVPRivalHero>& entry) {
                return entry && entry->Position == position && (wave == 0 || entry->Wave == wave);
            });
            heros.Add(found == _rivalData->TeamHeros.end() ? RivalHero() : RivalHero {(*found)->Hero, (*found)->Hide});
        }
    }
    // Brings a bot's team, or the empty list of an unknown bot, to the fixed length by which
    // ShowHeros indexes its objects.
    heros.Resize(MaxPosition);
    return heros;
}

// Both object arrays need at least MaxPosition elements. Empty places are passed on too, as a null
// hero with Hide false.
void PVPEnemyPlayerObj::ShowHeros(int32_t wave) {
    for (uint32_t i = 0; const RivalHero& entry : RivalHeros(wave)) {
        _heroObjs[i]->SetData(entry.Hero);
        _heroObjs[i]->SetRareActive(true);
        rivalHeroHideObjs[i]->Show(entry.Hide);
        ++i;
    }
}

bool PVPEnemyPlayerObj::Fill(const WndDataSetBase& mode) {
    if (!TakeRival(mode, /*hasWaves=*/false, PlayerPrefsManager::IsPVPSkip)) return false;
    // One team only, so the heroes are drawn here and the inherited UpdateWave is enough.
    ShowHeros(0);
    return true;
}

bool PVP_3v3_EnemyPlayerObj::Fill(const WndDataSetBase& mode) {
    if (!TakeRival(mode, /*hasWaves=*/true, PlayerPrefsManager::IsPVP_3v3_Skip)) return false;
    for (int32_t wave = 0; const Handle<Label>& label : _wavePowers) {
        int64_t power = 0;
        // Hide is not looked at, so a hidden hero's entry is summed like the others. The heroes
        // themselves are drawn by UpdateWave, which SetData calls next.
        for (const RivalHero& entry : RivalHeros(++wave)) power += TeamPlace::Of(entry.Hero).BattlePower();
        label->text = Format("{0}", power);
    }
    return true;
}

void PVP_3v3_EnemyPlayerObj::UpdateWave(int32_t wave) {
    OpponentPanel::UpdateWave(wave);
    ShowHeros(wave);
    // The index counts from 0: with the tabs as its siblings, index 2 leaves tabs 1 and 2 above
    // the heroes.
    _heroArea->SetIndex(wave);  // below that wave's tab
}

// Needs no rival, unlike the enemy panel, and so accepts the 3v3 arena with or without one.
bool PVP_3v3_DefPlayerObj::Fill(const WndDataSetBase& mode) {
    const auto* arena = dynamic_cast<const WndDataSet_PVP*>(&mode);
    return arena && arena->BattleType() == PVPBattleType::_3v3;
}

// Bosses.

void BossPanel::ShowBoss(Row<StageSetting> stageXml, int32_t wave) {
    const Row<MonsterGroupSetting> boss = BossView::BossOf(stageXml ? stageXml->Id : 0, wave);
    _monsterObj->Show();
    _monsterObj->SetData(boss);
    // Xml is read after SetData has received the new boss. Without a boss the name is empty,
    // whatever Xml holds.
    _bossName->text = boss && _monsterObj->Xml ? _monsterObj->Xml->Name : Text("");
}

bool GuildWarPlayerObj::Fill(const WndDataSetBase& mode) {
    const auto* war = dynamic_cast<const WndDataSet_GuildWar*>(&mode);
    if (!war || !war->GuildWarBossData) return false;
    ShowBoss(mode.StageXml());
    _goGuildWarPtCost->Show(!war->Test);
    return true;
}

// SetData does not call this, so the owner must, and again when the item amount changes. Title and
// icon exclude each other: one owned item shows the icon, none shows the title. A parameter of 0
// means that no item can pay.
void GuildWarPlayerObj::UpdateCost() {
    const auto itemId = GetParameter<uint32_t>(ParameterDefine::GuildWarTimesItemId);
    const bool paysWithItem = itemId != 0 && Service<ItemManager>().GetItemAmount(itemId) > 0;
    _goGuildWarPtTitle->Show(!paysWithItem);
    _goGuildWarItemIcon->Show(paysWithItem);
    Row<ItemSetting> item = Tables().Item.Find(itemId);
    if (paysWithItem) SetSprite(_goGuildWarItemIcon, _smallItemAtlas, item ? item->Icon : Text(""));
}

bool RaidPlayerObj::Fill(const WndDataSetBase& mode) {
    const auto* raid = dynamic_cast<const WndDataSet_Raid*>(&mode);
    if (!raid) return false;
    ShowBoss(mode.StageXml());
    _loopBtn->Show(raid->NeedLoopBattle);
    if (raid->NeedLoopBattle) BindSetting(*_loopBtn, PlayerPrefsManager::RaidLoop);
    // Kept for the click on the start button, which no longer has the mode at hand.
    _costItemId = raid->CostItemId;
    _costItemAmount = raid->CostItemAmount;
    _loopBattleContent = raid->LoopBattleContent;
    return true;
}

// With the switch off, one battle starts without a look at the items here. With it on, the whole
// battles that the items pay for set the limit: 17 items at 5 each give 3.
void RaidPlayerObj::GoBattleBtnClick() {
    if (!_loopBtn->IsOn()) return GoBattleBack(0);
    // The test for a cost above 0 prevents a division by zero; a cost of 0 gives 0 and ends at the
    // alert.
    const uint32_t most = _costItemAmount > 0 ? Service<ItemManager>().GetItemAmount(_costItemId) / _costItemAmount : 0;
    if (most == 0) {
        AlertWnd::Create(kNoTicketsText);
        return;
    }
    LoopBattleWnd::Create(LoopBattleWnd::CostType::Item, _costItemId, _loopBattleContent, static_cast<int32_t>(_costItemAmount),
                          static_cast<int32_t>(most), /*useMax=*/true, {this, &RaidPlayerObj::LoopBattleCallBack});
}

void RaidPlayerObj::LoopBattleCallBack(int32_t times) {
    // A 0 must not get through, since GoBattleBack would take it for a single battle.
    if (times < 1) return Log::Error("times is zero");
    GoBattleBack(times);
}

bool DamageBattlePlayerObj::Fill(const WndDataSetBase& mode) {
    if (!dynamic_cast<const WndDataSet_DamageBattle*>(&mode)) return false;
    ShowBoss(mode.StageXml());
    return true;
}

bool TemplePlayerObj::Fill(const WndDataSetBase& mode) {
    if (!dynamic_cast<const WndDataSet_Temple*>(&mode)) return false;
    // Kept because the boss depends on the wave: UpdateWave shows it, not Fill.
    _stageXml = mode.StageXml();
    _monsterObj->InitIcon(&MonsterObj::ShowTip);
    const Array<Ref<MonsterWave>> waves = MonsterWave::GenerateMonsterWave(Tables(), _stageXml ? _stageXml->MonsterGroup : 0);
    for (uint32_t i = 0; i < _wavePowers.Count(); ++i) {
        int64_t power = 0;
        // The labels set the count: with 3 labels and 2 generated waves the third shows 0, and
        // waves beyond the labels are ignored.
        if (i < waves.Count()) {
            for (const Ref<CreateBattleMonster>& monster : waves[i]->Monsters) power += BattleUnit(Tables(), monster).BattlePower;
        }
        _wavePowers[i]->text = Format("{0}", power);
    }
    return true;
}

void TemplePlayerObj::UpdateWave(int32_t wave) {
    OpponentPanel::UpdateWave(wave);
    ShowBoss(_stageXml, wave);
}

}  // namespace game
