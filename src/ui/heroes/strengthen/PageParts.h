#pragma once

// The small widgets that the pages and the panels of strengthening share.

#include "rules/heroes/HeroGrowth.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

class BattleUnit;

/// A cost: red if it is too much, and behind the base amount if a discount has changed it.
class NeedText final : public Component {
    COMPONENT(NeedText)

public:
    void SetData(HeroPrice::Amount need, bool isEnough);
    void SetText(const Text& text, bool isEnough = true);

private:
    Handle<Label> _baseText, _realText, _lackText;
};

/// A material: how many the player has, and how many are needed.
class MaterialItem final : public Component {
    COMPONENT(MaterialItem)

public:
    void Initialize(Action<Row<ItemSetting>> clickAction);
    /// An unknown item hides the widget and counts as enough.
    void SetData(const HeroPrice::Material& material);
    bool IsEnough() const { return _nowAmount >= _needAmount; }

private:
    Handle<ItemObj> _itemObj;
    Handle<NeedText> _need;
    uint32_t _nowAmount = 0, _needAmount = 0;
};

/// The price of a step, beside the money that the player has.
class PriceView final : public Component {
    COMPONENT(PriceView)

public:
    void Initialize(Action<Row<ItemSetting>> clickAction);
    /// Materials beyond its slots are neither shown nor counted.
    void SetData(const HeroPrice& price);
    /// Without a next step: shows `cost` in place of the price.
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

/// A hero's level, rank or favourability, with its cap and the experience to the next one.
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

/// A hero's name, element and kind of weapon. A press on the last two explains them.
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
