#pragma once

#include "core/Busy.h"
#include "protocol/records/Residents.h"
#include "ui/residents/InfoControl.h"
#include "ui/residents/ResidentRoomInfoWnd.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace protocol {
struct M2C_ResidentCancel;
struct M2C_ResidentGetAward;
struct M2C_ResidentGoAll;
struct M2C_ResidentOpen;
struct M2C_ResidentStart;
}  // namespace protocol

namespace game {

class ResShowObj;
class ResidentAlertWnd;
class ResidentObjFunc;
class ResidentSelectHeroWnd;
class SdAniSet;

/// The map of the rooms that heroes live in; one room can fill the screen. This window also sends the requests of the windows above it.
class ResidentWnd final : public ScreenWindow {
    COMPONENT(ResidentWnd)

public:
    static constexpr Text Path = "Assets/Bundles/GUI/ResidentWnd/ResidentWnd";
    static const WindowSetup Setup;
    static void Create();
    void SetData();

    /// The rooms that the player has, in the order of the map.
    Array<Row<ResidentSetting>> GetOpenResident() const;

protected:
    void OnOutdated() override { RenewRooms(); }
    void Back() override { ClickBackBtn(); }

private:
    Handle<Label> _backBtnText;
    Handle<ResShowObj> _money;
    Handle<ScrollArea> _scroller;
    Handle<PositionTween> _scrollTween, _mainMap, _map;
    Handle<ScaleTween> _zoom;
    Array<Handle<ResidentObj>> _residentObjs;
    Array<OptionalHandle<SceneObject>> _residentBoards_2;  // the second part of the map
    Handle<SdAniSet> _sdTemplate;
    Handle<ResidentObjFunc> _funcTemplate;
    Handle<SceneObject> _lockTemplate;
    Handle<Button> _costBtnTemplate;
    Handle<InfoControl> _infoControl;

    Handle<ResidentObj> _selectResidentObj;
    std::map<uint32_t, Handle<Button>> _costBtns;  // for the rooms that can be bought
    Array<Handle<SceneObject>> _signs;             // on all rooms that the player does not have
    float _baseMapScale = 1;
    Vector2 _mapCenter;
    Busy _busy;
    RoutineHandle _story;
    // The windows from which the last request came, while they are open.
    Handle<ResidentRoomInfoWnd> _roomInfoWnd;
    Handle<ResidentSelectHeroWnd> _selectHeroWnd;
    Handle<ResidentAlertWnd> _alertWnd;

    // The map.
    void CheckOpen(ResidentObj& room);
    Handle<SceneObject> AddSign(const ResidentObj& room, const Handle<SceneObject>& signTemplate, const Text& words);
    void ShowSigns(bool show);
    void PlaceMap();
    void ZoomIn(const Handle<ResidentObj>& room);
    void MapClick();
    float OpenSideOfMap() const;
    void ClickBackBtn();
    void ResidentObjSDClick(SdAniSet& hero, uint32_t dialogId);
    Routine WaitToDo(float waitTime, Action<> callBack);

    // What the player wants.
    void InfoControlCallBack(InfoControl::ActionType actionType);
    void ResidentRoomInfoWndCalback(ResidentRoomInfoWnd::ActionType actionType, ResidentRoomInfoWnd& wnd,
                                    const Array<uint32_t>& residentIds);
    void SelectHeroDo(Row<ResidentSetting> xml);
    void SendHeroes(Row<ResidentSetting> xml, const Array<Guid>& heroIds);
    void CheckToSendResidentOpen(Row<ResidentSetting> xml);
    void SendResidentGetAward(const Array<uint32_t>& selectIds);
    void SendResidentGoAll(const Array<uint32_t>& selectIds);

    // What the server says.
    void ResidentStartRecv(Ref<M2C_ResidentStart> reply);
    void ResidentCancelRecv(Ref<M2C_ResidentCancel> reply);
    void ResidentGetAwardRecv(Ref<M2C_ResidentGetAward> reply);
    void ResidentGoAllRecv(Ref<M2C_ResidentGoAll> reply);
    void ResidentOpenRecv(Ref<M2C_ResidentOpen> reply);
    void UpdateRooms(const Array<Ref<ResidentData>>& changed);
    /// Updates the rooms that were bought meanwhile, and those whose heroes have changed.
    void RenewRooms();
};

}  // namespace game
