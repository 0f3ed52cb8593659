/*
 * Declares two tabs for the guild war. The first builds on RankedPageOf and supplies it with the
 * loading, the rows and the clicks of guild records; the second is a plain TabPage with one list
 * and its own request.
 */
#pragma once

#include "protocol/GuildWars.h"
#include "ui/ranking/RankedPage.h"

namespace game {

/// The guilds by their scores in the guild war.
class RankingGuildPage final : public RankedPageOf<GuildWarScoreClient, RankingGuildObj> {
    COMPONENT(RankingGuildPage)

public:
    void UpdatePage() override;

protected:
    void LoadRanking() override;
    void GetRankingPage(int32_t page) override;
    void ShowRow(const GuildWarScoreClient& record, RankingGuildObj& cell) const override { cell.SetData(record); }
    void ClickRow(const Ref<GuildWarScoreClient>& record) override;
    // Goes by place, not by guild: with a _selfRanking of 12, the record at place 12 counts as the
    // player's own.
    bool IsOwn(const GuildWarScoreClient& record) const override { return record.Ranking == _selfRanking; }

private:
    // 0 until a reply names a war that has a row.
    uint32_t _warId = 0;
    int32_t _selfRanking = 0;

    void LoadRankingRecv(Ref<M2C_LoadGuildWarRanking> reply);
    void GetRankingRecv(Ref<M2C_GetGuildWarRanking> reply);
};

/// The members of the player's guild by their scores in the war.
class RankingSelfGuildPage final : public TabPage {
    COMPONENT(RankingSelfGuildPage)

public:
    void UpdatePage() override;

protected:
    void Init() override;

private:
    Handle<Label> _eventName, _eventTime;
    Handle<ScrollList> _scroller;
    Handle<RankingSelfGuildObj> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<Ref<GuildWarPlayerScoreClient>, RankingSelfGuildObj> _showDatas;
    Busy _busy;
    // Stays false after a reply without a known war, so that UpdatePage asks again.
    bool _isLoaded = false;

    void LoadRecv(Ref<M2C_LoadSelfGuildWarRanking> reply);
};

}  // namespace game
