#include "ui/heroes/HeroQuestWnd.h"

#include "core/Game.h"
#include "core/Widgets.h"
#include "rules/quests/QuestRows.h"
#include "state/extensions/QuestExtensions.h"
#include "ui/shared/quests/QuestLists.h"

namespace game {

COMPONENT_FIELDS(HeroQuestWnd, _scroller, _cellTemplate, _noDataTip, _getAllLock, _getAllBtn)
const WindowSetup HeroQuestWnd::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroQuestWnd"};

static Array<QuestCal::Listed> QuestsOf(uint32_t heroId) {
    QuestCal::Memo memo;
    return Service<QuestCal>().GetHeroShowXml(heroId, GData::ServerTime(), memo);
}

void HeroQuestWnd::Create(uint32_t heroId, Action<> updateCallBack) {
    Open<HeroQuestWnd>(heroId, updateCallBack);
}

void HeroQuestWnd::SetData(uint32_t heroId, Action<> updateCallBack) {
    _heroId = heroId;
    _claim.ShowsDraws = false;
    _claim.Refresh = {this, [this, updateCallBack] {
        _showDatas.StartOver();
        SetShowData();
        updateCallBack();
    }};
    _showDatas.Init(_scroller, _cellTemplate, [](const Row<QuestSetting>& quest, HeroQuestObj& row) { row.SetData(quest); });
    _showDatas.OnNew = {this,
                        [this](HeroQuestObj& row) { row.Initialize(&QuestExtensions::CanGoWnd, {this, &HeroQuestWnd::ObjCallBack}); }};
    _showDatas.WhenEmpty = _noDataTip;
    _getAllBtn->Click.Add({this, [this] { _claim.Send(GetAwardIds()); }});
    SetShowData();
}

void HeroQuestWnd::SetShowData() {
    const Array<QuestCal::Listed> listed = QuestsOf(_heroId);
    _getAllLock->Show(ClaimableIds(listed).IsEmpty());
    _showDatas.Update(InShowOrder(listed));
}

Array<uint32_t> HeroQuestWnd::GetAwardIds() const {
    return ClaimableIds(QuestsOf(_heroId));
}

void HeroQuestWnd::ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest) {
    if (actType == QuestObj::ActionType::GetAward) _claim.Send({quest->Id});
}

}  // namespace game
