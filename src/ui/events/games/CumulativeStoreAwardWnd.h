#pragma once

#include "protocol/Purchases.h"
#include "rules/events/CumulativeStoredRows.h"
#include "ui/events/games/IntegralAwardWnd.h"

namespace game {

class ShowHeroInfo;

/// A total of purchases, its rewards, and the player's progress.
class CumulativeStoreAwardObj final : public LadderStep {
    COMPONENT(CumulativeStoreAwardObj)

public:
    void SetData(Row<CumulativeStoredRewardListSetting> xml, uint32_t have, bool isTaken);

private:
    Array<Handle<SuperIcon>> _superIcons;
    Handle<Label> _title, _content;
    Handle<Image> _bar;
    Handle<SceneObject> _completeObj;
};

/// The rewards for what the player has bought during an event.
class CumulativeStoreAwardWnd final : public EventScreen {
    COMPONENT(CumulativeStoreAwardWnd)

public:
    static const WindowSetup Setup;
    /// Nothing opens unless the event is running.
    static void Create(uint32_t cumulativeStoredId, Ref<CallBackWnd> backWndObj = {});
    static Array<Text> Assets(Row<CumulativeStoredGroupSetting> xml, const Ref<CallBackWnd>&);
    void SetData(Row<CumulativeStoredGroupSetting> xml, const Ref<CallBackWnd>& backWndObj);

protected:
    void OnOutdated() override { ShowSteps(); }

private:
    using Step = Row<CumulativeStoredRewardListSetting>;

    Handle<ShowHeroInfo> _showHero;
    Handle<ScrollList> _scroller;
    Handle<CumulativeStoreAwardObj> _cellTemplate;
    Handle<Button> _allGetBtn, _heroInfoBtn;
    Handle<SceneObject> _allGetBtnMask;
    ListView<Step, CumulativeStoreAwardObj> _list;
    Row<CumulativeStoredGroupSetting> _rewardGroupXml;
    Array<Step> _showDatas;

    void SetShowData();
    uint32_t HaveAmount() const;
    bool IsTaken(Step step) const;
    bool CanTakeAny() const;
    void ShowSteps();
    void ObjCallBack(uint32_t rewardListId);
    void AllGetBtnClick();
    void ActivityRewardIntegralGetRecv(Ref<M2C_CumulativeStoredGet> reply);
};

}  // namespace game
