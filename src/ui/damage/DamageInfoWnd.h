#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class BattleUnit;
class HeroMediumObj;

/// One fighter of a `DamageInfoWnd`.
class DamageInfoUnit final : public ListCell {
    COMPONENT(DamageInfoUnit)

public:
    /// `maxDamageValue` is the most that anybody has dealt.
    void SetData(const Ref<BattleUnit>& unit, int64_t maxDamageValue);

private:
    Handle<HeroMediumObj> _hero;
    Handle<SceneObject> _topMark;
    Handle<Label> _name, _damage;
    Handle<Image> _bar;
};

/// How much damage each hero has dealt in a battle.
class DamageInfoWnd final : public Window {
    COMPONENT(DamageInfoWnd)

public:
    static const WindowSetup Setup;
    /// Without units nothing opens.
    static void Create(Array<Ref<BattleUnit>> units);
    void SetData(Array<Ref<BattleUnit>> units);

private:
    Handle<Label> _total;
    Handle<ScrollList> _scroller;
    Handle<DamageInfoUnit> _cellTemplate;
    ListView<Ref<BattleUnit>, DamageInfoUnit> _units;
};

}  // namespace game
