#include "ui/heroes/HeroQuestWnd.h"

#include "core/Widgets.h"
#include "rules/quests/QuestRows.h"
#include "state/LoginManager.h"
#include "state/extensions/QuestExtensions.h"
#include "state/quests/QuestCal.h"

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
    Array<QuestCal::Listed> listed = QuestsOf(_heroId);
    std::ranges::sort(listed, {}, [](const QuestCal::Listed& quest) { return std::tuple {!quest.CanGet, quest.IsGet, quest.Xml->Id}; });
    Array<Row<QuestSetting>> quests;
    for (const QuestCal::Listed& quest : listed) quests.Add(quest.Xml);
    _getAllLock->Show(std::ranges::none_of(listed, &QuestCal::Listed::CanGet));
    _showDatas.Show(std::move(quests));
}

Array<uint32_t> HeroQuestWnd::GetAwardIds() const {
    Array<uint32_t> ids;
    for (const QuestCal::Listed& quest : QuestsOf(_heroId)) {
        if (quest.CanGet) ids.Add(quest.Xml->Id);
    }
    return ids;
}

void HeroQuestWnd::ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest) {
    if (actType == QuestObj::ActionType::GetAward) _claim.Send({quest->Id});
}

}  // namespace game
