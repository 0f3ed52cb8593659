#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

class ResidentButtons;
class ResidentObj;
class ResidentTitle;
struct ResidentSetting;

/// What can be done in the room that fills the screen, and the frame that shuts out the others. It sends nothing itself.
class InfoControl final : public Component {
    COMPONENT(InfoControl)

public:
    enum class ActionType : uint8_t { MapClick, SelectHero, GetAward, ManagerList, GoAll, RewardAll };

    /// `mapShift` is how far the map hangs above the middle of the screen, for the frame.
    void Init(float mapShift, Func<Array<Row<ResidentSetting>>()> getOpenResidentFunc, Action<ActionType> callBack);
    /// Without a room it is hidden.
    void SetData(const Handle<ResidentObj>& room);
    /// The same room again, after a change.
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
