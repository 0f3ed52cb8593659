#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "ui/items/synthesis/SynthesisOrder.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class CostLine;
class ItemObj;
class SelectAmountObj;

/// A material, with the amounts that the player holds and that would be used.
class ItemSynthesisMaterial final : public Component {
    COMPONENT(ItemSynthesisMaterial)

public:
    void SetData(Row<ItemSetting> itemXml, uint32_t costNum, bool selected, Action<> onPress);

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _realVal;
};

/// A page of `ItemSynthesisWnd`. One makes items from their sources, the other from other items of their group.
class SynthesisPage final : public Component {
    COMPONENT(SynthesisPage)

public:
    /// Shows an item, with a count of 1. The option and the material stay selected.
    void UpdatePage(Action<> updateItemCallback, Row<ItemSynthesisSetting> synthesisXml, Row<ItemSetting> itemXml);
    /// Shows what the player holds now. The count stays as far as possible.
    void UpdateItem() { UpdateSelectAmount(_order.Count); }
    bool IsBusy() const { return bool(_busy); }

private:
    bool _isTransform = false;
    Handle<ItemObj> _itemObj;
    Handle<Label> _itemName, _nowNumText, _nextNumText, _useSafeText, _neededText;
    Handle<ItemSynthesisMaterial> _itemSynthesisMaterialTemplate;
    Handle<SceneObject> _materialRoot, _useSafeFlag, _useSafeBlack, _sureBtnBlack, _nothingTip;
    Handle<SelectAmountObj> _selectAmountObj;
    Handle<CostLine> _safeLine;
    Handle<Button> _useSafeBtn, _sureBtn;

    SynthesisOrder _order;
    RecycleList<ItemSynthesisMaterial> _materialObjs;
    Action<> _updateItemCallback;
    bool _initialized = false;
    Busy _busy;

    void Initialize();
    void UpdateSelectAmount(uint32_t count = 1);
    bool SetNumAndCheck(int32_t amount);
    void UpdateNum();
    void UpdateMaterial(const ItemCosts& totalCostNums);

    void UseSafeBtnClick();
    void OnMaterialObj(uint32_t itemId);
    void SureBtnClick();
    void RecvItemSynthesis(Ref<M2C_ItemSynthesis> reply);
};

/// Shows what an order takes and gives, and asks whether to go on.
class ItemSynthesisChangeWnd final : public AnswerWindow<> {
    COMPONENT(ItemSynthesisChangeWnd)

public:
    static const WindowSetup Setup;
    static void Create(const SynthesisOrder& order, Action<> sureBack);
    void SetData(const SynthesisOrder& order);

protected:
    void OnOutdated() override { ShowCosts(); }

private:
    Handle<Label> _titleText, _contentText;
    Handle<ItemObj> _itemObjTemplate, _synthesisObj;
    Handle<SceneObject> _materialRoot;
    Handle<CostLine> _safeLine, _synthesisLine;
    Handle<Button> _sureBtn;
    RecycleList<ItemObj> _materialObjs;
    SynthesisOrder _order;

    /// The costs depend on what the player holds of each material.
    void ShowCosts();
};

}  // namespace game
