#pragma once

#include "core/Window.h"
#include "ui/shared/equipment/EquipActions.h"
#include "ui/widgets/lists/GridView.h"

namespace protocol {
struct EquipData;
}  // namespace protocol

namespace game {

class EquipObj;

/// A piece in the list, with its place among the picks.
class SelectMaterialEquipCell final : public Component {
    COMPONENT(SelectMaterialEquipCell)

public:
    void OnClick(Action<> click);
    /// `selectIndex` is -1 for one that is not picked.
    void SetData(const Ref<EquipData>& piece, int32_t selectIndex, uint32_t maxSelectNum);

private:
    Handle<EquipObj> _equipObj;
    Handle<SceneObject> _equipSelectObj;
    Handle<Label> _equipSelectText;
};

/// Lets the player pick the copies that a new tier uses up. A tap on a worn or locked one offers to free it.
class SelectMaterialEquipWnd final : public AnswerWindow<Array<Guid>> {
    COMPONENT(SelectMaterialEquipWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Guid& equipUid, uint32_t maxNum, const Array<Guid>& defaultSelects, Action<Array<Guid>> selectBack);
    void SetData(const Guid& equipUid, uint32_t maxNum, const Array<Guid>& defaultSelects);

protected:
    void OnOutdated() override;

private:
    Handle<ScrollList> _scroller;
    Handle<SelectMaterialEquipCell> _cellTemplate;
    Handle<SceneObject> _noSelectTip;
    Handle<Button> _sureBtn;

    GridView<Guid, SelectMaterialEquipCell> _list;  // by id, since a lock changes the record
    EquipActions _actions;
    Guid _equipUid;
    Array<Guid> _selectIds;
    uint32_t _maxSelectNum = 0;

    int32_t GetSelectIndex(const Guid& id) const { return _selectIds.IndexOf(id); }
    void ClickBack(const Guid& id, SelectMaterialEquipCell&);
};

}  // namespace game
