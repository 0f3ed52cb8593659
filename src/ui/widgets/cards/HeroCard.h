#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "state/heroes/HeroSortFilterData.h"

namespace game {

/// The badge of an event that multiplies what a hero learns.
struct HeroStrengthenEvent {
    Handle<SceneObject> _obj, _textLvExp, _textSkillExp;
    Handle<Label> _textVal;

    /// A ratio of 1 hides the badge.
    void SetRatio(float ratio, bool isSkillExp) const;
    RECORD(HeroStrengthenEvent)
};

/// The base of the medium and the large card of a hero or monster.
class HeroCard : public Component {
    COMPONENT(HeroCard)

public:
    const Ref<BattleUnit>& Hero() const { return _hero; }
    /// Empty without a unit.
    Guid UniqueId() const;

    /// Sets a callback without the unit. It runs after the click action.
    void OnClick(Action<> click);
    /// An empty text hides the tip.
    void SetTip(const Text& text);
    void SetTipExclamation(bool active) { _tipExclamation->Show(active); }
    /// Marks the card as selected if it shows this hero.
    void SetSelect(const Ref<BattleUnit>& selectHero);
    // Show the factor of an event. 1 hides the badge, which both share.
    void SetLvExpRadio(float value) { _heroStrengthenEvent.SetRatio(value, false); }
    void SetSkillExpRadio(float value) { _heroStrengthenEvent.SetRatio(value, true); }

    /// Writes power, affinity, HP or ATK if the list is sorted by it, else the level.
    static void SetInfoText(const Handle<Label>& text, HeroSortType sortType, const BattleUnit& hero);
    static Text PowerText(int64_t battlePower);

protected:
    Handle<Button> _btn;
    Handle<Image> _heroIcon, _elemant, _rare, _breakthroughIcon;
    Handle<Label> _rank, _potentialStimulationVal, _info;
    Handle<SceneObject> _select;
    Asset<SpriteAtlas> _heroRareAtlas;

    void OnCreated() override;
    void SetClickAction(Action<Ref<BattleUnit>> clickAction);
    bool IsListenedTo() const { return _clickAction || _click; }
    /// Stores the unit and clears the tip. Without a unit it hides the card and returns false.
    bool SetUnit(const Ref<BattleUnit>& hero);
    void DrawUnit();

private:
    Asset<SpriteAtlas> _heroAtlas, _heroElementAtlas, _heroBreakthroughAtlas;
    Handle<SceneObject> _tipArea, _tipExclamation;
    Handle<Label> _tipText;
    HeroStrengthenEvent _heroStrengthenEvent;
    Action<Ref<BattleUnit>> _clickAction;
    Action<> _click;
    Ref<BattleUnit> _hero;

    void BtnClick();
};

}  // namespace game
