#pragma once

#include "state/extensions/EquipExtensions.h"
#include "ui/widgets/icons/Icon.h"

namespace game {

/// The icon of a piece of equipment. Without a row or record it hides itself.
class EquipObj final : public Icon {
    COMPONENT(EquipObj)

public:
    Ref<EquipData> Data;
    Row<EquipSetting> Xml;
    Ref<game::BattleEquip> BattleEquip;

    /// Call it with an action to receive the presses. Also hides all marks.
    void Initialize(Action<ActionType, EquipObj&> actionCal = {});
    /// Forgets the data. What is shown stays.
    void ClearData();

    void SetData(Row<EquipSetting> xml, uint32_t amount = 0);
    // With level, rank and lock.
    void SetData(const Ref<EquipData>& data);
    void SetData(const Ref<game::BattleEquip>& equip);

    bool CheckToSelect(const Guid& uniqueId) const;
    void SetSelect(const Guid& uniqueId) { _select->Show(CheckToSelect(uniqueId)); }
    /// 0, or an empty text, hides the tip.
    void SetTip(uint32_t stringId);
    void SetTip(const Text& text);
    /// Shows the stat that the list is sorted by, in place of the level. Only for a `BattleEquip`.
    void SetSortValue(EquipSortType sortType);
    void SetKindActive(bool active);

    const Asset<SpriteAtlas>& EquipAtlas() const { return _equipAtlas; }
    const Asset<SpriteAtlas>& EquipKindAtlas() const { return _equipKindAtlas; }
    const Asset<SpriteAtlas>& EquipBackgroundAtlas() const { return _equipBackgroundAtlas; }

protected:
    void Report(ActionType type) override { _actionCal(type, *this); }

private:
    Asset<SpriteAtlas> _equipAtlas, _equipKindAtlas, _equipBackgroundAtlas;
    Handle<Image> _background, _icon, _rare, _kind;
    Handle<Label> _level, _sortValue, _rank, _tipWord, _amount;
    Handle<SceneObject> _levelObj, _sortObj, _rankObj, _lock, _tipArea, _select;
    Action<ActionType, EquipObj&> _actionCal;

    void DrawRow(uint32_t amount);
    void DrawRecord();
    void DrawOwned();
    void ShowSortValue(const Text& text);
};

}  // namespace game
