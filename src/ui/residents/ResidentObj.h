#pragma once

#include "ui/residents/SdAniSet.h"
#include "ui/widgets/time/Pulse.h"

namespace game {

class ResidentTitle;

/// A room's sign on the map, with a button that covers the room. A badge shows when something can be claimed.
class ResidentObjFunc final : public Component {
    COMPONENT(ResidentObjFunc)

public:
    void InitObj(Row<ResidentSetting> xml, Action<> callClick);
    void SetData();
    void SetBtnAndLabeleActive(bool active);

protected:
    void OnFrame() override;

private:
    Handle<ResidentTitle> _label;
    Handle<Button> _roomBtn;
    Handle<SceneObject> _sign, _getAwardTip;
    Row<ResidentSetting> _xml;
    Pulse _pulse {0.5};

    void ShowTip();
};

/// A room of the map and those who are in it. The layout says what is where; the object around this one is the room's whole rectangle.
class ResidentObj final : public Component {
    COMPONENT(ResidentObj)

public:
    Row<ResidentSetting> Xml;
    /// The player has the room.
    bool ObjOpenUse = false;
    /// Runs when the player presses the room on the map.
    Action<ResidentObj&> ObjClick;
    /// Runs when the player taps a hero, with the story's id.
    Action<SdAniSet&, uint32_t> SDClick;

    void InitObj(const Handle<SdAniSet>& sdTemplate, const Handle<ResidentObjFunc>& funcTemplate);
    /// Shows who stays here now. Everybody gets a new place, a new mood and new things to do.
    void SetData();
    /// Calls `SetData` if other heroes stay here now.
    void Renew();
    void SetBtnAndLabeleActive(bool active) { _residentObjFunc->SetBtnAndLabeleActive(active); }

    /// How large the map is drawn when this room fills the screen.
    float FullScale() const { return _fullScale; }
    Vector2 LocalPos() const;
    Vector2 Size() const;
    /// The side that is farther from the middle of the map, on each axis.
    Vector2 BoundaryValue() const;

private:
    uint32_t _settingId = 0;
    float _fullScale = 0.68f;
    bool _haveMainHero = false;  // the player's own hero walks here too
    Array<MoveAreaSet> _moveAreas;
    Array<OptionalHandle<WorkPosAniSet>> _workPosAniSets;
    Array<OptionalHandle<SceneObject>> _onObjs, _offObjs;  // shown while somebody works here, and while nobody does

    Array<uint32_t> _heroes;  // the rows of those who stay here
    Array<Handle<SdAniSet>> _sdAniSets;
    Handle<SdAniSet> _sdAniMainSet;
    Handle<ResidentObjFunc> _residentObjFunc;

    /// Takes a random place out of `free`, or half of the time none.
    static Handle<WorkPosAniSet> TakeWork(Array<Handle<WorkPosAniSet>>& free);
};

}  // namespace game
