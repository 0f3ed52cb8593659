/*
 * Declares a window that pairs a tree of past damage battles with a paged list of player rankings,
 * in two types: highest and total damage. Either reply can open it through its own `Create`
 * overload, and `SetData` then takes the type as an argument next to rankings of one common form.
 * The player's own row is held apart from the paged list, and the selected battle and type are
 * kept as state between requests.
 */
#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "ui/ranking/DamageRankingKinds.h"
#include "ui/ranking/RankingRows.h"
#include "ui/shared/ranking/PagedRanking.h"

namespace game {

// A declaration by name is enough here, since the class holds no more than a `Handle` to the tree.
class HistoryTree;

/// The rankings of past damage battles.
class HistoryRankingDamageBattleWnd final : public Window {
    COMPONENT(HistoryRankingDamageBattleWnd)

public:
    enum class HistoryRankingType : uint8_t { MaxDmg, TotalDmg };

    static const WindowSetup Setup;
    // `protocol` holds the ranking that is shown first.
    static void Create(Ref<M2C_LoadDamageBattleMaxDmgRankingHistory> protocol);
    static void Create(Ref<M2C_LoadDamageBattleTotalDmgRankingHistory> protocol);
    /// The latest first. If the latest is still running, it is left out.
    static Array<Row<DamageBattleSetting>> PastBattles(DamageBattlePlayType playType, DateTime utcNow);
    void SetData(HistoryRankingType type, uint32_t settingId, const Ref<DamageBattlePlayerRankings>& rankings,
                 const Array<Ref<DamageBattlePlayerRanking>>& selfRankings);

protected:
    void OnFrame() override;

private:
    Handle<HistoryTree> _tree;
    Handle<ScrollList> _scroller;
    Handle<RankingDamageBattleRankingObj> _selfRankingObj, _cellTemplate;
    Handle<SceneObject> _noDataTip;
    PagedRanking<DamageBattlePlayerRanking, RankingDamageBattleRankingObj> _ranking;
    Array<Row<DamageBattleSetting>> _battles;
    Row<DamageBattleSetting> _selectXml;
    HistoryRankingType _selectType {};
    Ref<DamageBattlePlayerRanking> _selfRanking;  // null if the player did not take part
    // Two flags, so that a request under one does not mark the other as busy.
    Busy _busy, _pageBusy;

    void Fill(const DamageBattlePlayerRanking& data, RankingDamageBattleRankingObj& row);
    void ShowRanking(HistoryRankingType type, uint32_t settingId, const Ref<DamageBattlePlayerRankings>& rankings,
                     const Array<Ref<DamageBattlePlayerRanking>>& selfRankings);
    void TypeClick(Row<DamageBattleSetting> battle, HistoryRankingType type);
    void GetRankingPage(int32_t page);

    // `Kind` supplies the reply type, so one template can serve both types of ranking.
    template <class Kind>
    void LoadRecv(Ref<typename Kind::LoadHistory::Reply> reply);
    template <class Kind>
    void GetRecv(Ref<typename Kind::GetHistory::Reply> reply);
};

}  // namespace game
