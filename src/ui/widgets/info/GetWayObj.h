#pragma once

#include "core/Prelude.h"
#include "engine/scroll/ScrollList.h"
#include "libs/utilities/AnyRow.h"

namespace game {

class SuperIcon;
struct StageSetting;

/// One line of an item's list of sources: a stage, a shop's tab, a synthesis, an area or an event.
class GetWayObj final : public ListCell {
    COMPONENT(GetWayObj)

public:
    enum class ActionType : int32_t { ShowIconInfo, ShowStageInfo };
    /// With the first comes the reward's icon, with the second the line; the other one is empty.
    using Callback = Action<ActionType, Handle<SuperIcon>, Handle<GetWayObj>>;

    AnyRow Xml;

    /// Only the first call counts. A locked line reports no press of its own.
    void InitObj(Callback clickActionBack);
    bool IsInit() const { return _isInit; }
    /// A row of another kind is a locked line without a title.
    void SetData(AnyRow xml);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _title, _recommendPower;
    Array<Handle<Label>> _costAPs;  // one that the player can pay, and one that it cannot
    Handle<SceneObject> _apObj, _apEvent, _recommendPowerObj, _iconObj, _clearTag, _lock;
    Handle<SuperIcon> _superIcon;
    Callback _clickActionBack;
    bool _isInit = false;

    void ShowStage(const StageSetting& stage);
};

}  // namespace game
