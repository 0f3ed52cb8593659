#pragma once

#include "ui/heroes/strengthen/HeroFeedPage.h"

namespace engine {
class StatePlayer;
}

namespace game {

class HeroPlotUnlockShow;
class NeedText;
class PriceView;

/// What the next breakthrough brings and costs. Its button tells what is missing.
class HeroBreakthroughArea final : public Component {
    COMPONENT(HeroBreakthroughArea)

public:
    void Initialize(Action<> callBreak, Action<Row<ItemSetting>> itemObjBack);
    void SetData(const HeroPrices& prices, int32_t breakthroughLevel);
    /// Takes `wait` seconds. Halfway the picture changes.
    Routine TryPlayBreakthroughUp(int32_t newLevel, float wait);

private:
    Asset<SpriteAtlas> _atlas;
    Handle<Label> _nowMaxLv, _nextMaxLv;
    Handle<NeedText> _playerLvLimit;
    Handle<Image> _breakthroughPic;
    Array<Handle<SceneObject>> _stageMarks;
    Handle<StatePlayer> _breakthroughUpAni;
    Handle<PriceView> _price;
    Handle<Button> _breakthroughBtn;
    Handle<SceneObject> _breakthroughBtnMask;
    bool _hasPlayerLevel = false;

    HeroStrengthenResultType FindShortage() const;
    /// 0 for a level that has no mark of its own.
    int32_t StageOf(int32_t level) const { return level > 0 && std::cmp_less(level, _stageMarks.Count()) ? level : 0; }
    void SetEmpty();
};

/// Raises the level, and at its cap offers the breakthrough to a higher cap.
class HeroStrengthenLvPage final : public HeroFeedPage {
    COMPONENT(HeroStrengthenLvPage)

public:
    HeroStrengthenLvPage();
    void UpdateData(const Ref<BattleUnit>& hero) override;

private:
    Handle<Label> _hp, _atk;
    Handle<SceneObject> _expArea;
    Handle<HeroBreakthroughArea> _breakthroughArea;
    RoutineHandle _breakthroughUp;

    void Init() override;
    bool IsAtEnd() const override;
    void ShowCopy() override;
    void Strengthened(const Ref<HeroData>& oldHero, const Ref<BattleUnit>& hero) override;
    void SendBreakthroughLevel();
    Routine ShowBreakthroughLevelResult(int32_t oldLv, Ref<BattleUnit> newHero);
};

/// Raises the rank: the last slot has the hero's own item, the others the common one in steps of 1, 10, 100.
class HeroStrengthenRankUpPage final : public HeroFeedPage {
    COMPONENT(HeroStrengthenRankUpPage)

public:
    HeroStrengthenRankUpPage();

private:
    Array<Row<ItemSetting>> SlotItems() const override;
    uint32_t AmountOfOnce(uint32_t slot) const override;
    void Strengthened(const Ref<HeroData>& oldHero, const Ref<BattleUnit>& hero) override;
};

/// Raises the favourability with gifts. A gift that opens a story ends the hold.
class HeroStrengthenFavorabilityPage final : public HeroFeedPage {
    COMPONENT(HeroStrengthenFavorabilityPage)

public:
    HeroStrengthenFavorabilityPage();

    /// Acts as if a gift had opened a story, without the server.
    void HeroStrengthenWnd_Add_Favorability_ForGuide(uint32_t heroFavorabilityItemId);
    void HeroStrengthenWnd_GoHeroBookWnd_ForGuide();

private:
    Handle<HeroPlotUnlockShow> _plotUnlockShow;

    void Init() override;
    bool SendsAtOnce(int32_t oldLv) const override;
    Text NextTip(int32_t level) const override;
    void Strengthened(const Ref<HeroData>& oldHero, const Ref<BattleUnit>& hero) override;
    void OpenPlotUnlockShow(uint32_t heroId);
    static void GoToStory(uint32_t heroId);
};

}  // namespace game
