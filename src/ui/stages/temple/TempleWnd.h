#pragma once

#include "core/Renewal.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/stages/temple/TempleProgress.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_LoadTempleWnd;
}

namespace game {

class HeroSDObj;
class TempleBackground;
class TempleStageObj;
class TempleStars;

/// The temple's stages, in front of a background that scrolls with them.
class TempleWnd final : public ScreenWindow {
    COMPONENT(TempleWnd)

public:
    static const WindowSetup Setup;
    /// Selects the stage `currentTempleStageId`; 0 for none in particular.
    static void Create(Ref<TempleLoad> load, uint32_t currentTempleStageId);
    /// For `ReturnTo`. Asks the server first.
    static void OpenAfterBattle(uint32_t templeStageId);
    static Text GetPrefDiffKey(Row<TempleSetting> templeXml);
    static Text BackgroundPath(const Text& name);
    static Array<Text> Assets(const Ref<TempleLoad>& load, uint32_t);
    void SetData(const Ref<TempleLoad>& load, uint32_t currentTempleStageId);
    void GoBattle(Row<TempleStageSetting> stage);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    void Back() override;

private:
    Asset<SpriteAtlas> _heroSmallAtlas;
    Array<Handle<TabButtonObj>> diffTabBtns;
    Array<Handle<SceneObject>> lockObj;  // one for each tab
    Handle<TempleBackground> _background;
    Handle<ScrollList> _scroller;
    Handle<TempleStageObj> _cellTemplate;
    Handle<Slider> _slider;
    Handle<Image> _sliderPic, _progressBar;
    Handle<HeroSDObj> heroSDObj;
    Handle<SceneObject> sdTempTrans, _timeArea, _buffArea, _goBtnMask;
    Handle<Label> _timeText, _buffText, _stageName, _condText;
    Handle<TempleStars> _stars;
    Handle<Button> _goBtn, _condInfoBtn, _stageListBtn, _starRewardBtn;
    float sdSize = 0.5f, moveBGPaddingLeft = 0, moveBGPaddingRight = 0;

    Ref<TempleLoad> _templeLoad;
    TempleProgress _progress;
    TempleDiffType _diffType {};
    Row<TempleStageSetting> _currentStageXml;
    Handle<TempleStageObj> _sdInPoint;
    TabSet<TempleDiffType> _tabs;
    ListView<Row<TempleStageSetting>, TempleStageObj> _list;
    Renewal _renewal;

    /// On the first visit it also shows the player around.
    void ChooseDifficulty(uint32_t currentTempleStageId);
    Array<Asset<Sprite>> BackgroundOf(const Text& name) const;
    void InitList();
    void DiffTabClick(TempleDiffType chosen);
    void RenewRecv(Ref<M2C_LoadTempleWnd> reply);
    void UpdateData();
    void ShowProgress();
    void UpdateBg();
    void UpdateExInfo();
    void UpdateStage();
    void UpdateCurrentStage();
    void SetSDInPoint(const Handle<TempleStageObj>& cell);
    void MoveBG();
    void SendCreateBattle(Row<TempleStageSetting> stage);
};

}  // namespace game
