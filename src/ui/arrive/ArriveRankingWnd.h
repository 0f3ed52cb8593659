/*
 * Declares a window with two pages, raid ranking rows and reward bands, which the tabs in _tabs
 * switch between. The first ranking page comes in with the M2C_LoadRaidRanking that Create, Assets
 * and SetData take. A later page has a path of its own: AskPage names the page and GetRaidRanking
 * takes the reply, which is of another type.
 */
#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/records/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "ui/shared/ranking/PagedRanking.h"
#include "ui/shared/ranking/PlayerRow.h"
#include "ui/shared/ranking/RewardBand.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
// Named only inside Ref here, so a declaration is enough and the header need not include the
// messages.
struct M2C_GetRaidRanking;
struct M2C_LoadRaidRanking;
}  // namespace protocol

namespace game {

class ArriveScenery;

/// The ranking of an event's raids, and the rewards for its places.
class ArriveRankingWnd final : public Window {
    COMPONENT(ArriveRankingWnd)

public:
    enum class PageType : uint8_t { Ranking, Reward };
    using Band = RankBand<ArriveRaidRankingRewardSetting>;

    static const WindowSetup Setup;
    /// `protocol` holds the first page.
    static void Create(Row<ArriveSetting> arriveXml, Ref<M2C_LoadRaidRanking> protocol);
    // Takes the same arguments as Create and SetData; a parameter added to one belongs in all
    // three.
    static Array<Text> Assets(Row<ArriveSetting> arriveXml, const Ref<M2C_LoadRaidRanking>& protocol);
    void SetData(Row<ArriveSetting> arriveXml, Ref<M2C_LoadRaidRanking> protocol);

    /// The bands with a reward, from the first place down.
    static Array<Band> RewardsOf(uint32_t arriveId);

protected:
    void OnFrame() override;

private:
    Handle<ArriveScenery> _scenery;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _rankingPage, _rewardPage, _noDataTip;
    Handle<ScrollList> _rankingScroller, _rewardScroller;
    Handle<PlayerRow> _playerTemplate;
    Handle<RewardBand> _rewardTemplate;

    Row<ArriveSetting> _arriveXml;
    TabSet<PageType> _tabs;
    PagedRanking<RaidRanking, PlayerRow> _ranking;
    ListView<Band, RewardBand> _rewardDatas;
    Busy _busy;

    void ClickTab(PageType type);
    void AskPage(int32_t page);
    void GetRaidRanking(Ref<M2C_GetRaidRanking> reply);
};

}  // namespace game
