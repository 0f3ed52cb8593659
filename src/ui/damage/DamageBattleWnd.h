#pragma once

#include "core/Renewal.h"
#include "protocol/DamageBattles.h"
#include "ui/damage/DamageFacts.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_BuyShopProduct;
}

namespace game {

class BossView;
class DamageBattleReportWnd;
class DamageBattleSkillObj;
class DamageBattleSkillStrengthenWnd;
class SlotRow;

/// One boss of the damage battles, which is hit for as much damage as possible: the player's records and rewards, the attacks of the day,
/// and the talents that help.
class DamageBattleWnd final : public ScreenWindow {
    COMPONENT(DamageBattleWnd)

public:
    static const WindowSetup Setup;
    /// `selfRanking` may be null.
    static void Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfRanking, Ref<ReturnTarget> back = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, Ref<ReturnTarget> back);
    static Array<Text> Assets(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>&, const Ref<ReturnTarget>&);
    void SetData(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>& selfRanking, const Ref<ReturnTarget>& back);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    /// Opens the list of bosses.
    void Back() override;

private:
    Handle<SceneObject> _bgObj, _buyBtnMask, _skipBtnMask, _goBtnMask, _reachedMark;
    Handle<Image> _bgPic;
    Handle<BossView> _boss;
    Handle<Label> _titleText, _period, _maxDmg, _totalDmg, _maxDmgRank, _totalDmgRank, _levelDmg, _atkCnt, _tp;
    Handle<SlotRow> _levelRewards;
    Handle<Button> _enemyInfoBtn, _maxDmgRankBtn, _totalDmgRankBtn, _levelBtn, _atkCntBtn, _buyBtn, _skipBtn, _goBtn, _resetTalentBtn;
    Handle<SceneObject> _talentArea;
    Handle<DamageBattleSkillObj> _talentTemplate;
    Handle<DamageBattleSkillStrengthenWnd> _skillStrengthenWndTemplate, _skillStrengthenWnd;
    Handle<DamageBattleReportWnd> _reportWndTemplate;

    Row<DamageBattleSetting> _xml;
    Ref<DamageBattlePlayerAllRanking> _selfRanking;
    DamageAttacks _attacks;
    DamageTalents _talents;
    RecycleList<DamageBattleSkillObj> _talentObjs;
    Busy _busy;
    Renewal _renewal;

    Ref<ReturnTarget> WayBack() const;
    void UpdatePage();
    void RenewRecv(Ref<M2C_LoadDamageBattleSelfRanking> reply);
    void ShowRecords();
    void ShowAttacks(DateTime utcNow);
    void OpenRanking(bool isTotal);
    /// Updates the page. Ignores a record that is null or of another boss.
    void TakeRecord(const Ref<DamageBattlePlayerAllRanking>& selfRanking);

    void ClickBuy();
    void BuyRecv(Ref<M2C_BuyShopProduct> reply);
    void ClickGo();
    void CreateBattleRecv(Ref<M2C_CreateDamageBattle> reply);
    bool HasHitToday() const;
    /// Offers to repeat today's best damage without a battle.
    void ClickSkip();
    void SkipRecv(Ref<M2C_SkipDamageBattle> reply);

    // DamageBattleWndTalents.cpp
    void SetSkill(DateTime utcNow);
    void ClickSkillObj(DamageTalent talent);
    void TurnTalent(int step);
    void UpdateStrengthenWnd();
    void AddTalent(int32_t amount);
    void RecvDamageBattleTalentAdd(Ref<M2C_DamageBattleTalentAdd> reply);
    void ResetTalents();
    void RecvDamageBattleTalentReset(Ref<M2C_DamageBattleTalentReset> reply);
};

}  // namespace game
