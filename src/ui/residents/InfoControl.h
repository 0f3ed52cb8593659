#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

class ResidentButtons;
class ResidentObj;
class ResidentTitle;
struct ResidentSetting;

/// The buttons for the room that fills the screen, and the frame that hides the other rooms. It only reports what is pressed.
class InfoControl final : public Component {
    COMPONENT(InfoControl)

public:
    enum class ActionType : uint8_t { MapClick, SelectHero, GetAward, ManagerList, GoAll, RewardAll };

    /// `mapShift` is how far the map lies above the middle of the screen.
    void Init(float mapShift, Func<Array<Row<ResidentSetting>>()> getOpenResidentFunc, Action<ActionType> callBack);
    /// Hides everything if `room` is null.
    void SetData(const Handle<ResidentObj>& room);
    /// Shows the same room again, after a change.
    void SetData() { SetData(_room); }

protected:
    void OnFrame() override;

private:
    Handle<SceneObject> _panel, _goAllMask, _rewardAllMask;
    Handle<ResidentTitle> _title;
    Handle<ResidentButtons> _buttons;
    Handle<Button> _mapBtn, _managerListBtn, _goAllBtn, _rewardAllBtn, _boardBtn;
    Array<Handle<Image>> _boards;  // above the room, below, at its left and its right

    Handle<ResidentObj> _room;
    Func<Array<Row<ResidentSetting>>()> _getOpenResidentFunc;
    float _boardYDiff = 0;
    Pulse _pulse {0.5};

    void SetActive(bool active);
    void UpdateTimeInfo();
    void UpdateBoardBtn();
};

}  // namespace game
