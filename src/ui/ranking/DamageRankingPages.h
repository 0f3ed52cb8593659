/*
 * Splits a damage ranking page into a base class, which keeps the tabs and the shown battle, and a
 * template layer, which knows the messages and rewards of one kind. The base calls down through
 * AskRanking, AskHistory and RewardsOf, and the template calls back with ShowBattle and AddPage
 * when replies arrive. The final classes just fix the kind.
 */
#pragma once

#include "ui/ranking/DamageRankingKinds.h"
#include "ui/ranking/RankedPage.h"

namespace game {

/// A damage ranking, with a tab for each open damage battle.
class DamageRankingPage : public RankedPageOf<DamageBattlePlayerRanking, RankingDamageBattleRankingObj> {
    COMPONENT(DamageRankingPage)

public:
    /// Call it before the page is first shown.
    void SetPlayType(DamageBattlePlayType playType) { _playType = playType; }

protected:
    /// The shown damage battle; null for none.
    Row<DamageBattleSetting> _xml;

    void Init() override;
    void LoadRanking() override;
    void ClickRow(const Ref<DamageBattlePlayerRanking>& record) override;
    bool IsOwn(const DamageBattlePlayerRanking& record) const override;
    virtual void AskRanking(uint32_t battleId) = 0;
    virtual void AskHistory(uint32_t battleId) = 0;
    /// `rankings` may be null.
    void ShowBattle(uint32_t battleId, const Ref<DamageBattlePlayerRankings>& rankings,
                    const Array<Ref<DamageBattlePlayerRanking>>& selfRankings);
    // Does nothing when `rankings` is null or `battleId` is not the shown battle.
    void AddPage(uint32_t battleId, const Ref<DamageBattlePlayerRankings>& rankings);

private:
    // Read by Init to choose the tabs and again at each click on the history button.
    DamageBattlePlayType _playType {};
    Handle<SceneObject> _mutiTabArea;
    Handle<TabButtonObj> _mutiTabTemplate;
    Handle<Button> _historyBtn;
    RecycleList<TabButtonObj> _multiTabBtns;
    // Its selection is the battle to ask for, while _xml is the one on display. The two differ
    // while a load is running.
    TabSet<Row<DamageBattleSetting>> _battleTabs;

    void HistoryBtnClick();
    // ShowBattle calls it with the id from the reply.
    virtual Array<PlaceReward> RewardsOf(uint32_t battleId) const = 0;
};

template <class Kind>
class DamageRankingPageOf : public DamageRankingPage {
protected:
    void AskRanking(uint32_t battleId) final;
    void GetRankingPage(int32_t page) final;
    void AskHistory(uint32_t battleId) final;
    void ShowRow(const DamageBattlePlayerRanking& record, RankingDamageBattleRankingObj& cell) const final;

private:
    // Kept apart from the other busy marks, so that asking for the history does not hold up a
    // ranking or a page.
    Busy _historyBusy;

    Array<PlaceReward> RewardsOf(uint32_t battleId) const final;
    void LoadRecv(Ref<typename Kind::Load::Reply> reply);
    void GetRecv(Ref<typename Kind::Get::Reply> reply);
    void HistoryRecv(Ref<typename Kind::LoadHistory::Reply> reply);
};

class RankingDamageBattleMaxDmgPage final : public DamageRankingPageOf<MaxDmgRanking> {
    COMPONENT(RankingDamageBattleMaxDmgPage)
};
class RankingDamageBattleTotalDmgPage final : public DamageRankingPageOf<TotalDmgRanking> {
    COMPONENT(RankingDamageBattleTotalDmgPage)
};

}  // namespace game
