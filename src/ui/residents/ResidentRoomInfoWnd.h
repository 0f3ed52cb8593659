#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

class HeroObj;
class ResidentButtons;
class ResidentTitle;
struct ResidentSetting;

/// A room of the list, with those who stay there.
class ResidentRoomInfoObj final : public ListCell {
    COMPONENT(ResidentRoomInfoObj)

public:
    Action<ResidentRoomInfoObj&> SelectHero, GetAward;

    Row<ResidentSetting> Xml() const { return _xml; }
    void SetData(Row<ResidentSetting> xml);
    void UpdateTimeInfo();

protected:
    void OnCreated() override;

private:
    Handle<ResidentTitle> _title;
    Handle<ResidentButtons> _buttons;
    Array<Handle<SceneObject>> _heroPosObjs;
    Array<Handle<HeroObj>> _heroObjs;
    Row<ResidentSetting> _xml;
};

/// All rooms that the player has, those with something to claim first. Its opener does what is pressed, and then calls `RecvUpdate`.
class ResidentRoomInfoWnd final : public Window {
    COMPONENT(ResidentRoomInfoWnd)

public:
    enum class ActionType : uint8_t { SelectHero, GetAward, GoAll };
    using CallBack = Action<ActionType, ResidentRoomInfoWnd&, const Array<uint32_t>&>;

    static const WindowSetup Setup;
    static void Create(const Array<Row<ResidentSetting>>& xmls, const CallBack& callBack);
    void SetData(const Array<Row<ResidentSetting>>& xmls, const CallBack& callBack);
    void RecvUpdate();

protected:
    void OnOutdated() override { RecvUpdate(); }
    void OnFrame() override;

private:
    Handle<ScrollList> _scroller;
    Handle<ResidentRoomInfoObj> _cellTemplate;
    Handle<Button> _getAllBtn, _goAllBtn;
    Handle<SceneObject> _getAllMask, _goAllMask;

    ListView<Row<ResidentSetting>, ResidentRoomInfoObj> _list;
    Array<Row<ResidentSetting>> _showXmls;
    CallBack _callBack;
    Pulse _pulse {0.5};

    void UpdateTimeInfo();
};

}  // namespace game
