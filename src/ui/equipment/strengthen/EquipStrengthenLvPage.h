#pragma once

#include "ui/widgets/counters/FeedPage.h"

namespace protocol {
struct M2C_EquipStrengthen;
}  // namespace protocol

namespace game {

class BattleEquip;
class EquipStrengthenAllPreview;
class EquipStrengthenAllResult;
class EquipStrengthenPreview;

/// Raises the level of a piece with items that the player holds down.
class EquipStrengthenLvPage final : public FeedPage {
    COMPONENT(EquipStrengthenLvPage)

public:
    Action<Ref<BattleEquip>> UpdateInfoAction;
    Action<Row<ItemSetting>> ClickItemAction;
    /// After each step of a hold, with the level before it.
    Action<int32_t, Ref<BattleEquip>> ShowResultAction;

    /// Call it once, when the actions are set.
    void Initialize();
    void UpdateData(const Ref<BattleEquip>& equip);
    void UpdateExpItem();

protected:
    bool HasCopy() const override { return bool(_fakeEquip); }
    bool IsCopyAtCap() const override;
    Then Feed(const ExpItemObj& slot, uint32_t pieces) override;
    void ShowStep() override;
    void SendFed(const ExpItemObj& slot) override;
    void ResetData() override;
    void OnHidden() override;

private:
    Array<Handle<ExpItemObj>> _expItems;
    Handle<Button> _previewBtn, _strengthenAllBtn;
    Handle<EquipStrengthenPreview> _previewTemplate;
    Handle<EquipStrengthenAllPreview> _allPreviewTemplate;
    Handle<EquipStrengthenAllResult> _allResultTemplate;

    Ref<BattleEquip> _originEquip;  // as the server has it
    Ref<BattleEquip> _fakeEquip;    // the copy that a hold feeds
    int32_t _levelBeforeStep = 0;

    void Refuse(uint32_t text);
    void StrengthenRecv(Ref<M2C_EquipStrengthen> reply);
    void ClickPreviewBtn();
    void ClicktrengthenAllBtn();
    void StrengthenAllBack(Ref<M2C_EquipStrengthen> reply);
};

}  // namespace game
