#pragma once

#include "engine/tween/Tween.h"
#include "ui/widgets/effects/Performance.h"

// The report of a finished run, the show after a run was given up, and small parts that the map uses too.

namespace protocol {
struct ExpeditionData;
}

namespace game {

struct ExpeditionSetting;
class HeroObj;
class HeroPicObj;
class HeroSDObj;
struct HeroSetting;
class SkeletonAnimationMutiControl;

/// An item's icon with a number. It hides itself for the item 0.
class ExpeditionItemObj final : public Component {
    COMPONENT(ExpeditionItemObj)

public:
    void SetOwned(uint32_t itemId);
    /// In another colour while the player has fewer.
    void SetCost(uint32_t itemId, uint32_t amount);

private:
    Asset<SpriteAtlas> _itemAtlas;
    Handle<Image> _icon;
    Handle<Label> _amount;
    Color _enoughColor, _shortColor;
};

/// A hero who raises the drops of an event's expedition while leading it.
class ExpeditionBonusObj final : public Component {
    COMPONENT(ExpeditionBonusObj)

public:
    void SetData(Row<HeroSetting> heroXml, bool isChecked);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _checkedObj;
};

/// The report of a run that has come to its end. The map carries out what the player chooses here.
class ExpeditionReportWnd final : public Window {
    COMPONENT(ExpeditionReportWnd)

public:
    enum class ActionType : int32_t { Reset, End, GoShop, SkipSelect };
    /// Gets the report only for `Reset`: it stays open until the reset has succeeded.
    using CallBack = Action<ActionType, Handle<ExpeditionReportWnd>>;

    static const WindowSetup Setup;
    static void Create(const Ref<ExpeditionData>& runData, CallBack callBack, bool battleBack);
    static Array<Text> Assets(const Ref<ExpeditionData>& runData, const CallBack&, bool);
    void SetData(const Ref<ExpeditionData>& runData, const CallBack& callBack, bool battleBack);

private:
    Handle<SceneObject> _bgTrans, _coinObj;
    Handle<HeroPicObj> _heroPicObj;
    Array<Handle<SceneObject>> _battleEndObjs;
    Array<Handle<Tween>> _noneBattleEndTAs, _noneBattleEndTPs;
    Handle<Label> _titleText, _content, _clearFloor, _treasureCount;
    Handle<ExpeditionItemObj> _coins, _keys, _resets, _resetCost;
    Handle<Button> _resetBtn, _endBtn, _goShopBtn, _selectSkipBtn;
    Row<ExpeditionSetting> _xml;
    CallBack _callBack;

    void OnBackKey() override { CloseWith(ActionType::End); }
    /// Closes if the run has begun anew after all.
    void OnOutdated() override;
    void CloseWith(ActionType action);
    void PlayEntry(bool battleBack);
    void ShowMainHero();
    void ShowItems();
};

/// The leader runs from a monster, after an event's expedition was given up.
class ExpeditionLeaveObj final : public Performance {
    COMPONENT(ExpeditionLeaveObj)

public:
    static const WindowSetup Setup;
    static Routine PreloadToPlay(Row<ExpeditionSetting> expeditionXml);
    static Array<Text> Assets(Row<ExpeditionSetting> expeditionXml);
    void SetData(Row<ExpeditionSetting> expeditionXml);

private:
    Handle<SceneObject> _bgTrans;
    Handle<HeroSDObj> _heroSD, _monsterSD;
    Handle<SkeletonAnimationMutiControl> _skeletons;
    float _expeditionLeaveObjTime = 2;

    void OnReady() override;
    Routine EndInTime();
};

}  // namespace game
