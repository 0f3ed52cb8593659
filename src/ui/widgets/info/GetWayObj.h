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
    /// `ShowIconInfo` comes with the reward's icon, `ShowStageInfo` with the line. The other handle is empty.
    using Callback = Action<ActionType, Handle<SuperIcon>, Handle<GetWayObj>>;

    AnyRow Xml;

    /// Only the first call counts. On a locked line, only presses on the icon are reported.
    void InitObj(Callback clickActionBack);
    bool IsInit() const { return _isInit; }
    /// For a row that is no source, the line is locked and has no title.
    void SetData(AnyRow xml);

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Label> _title, _recommendPower;
    Array<Handle<Label>> _costAPs;  // the first for a cost that the player can pay, the second for one they cannot
    Handle<SceneObject> _apObj, _apEvent, _recommendPowerObj, _iconObj, _clearTag, _lock;
    Handle<SuperIcon> _superIcon;
    Callback _clickActionBack;
    bool _isInit = false;

    void ShowStage(const StageSetting& stage);
};

}  // namespace game
