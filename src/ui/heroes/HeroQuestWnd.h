#pragma once

#include "core/Window.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/shared/quests/QuestObj.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// Lists the quests of one hero and claims their rewards.
class HeroQuestWnd final : public Window {
    COMPONENT(HeroQuestWnd)

public:
    static const WindowSetup Setup;
    /// `updateCallBack` runs after each claim.
    static void Create(uint32_t heroId, Action<> updateCallBack);
    void SetData(uint32_t heroId, Action<> updateCallBack);

protected:
    void OnOutdated() override { SetShowData(); }

private:
    Handle<ScrollList> _scroller;
    Handle<HeroQuestObj> _cellTemplate;
    Handle<SceneObject> _noDataTip, _getAllLock;
    Handle<Button> _getAllBtn;
    ListView<Row<QuestSetting>, HeroQuestObj> _showDatas;
    uint32_t _heroId = 0;
    QuestClaim _claim;

    void SetShowData();
    Array<uint32_t> GetAwardIds() const;
    void ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest);
};

}  // namespace game
