#pragma once

#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

class HeroObj;
class ItemObj;
struct HeroSetting;

/// What stands on the board of the game, with an animation for what befalls it and one for its return.
class MonopolyPiece : public Component {
    COMPONENT(MonopolyPiece)

public:
    /// A piece with a higher number lies in front.
    int32_t SortingOrder() const { return _sortingOrder; }
    void EndAni();
    /// Once the player has moved on.
    void PlayIdleAni();

protected:
    Handle<HeroSDObj> _heroSD;

    void Place(int32_t x, int32_t y, int32_t orderOffset = 0);
    /// The states "KindGet", before all else on the board, and then "KindIdle" of the template's controller.
    void PlayGet(const Text& kind);
    /// Mirrored when the scale is negative.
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
    /// The player lands here, or passes the start, on the way from one lap to the next.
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
    /// Seen while it is open and not touched yet. The record may be null.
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
