#pragma once

#include "core/Busy.h"
#include "libs/utilities/Guid.h"
#include "ui/equipment/strengthen/EquipMaterialObj.h"
#include "ui/shared/equipment/EquipStats.h"

namespace protocol {
struct M2C_EquipStrengthen;
}  // namespace protocol

namespace game {

class EquipObj;
struct MaterialSetting;

/// Raises the tier of a piece that is at its level cap, for money, materials and copies of it.
class EquipStrengthenRankUpPage final : public Component {
    COMPONENT(EquipStrengthenRankUpPage)

public:
    /// The line that counts the chosen copies.
    struct EquipMaterialSelfObj {
        Handle<SceneObject> _obj;
        Handle<EquipObj> _equipObj;
        Handle<Label> _name, _useAmountText, _needAmountText;
        Handle<Button> _selectBtn;
        Array<Guid> SelectEquipIds = Empty;

        /// Hides if no copy is needed.
        void SetData(const BattleEquip& equip, uint32_t needAmount) const;
        void SetSelectEquip(Array<Guid> ids);
        RECORD(EquipMaterialSelfObj)
    };

    Action<Ref<BattleEquip>> UpdateInfoAction, ShowResultAction;
    Action<Row<ItemSetting>> ClickItemAction;

    void Initialize();
    /// Chooses copies for the next tier. Those chosen before for the same tier stay, if they can still be used up.
    void UpdateData(const Ref<BattleEquip>& equip);

private:
    Asset<SpriteAtlas> _itemAtlas;
    EquipMaterialSelfObj _equipMaterialSelfObj;
    Handle<EquipMaterialObj> _materialObjTemplate;
    Handle<SceneObject> _materialObjParent, _rankUpBtnMask;
    Handle<Image> _coinPic;
    Handle<Label> _costMoney, _rankUp_PlayerLimit_Text;
    Handle<Button> _previewBtn, _rankUpBtn;

    RecycleList<EquipMaterialObj> _materialObjs;
    Ref<BattleEquip> _equip;
    Row<MaterialSetting> _material;  // of the next rank; may be null
    uint32_t _wantedCopies = 0;      // all that are needed, until the player picks fewer
    Busy _sendProtocolLock;

    uint32_t NeededCopies() const;
    int32_t NeededPlayerLv() const;
    void UpdateCosts();
    Array<EquipStats::SkillPair> GetPreviewSkills() const;
    void ShowMaterials();
    void OpenSelect();
    void ClickRankUpBtn();
    void RankUpRecv(Ref<M2C_EquipStrengthen> reply);
};

}  // namespace game
