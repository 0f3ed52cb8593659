#pragma once

// The small widgets that the pages and the panels of strengthening share.

#include "rules/heroes/HeroGrowth.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

class BattleUnit;

/// What something costs: in red when it is too much, and behind the base amount when a discount has changed that.
class NeedText final : public Component {
    COMPONENT(NeedText)

public:
    void SetData(HeroPrice::Amount need, bool isEnough);
    void SetText(const Text& text, bool isEnough = true);

private:
    Handle<Label> _baseText, _realText, _lackText;
};

/// A material with what the player holds of it, over what is needed.
class MaterialItem final : public Component {
    COMPONENT(MaterialItem)

public:
    void Initialize(Action<Row<ItemSetting>> clickAction);
    /// Without a row it hides itself, and needs nothing.
    void SetData(const HeroPrice::Material& material);
    bool IsEnough() const { return _nowAmount >= _needAmount; }

private:
    Handle<ItemObj> _itemObj;
    Handle<NeedText> _need;
    uint32_t _nowAmount = 0, _needAmount = 0;
};

/// The materials and the money of a step, beside the money that the player holds.
class PriceView final : public Component {
    COMPONENT(PriceView)

public:
    void Initialize(Action<Row<ItemSetting>> clickAction);
    /// Materials beyond its slots are neither shown nor counted.
    void SetData(const HeroPrice& price);
    /// No step: the text stands in place of the money.
    void SetEmpty(const Text& cost);
    bool HasMaterials() const;
    bool HasMoney() const { return _hasMoney; }

private:
    Asset<SpriteAtlas> _itemAtlas;
    Array<Handle<MaterialItem>> _materialItems;
    Array<Handle<Image>> _moneyIcons;
    Handle<Label> _haveMoney;
    Handle<NeedText> _costMoney;
    bool _hasMoney = true;
};

/// A hero's level, rank or favourability, with its cap and the way to the next one.
class GrowthBar final : public Component {
    COMPONENT(GrowthBar)

public:
    void SetData(HeroStrengthenKind kind, const HeroData& hero);

private:
    Asset<SpriteAtlas> _atlas;
    Handle<Label> _nowLv, _maxLv, _needExp;
    Handle<Image> _expBar;
    OptionalHandle<Image> _breakthrough;
    OptionalHandle<Label> _star;
};

/// A hero's name, with its element and kind of weapon, which explain themselves when pressed.
class HeroKindsRow final : public Component {
    COMPONENT(HeroKindsRow)

public:
    void SetData(const BattleUnit& hero);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _atlas;
    Handle<Image> _armsPic, _elementPic;
    Handle<Button> _armsBtn, _elementBtn;
    Handle<Label> _name;
    ArmsType _arms {};
    ElementType _element {};
};

}  // namespace game
