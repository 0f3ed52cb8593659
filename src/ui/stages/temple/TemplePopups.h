#pragma once

#include "ui/stages/temple/TempleProgress.h"
#include "ui/widgets/effects/Performance.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class SuperIcon;
class TempleBackground;
class TempleStars;
struct TempleStarCond;
struct TempleStarRewardSetting;

/// Shows the player around the temple on the first visit.
class TemplePerform final : public Performance {
    COMPONENT(TemplePerform)

public:
    static const WindowSetup Setup;
    /// With the left, middle and right piece of the background.
    static void Create(int32_t bgLength, const Array<Asset<Sprite>>& pieces);
    void SetData(int32_t bgLength, const Array<Asset<Sprite>>& pieces);

private:
    Handle<TempleBackground> _background;
};

/// A line of `TempleStageListWnd`.
class TempleStageList final : public ListCell {
    COMPONENT(TempleStageList)

public:
    void SetData(Row<TempleStageSetting> stage, const TempleProgress& progress);
    bool IsLock() const { return _lockObj->IsShown(); }

private:
    Handle<Label> _stageName, _condText, _recommendPower, _lockText;
    Handle<TempleStars> _stars;
    Handle<SceneObject> _lockObj;
};

/// The stages of one difficulty. The player can choose an open one for a battle.
class TempleStageListWnd final : public AnswerWindow<Row<TempleStageSetting>> {
    COMPONENT(TempleStageListWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<TempleLoad> templeLoad, TempleDiffType diffType, Action<Row<TempleStageSetting>> onGoBattle);
    void SetData(const TempleProgress& progress, TempleDiffType diffType);

private:
    Handle<ScrollList> _scroller;
    Handle<TempleStageList> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<Row<TempleStageSetting>, TempleStageList> _list;
};

/// Lists what earns the stars of a stage.
class TempleStageCondWnd final : public Window {
    COMPONENT(TempleStageCondWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<TempleStageSetting> stage);
    static Text GetCondText(const TempleStarCond& cond);
    void SetData(Row<TempleStageSetting> stage);

private:
    Handle<Label> _title;
    Array<Handle<TempleStars>> _condStars;
    Array<Handle<Label>> _condTexts;
};

/// The reward for a number of stars.
class TempleRewardObj final : public ListCell {
    COMPONENT(TempleRewardObj)

public:
    void SetData(TempleDiffType diffType, Row<TempleStarRewardSetting> step, bool isReached);

private:
    Handle<Label> _title1, _title2;
    Handle<TempleStars> _stars;
    Array<Handle<SuperIcon>> _items;
    Handle<SceneObject> _obtainedMark;
};

/// The rewards for the stars of each difficulty. The server grants them without a request.
class TempleRewardWnd final : public Window {
    COMPONENT(TempleRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<TempleLoad> templeLoad, TempleDiffType diffType);
    void SetData(const TempleProgress& progress, TempleDiffType diffType);

private:
    Array<Handle<TabButtonObj>> diffTabBtns;
    Handle<ScrollList> _scroller;
    Handle<TempleRewardObj> _cellTemplate;
    TabSet<TempleDiffType> _tabs;
    ListView<Row<TempleStarRewardSetting>, TempleRewardObj> _list;
};

}  // namespace game
