#pragma once

#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

class HeroObj;
class ItemObj;
struct HeroSetting;

/// A square or a figure on the board. It plays one animation when the player gets what it holds, and then another to come to rest.
class MonopolyPiece : public Component {
    COMPONENT(MonopolyPiece)

public:
    /// A piece with a higher number lies in front.
    int32_t SortingOrder() const { return _sortingOrder; }
    void EndAni();
    /// Lets the piece come to rest, once the player has moved on.
    void PlayIdleAni();

protected:
    Handle<HeroSDObj> _heroSD;

    void Place(int32_t x, int32_t y, int32_t orderOffset = 0);
    /// Plays the controller's state `kind` + "Get" in front of the whole board. The next `PlayIdleAni` plays `kind` + "Idle".
    void PlayGet(const Text& kind);
    /// A negative scale mirrors the hero.
    void ShowHero(uint32_t heroBookId, float scale);

private:
    Handle<StatePlayer> _ani;
    Handle<Canvas> _front;
    int32_t _sortingOrder = 0;
    Text _idleAni = "";
};

/// A square, and the sign that tells what it holds for the player's main hero.
class MonopolyNodeObj final : public MonopolyPiece {
    COMPONENT(MonopolyNodeObj)

public:
    Row<ActivityRewardMonopolyNodeSetting> Xml;

    void SetData(Row<ActivityRewardMonopolyNodeSetting> xml);
    void UpdateData();
    /// For a player who lands here or passes the start. The start only plays when a lap was completed.
    void PlayAni(uint32_t oldCycle, uint32_t newCycle);

protected:
    void OnCreated() override;

private:
    enum class Sign { None, Start, Hero, Item, Forward, Backward, Unknown };

    Asset<SpriteAtlas> _nodeAtlas;
    Handle<Image> _pic;
    Handle<SceneObject> _startArea, _heroArea, _itemArea, _forwardArea, _backwardArea, _unknownArea;
    Handle<ItemObj> _itemObj;
    Array<Handle<Label>> _stepTexts;
    Array<Handle<Button>> _tipBtns;
    Text _tip = "";

    Sign SignNow() const;
    void ShowSign(Sign sign);
};

/// A figure beside the squares that holds something for the player who touches it.
class MonopolyTouchObj final : public MonopolyPiece {
    COMPONENT(MonopolyTouchObj)

public:
    Row<ActivityRewardMonopolyTouchSetting> Xml;
    Action<MonopolyTouchObj&> OnTouch;

    void SetData(Row<ActivityRewardMonopolyTouchSetting> xml);
    /// Shows the figure while it is open and not touched yet. The record may be null.
    void UpdateData(const Ref<ActivityRewardTouchData>& touchData);
    void PlayAni();
};

/// A hero who brings an advantage on the board.
class MonopolyBonusObj final : public Component {
    COMPONENT(MonopolyBonusObj)

public:
    void SetData(Row<HeroSetting> hero);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _mainHeroTag;
};

}  // namespace game
