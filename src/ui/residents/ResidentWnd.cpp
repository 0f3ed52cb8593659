#include "ui/residents/ResidentWnd.h"

#include "core/Widgets.h"
#include "core/screen/ScreenExtension.h"
#include "engine/scene/Duplicate.h"
#include "engine/scroll/ScrollArea.h"
#include "engine/tween/Tween.h"
#include "rules/items/ItemRows.h"
#include "rules/residents/ResidentRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "ui/residents/ResidentFacts.h"
#include "ui/residents/ResidentObj.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/counters/ResShowObj.h"

namespace game {

COMPONENT_FIELDS(ResidentWnd, _backBtnText, _money, _scroller, _scrollTween, _mainMap, _map, _zoom, _residentObjs, _residentBoards_2,
                 _sdTemplate, _funcTemplate, _lockTemplate, _costBtnTemplate, _infoControl)
const WindowSetup ResidentWnd::Setup {.Template = Path, .On = Layer::Main};

namespace {

constexpr uint32_t kBack = 27010, kPrice = 27312;

void Glide(ValueTween<Vector3>& tween, Vector3 to) {
    tween.StartHere();
    tween.to = to;
    tween.Restart();
}

/// The position of the map that brings the room to the middle, with space for the buttons below.
Vector3 MapPlaceFor(const ResidentObj& room) {
    constexpr float kHigher = 40;
    const Vector2 place = room.LocalPos();
    return {-place.X, kHigher - place.Y, 0};
}

}  // namespace

void ResidentWnd::Create() {
    Open<ResidentWnd>();
}

void ResidentWnd::SetData() {
    _backBtnText->text = GetString(kBack);
    _money->SetData(MoneyItemId());
    const bool hasSecondPart = GetParameter(ParameterDefine::Resident_Sec_Open) == 1;
    for (const Handle<SceneObject>& board : _residentBoards_2) board->Show(hasSecondPart);
    _infoControl->Init(_mainMap->to.Y, {this, [this] { return GetOpenResident(); }}, {this, &ResidentWnd::InfoControlCallBack});

    for (const Handle<ResidentObj>& room : _residentObjs) {
        room->ObjClick = {this, [this](ResidentObj& clicked) { ZoomIn(clicked); }};
        room->SDClick = {this, &ResidentWnd::ResidentObjSDClick};
        room->InitObj(_sdTemplate, _funcTemplate);
        if (!room->Xml) room->Object().Destroy();
    }
    _residentObjs.RemoveIf([](const Handle<ResidentObj>& room) { return !room; });
    for (const Handle<ResidentObj>& room : _residentObjs) CheckOpen(*room);
    PlaceMap();
    ShowHelpOnFirstVisit(WndGroupValueType::ResidentWnd);
}

void ResidentWnd::CheckOpen(ResidentObj& room) {
    const ResidentSetting& xml = *room.Xml;
    const Text lock = ResidentFacts::LockText(xml, {.Level = 27008, .Stage = 27009, .NoChapter = "Null"});
    const bool isForSale = ResidentFacts::IsForSale(xml);
    if (!xml.Open || (lock.IsEmpty() && !isForSale)) return room.SetData();
    room.SetBtnAndLabeleActive(false);
    if (!lock.IsEmpty()) {
        AddSign(room, _lockTemplate, lock);
        return;
    }
    const Row<ItemSetting> money = Tables().Item.Find(MoneyItemId());
    const Text price = FormatString(kPrice, xml.OpenNeedMoney, money ? money->Name : Text(""));
    const Handle<Button> button = AddSign(room, _costBtnTemplate->Object(), price)->Get<Button>();
    button->Click.Add({this, [this, row = room.Xml] { CheckToSendResidentOpen(row); }});
    _costBtns[xml.Id] = button;
}

Handle<SceneObject> ResidentWnd::AddSign(const ResidentObj& room, const Handle<SceneObject>& signTemplate, const Text& words) {
    Handle<SceneObject> sign = Duplicate(signTemplate, room.Object().Parent());
    sign->Show();
    sign->Below<Label>()->text = words;
    _signs.Add(sign);
    return sign;
}

/// The signs are hidden while one room fills the screen: they would be cut off.
void ResidentWnd::ShowSigns(bool show) {
    for (const Handle<SceneObject>& sign : _signs) {
        if (sign) sign->Show(show);
    }
}

void ResidentWnd::PlaceMap() {
    if (_residentObjs.IsEmpty()) return;
    Vector2 least = _residentObjs.First()->BoundaryValue(), most = least;
    for (const Handle<ResidentObj>& room : _residentObjs) {
        const Vector2 side = room->BoundaryValue();
        least = {std::min(least.X, side.X), std::min(least.Y, side.Y)};
        most = {std::max(most.X, side.X), std::max(most.Y, side.Y)};
    }
    _mapCenter = (least + most) * 0.5f;
    _baseMapScale = _zoom->from.X;
    _zoom->SetValue(_zoom->from);
    ZoomIn(_residentObjs.First());
    _map->Stop();
    _map->SetValue(MapPlaceFor(*_selectResidentObj));
}

void ResidentWnd::ZoomIn(const Handle<ResidentObj>& room) {
    _selectResidentObj = room;
    _scroller->Enable(false);
    Glide(*_scrollTween, {});
    Glide(*_zoom, Vector3::One * room->FullScale());
    Glide(*_map, MapPlaceFor(*room));
    for (const Handle<ResidentObj>& each : _residentObjs) each->SetBtnAndLabeleActive(false);
    ShowSigns(false);
    _infoControl->SetData(room);
}

void ResidentWnd::MapClick() {
    _selectResidentObj = nullptr;
    _scroller->Enable(true);
    Glide(*_zoom, Vector3::One * _baseMapScale);
    Glide(*_map, _mapCenter);
    const float side = OpenSideOfMap();
    if (side > 0) Glide(*_scrollTween, {side, 0, 0});
    for (const Handle<ResidentObj>& room : _residentObjs) room->SetBtnAndLabeleActive(room->ObjOpenUse);
    ShowSigns(true);
    _infoControl->SetData(nullptr);
}

/// How far the map moves to show the side of the open rooms; 0 if all are open, or none.
float ResidentWnd::OpenSideOfMap() const {
    Array<float> sides;
    for (const Handle<ResidentObj>& room : _residentObjs) {
        if (room->Xml->Open) sides.Add(room->BoundaryValue().X);
    }
    if (sides.IsEmpty() || sides.Count() == _residentObjs.Count()) return 0;
    const float middle = (std::ranges::min(sides) + std::ranges::max(sides)) / 2;
    const float spare = (_scrollTween->Object().Width() - ScreenExtension::NowScreenCalWH().X) / 2;
    return std::min(_baseMapScale * std::abs(middle), std::max(spare, 0.0f));
}

void ResidentWnd::ClickBackBtn() {
    if (_residentObjs.IsEmpty()) return ScreenWindow::Back();
    const Handle<ResidentObj>& home = _residentObjs.First();
    if (!_selectResidentObj) return ZoomIn(home);
    if (_selectResidentObj != home) return MapClick();
    ScreenWindow::Back();
}

Array<Row<ResidentSetting>> ResidentWnd::GetOpenResident() const {
    Array<Row<ResidentSetting>> rooms;
    for (const Handle<ResidentObj>& room : _residentObjs) {
        const bool isOpen = room->Xml->Open && ResidentFacts::IsReached(*room->Xml) && !_costBtns.contains(room->Xml->Id);
        if (isOpen) rooms.Add(room->Xml);
    }
    return rooms;
}

void ResidentWnd::ResidentObjSDClick(SdAniSet& hero, uint32_t dialogId) {
    hero.PlayWin();
    if (_story.IsRunning()) return;
    auto openStory = [dialogId] { DialogLoadScreen::Create(dialogId); };
    _story = Start(WaitToDo(1, {this, openStory}));
}

Routine ResidentWnd::WaitToDo(float waitTime, Action<> callBack) {
    co_await Seconds {waitTime};
    co_await Until {[this] { return IsOnTop(); }};  // a story would begin beneath a pop-up
    callBack();
}

}  // namespace game
