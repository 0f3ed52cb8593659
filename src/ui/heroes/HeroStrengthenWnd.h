#pragma once

#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/ways/GetWayRouter.h"
#include "ui/widgets/loading/AssetSlot.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
enum class HeroStrengthenKind : uint8_t;
}

namespace game {

class ActivityAddStageAdd;
class BattleUnit;
class HeroPage;
class HeroPicObj;
class HeroSDObj;
class HeroStrengthenAddCal;
class HeroStrengthenFavorabilityPage;
class HeroVoicePlayAni;
class RunningLine;
struct ItemSetting;
struct VoiceSetting;

/// Shows one hero of a list, beside the pages that strengthen the hero and send all requests (strengthen/HeroPage.h).
class HeroStrengthenWnd final : public ScreenWindow {
    COMPONENT(HeroStrengthenWnd)

public:
    enum class Page : uint8_t { Status, Lv, RankUp, Skill, PotentialStimulation, Favorability };
    /// Gets the hero who was shown last as `BattleOutcome::HeroId`. Without it, the way back leads to the list of heroes.
    using CallBackWnd = ReturnTarget;

    static const WindowSetup Setup;
    static void Create(Page page, Array<Ref<BattleUnit>> heros, int32_t heroIndex, Ref<ReturnTarget> back = {});
    /// Lists all heroes as `HeroSelectWnd` does, and opens on the one of this row, or else on the first.
    static void CreateOn(Page page, uint32_t heroId, Ref<ReturnTarget> back = {});
    /// Like `CreateOn`, by the unique id. For `ReturnTo`.
    static void Reopen(Page page, Guid heroId);
    /// A line for each bonus that events give on strengthening.
    static Array<Text> BonusTexts(const ActivityAddStageAdd& events);
    void SetData(Page page, const Array<Ref<BattleUnit>>& heros, int32_t heroIndex, const Ref<ReturnTarget>& back);

    // For the tutorial, on the page of favourability.
    void HeroStrengthenWnd_Add_Favorability_ForGuide(uint32_t heroFavorabilityItemId);
    void HeroStrengthenWnd_GoHeroBookWnd_ForGuide();

protected:
    Routine OnStart() override;
    void OnOutdated() override;
    void Back() override;
    void OnBackKey() override;

private:
    bool _enablePreview2 = true;
    Array<Handle<TabTyp3ButtonObj>> _tabBtns;
    Array<Handle<TabPage>> _pages;
    Array<Handle<SceneObject>> _upTags, _rareBgs, _rareTotemFrames;
    Handle<HeroStrengthenFavorabilityPage> _favorabilityPage;
    Handle<HeroPicObj> _heroPicObj;
    Handle<HeroSDObj> _heroSDObj;
    Array<Handle<PositionTween>> _heroPicTweens;
    Handle<PositionTween> _heroPicMoveTween;
    Handle<Image> _totem;
    Handle<Label> _heroName, _battlePowerText, _heroQuestCount;
    Handle<SceneObject> _heroQuestTip, _strengthenAllArea, _sdArea;
    Handle<Button> _leftArrow, _rightArrow, _helpBtn, _heroBookBtn, _heroQuestBtn, _heroViewBtn, _sdBtn, _strengthenAllBtn,
        _strengthenAllMaxBtn, _potentialLockBtn;
    Handle<RunningLine> _periodActivityShow;

    Array<Ref<BattleUnit>> _heroes;
    int32_t _heroIndex = 0;
    Page _nowPage = Page::Status;
    Ref<CallBackWnd> _backWndObj;
    std::shared_ptr<const HeroStrengthenAddCal> _heroGrowSpCal;
    std::shared_ptr<HeroVoicePlayAni> _voice;
    TabSet<Page> _tabs;
    AssetSlot<Sprite> _totems;
    GetWayRouter _ways;

    /// Null for an empty list.
    Ref<BattleUnit> Hero() const;
    uint32_t HeroId() const;
    HeroPage& PageOf(Page page) const;

    void ReadBonuses();
    void Connect(Page page);
    void BindButtons();
    void LockPotentials();
    void SetPage(Page page);
    void ClickTab(Page page);
    void UpdatePage();

    /// Brings the shown hero up to date in the list.
    void TakeStoredHero();
    void ChangeHero();
    void ShowFigures(const Ref<BattleUnit>& hero);
    void UpdateTotem(const Text& name);
    void UpdateUpTags();
    void UpdateStrengthenAllBtns();
    void UpdateBattlePowerAndTips(const Ref<BattleUnit>& hero);
    void UpdateHero(const Ref<BattleUnit>& hero);
    void UpdateHeroAfterStrenthen(Ref<BattleUnit> hero);
    void Step(int32_t step);

    void OpenHeroStrengthenAllPreview(const Array<HeroStrengthenKind>& defaultKinds);
    void ClickItem(Row<ItemSetting> itemXml);
    void GoToSource(GetWayType type, AnyRow setting);
    void StrengthenShowStart(Page page);
    void StrengthenShowEnd();
    void PlayHeroVoice(Row<VoiceSetting> xml, bool showLoading);
};

}  // namespace game
