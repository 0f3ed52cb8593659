/*
 * Declares the arena tab of the rankings, which switches between a growing list of players and a
 * list of awards. The arena's id and rank atlas are set from outside and used for the rows, the
 * awards and the player's own standing. The first page and the later ones have separate reply
 * handlers, because the first also carries the player's own data.
 */
#pragma once

#include "core/Ask.h"
#include "protocol/PVP.h"
#include "ui/ranking/RankingRows.h"
#include "ui/shared/ranking/AppendList.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class PVPRewardObj;

/// The ranking of an arena, with the player's own place and the rewards.
class RankingPVPPage final : public TabPage {
    COMPONENT(RankingPVPPage)

public:
    enum class PVPPageType : uint8_t { Ranking, Award };

    /// Call it before the page is first shown.
    void SetArena(uint32_t setId, const Asset<SpriteAtlas>& pvpRankAtlas);

protected:
    void Init() override;
    void UpdatePage() override;
    void OnFrame() override;

private:
    Handle<PlayerRow> _selfRow;
    Handle<RankMark> _selfRank;
    Handle<Image> _rankPic;
    Handle<Label> _rankName, _score, _bestRank, _openTime;
    Handle<SceneObject> _noSelfDataTip;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<ScrollList> _rankList, _awardList;
    Handle<RankingPVPPlayerObj> _cellTemplate;
    Handle<PVPRewardObj> _awardTemplate;
    TabSet<PVPPageType> _tabs;
    AppendList<Ref<PVPRankingData>, RankingPVPPlayerObj> _ranking;
    ListView<Row<PVPAwardSetting>, PVPRewardObj> _awards;
    uint32_t _setId = 0;
    Asset<SpriteAtlas> _pvpRankAtlas;
    bool _isLoaded = false;
    // Shared by the requests for the first and the further pages, so one holds back the other.
    Busy _busy;

    void PageShow();
    void SetSelfPVPRank(const SelfPVPRankingData& data);
    void LoadRecv(Ref<M2C_PVPRankingLoad> reply);
    void NextRecv(Ref<M2C_PVPRankingLoad> reply);
};

}  // namespace game
