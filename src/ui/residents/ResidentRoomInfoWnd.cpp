#include "ui/residents/ResidentRoomInfoWnd.h"

#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "rules/residents/ResidentRows.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ResidentManager.h"
#include "ui/residents/ResidentFacts.h"
#include "ui/residents/ResidentTitle.h"
#include "ui/widgets/icons/HeroObj.h"

namespace game {

COMPONENT_FIELDS(ResidentRoomInfoObj, _title, _buttons, _heroPosObjs, _heroObjs)
COMPONENT_FIELDS(ResidentRoomInfoWnd, _scroller, _cellTemplate, _getAllBtn, _goAllBtn, _getAllMask, _goAllMask)
const WindowSetup ResidentRoomInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ResidentWnd/ResidentRoomInfoWnd"};

void ResidentRoomInfoObj::OnCreated() {
    _buttons->SelectHero = {this, [this] { SelectHero(*this); }};
    _buttons->GetAward = {this, [this] { GetAward(*this); }};
}

void ResidentRoomInfoObj::SetData(Row<ResidentSetting> xml) {
    _xml = xml;
    _title->SetData(xml);
    for (uint32_t i = 0; i < _heroPosObjs.Count(); ++i) _heroPosObjs[i]->Show(i < xml->InAmount);
    const Ref<ResidentData> stay = Service<ResidentManager>().GetData(xml->Id);
    for (uint32_t i = 0; i < _heroObjs.Count(); ++i) {
        const Ref<HeroData> hero = stay && i < stay->HeroIds.Count() ? Service<HeroManager>().GetHero(stay->HeroIds[i]) : nullptr;
        _heroObjs[i]->SetData(hero ? Tables().Hero.Find(hero->HeroId) : nullptr);
    }
    UpdateTimeInfo();
}

void ResidentRoomInfoObj::UpdateTimeInfo() {
    _buttons->UpdateTimeInfo(_xml);
}

void ResidentRoomInfoWnd::Create(const Array<Row<ResidentSetting>>& xmls, const CallBack& callBack) {
    Open<ResidentRoomInfoWnd>(xmls, callBack);
}

void ResidentRoomInfoWnd::SetData(const Array<Row<ResidentSetting>>& xmls, const CallBack& callBack) {
    _showXmls = xmls;
    _callBack = callBack;
    using enum ActionType;
    _getAllBtn->Click.Add({this, [this] { _callBack(GetAward, *this, ResidentFacts::RoomsToClaim(_showXmls)); }});
    _goAllBtn->Click.Add({this, [this] { _callBack(GoAll, *this, ResidentFacts::RoomsToFill(_showXmls)); }});
    _list.OnNew = {this, [this](ResidentRoomInfoObj& cell) {
        cell.SelectHero = {this, [this](ResidentRoomInfoObj& room) { _callBack(SelectHero, *this, {room.Xml()->Id}); }};
        cell.GetAward = {this, [this](ResidentRoomInfoObj& room) { _callBack(GetAward, *this, {room.Xml()->Id}); }};
    }};
    _list.Init(_scroller, _cellTemplate, [](const Row<ResidentSetting>& xml, ResidentRoomInfoObj& cell) { cell.SetData(xml); });
    RecvUpdate();
}

void ResidentRoomInfoWnd::RecvUpdate() {
    const DateTime now = GData::ServerTime();
    std::ranges::sort(_showXmls, {}, [now](Row<ResidentSetting> xml) {
        ObjBtnCDTimeSet timer;
        timer.SetTimeText(xml, now);
        return std::tuple(!timer.CanGetAward, timer.CanRunUpdate, xml->Id);  // empty rooms come second
    });
    _list.Update(_showXmls);
    UpdateTimeInfo();
}

void ResidentRoomInfoWnd::OnFrame() {
    if (_pulse.Beats()) UpdateTimeInfo();
}

void ResidentRoomInfoWnd::UpdateTimeInfo() {
    _getAllMask->Show(ResidentFacts::RoomsToClaim(_showXmls).IsEmpty());
    _goAllMask->Show(ResidentFacts::RoomsToFill(_showXmls).IsEmpty());
    for (int i = 0; i < static_cast<int>(_showXmls.Count()); ++i) {
        if (const Handle<ResidentRoomInfoObj> cell = _list.CellOf(i)) cell->UpdateTimeInfo();
    }
}

}  // namespace game
