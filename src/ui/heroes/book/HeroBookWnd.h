#pragma once

#include "core/Busy.h"
#include "protocol/Heroes.h"
#include "ui/heroes/book/HeroBookHeroInfoObj.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace game {

class HeroBookEquipObj;
class HeroBookRecordObj;
class HeroBookStoryObj;
class HeroPicObj;
class HeroVoicePlayAni;
enum class Solution : uint8_t;

enum class HeroBookWndType : uint8_t { Story, Hero, Equip, Record };

/// The book of all stories, heroes, gear and records. Each of its tabs is an object of its own; the window keeps the hero that is shown,
/// draws its portrait, and plays its stories and voices.
class HeroBookWnd final : public ScreenWindow {
    COMPONENT(HeroBookWnd)

public:
    struct CreateInfo {
        HeroBookWndType TarType = HeroBookWndType::Hero;
        uint32_t Parameter = 0;  // the hero to show; 0 for the main hero
        game::HeroInfoTabType HeroInfoTabType = game::HeroInfoTabType::Info;
    };

    static const WindowSetup Setup;
    static void Create();
    static void Create(const CreateInfo& info);
    void SetData(const CreateInfo& info);

    // For the tutorial. The stories play without a request or a check, and then the next step begins.
    void HeroBookWnd_ChangeTab_ForGuide();
    void HeroBookWnd_OpenHeroDialog_ForGuide();
    void HeroBookWnd_OpenHeroDialog_Rver_ForGuide();

protected:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnOutdated() override;

private:
    struct Debut;

    Array<Handle<TabTyp3ButtonObj>> _tabBtns;
    Handle<HeroBookStoryObj> _storyObj;
    Handle<HeroBookHeroInfoObj> _heroInfoObj;
    Handle<HeroBookEquipObj> _equipObj;
    Handle<HeroBookRecordObj> _recordObj;
    Handle<HeroPicObj> _heroPicObj;
    Handle<SceneObject> _voiceTextObj, _changeHeroTip, _faceMaskSelect;
    Handle<Label> _voiceHeroName, _voiceText;
    Handle<Button> _changeFaceBtn, _viewBtn, _changeHeroBtn, _favorabilityBtn, _faceMaskBtn, _leftBtn, _rightBtn;

    TabSet<HeroBookWndType> _tabs;
    Row<HeroBookSetting> _heroBookXml;
    std::shared_ptr<HeroVoicePlayAni> _voice;
    std::shared_ptr<Debut> _debut;  // while its art loads
    Row<HeroDialogSetting> _askedDialog;
    Busy _busy;

    void SetUpTabs();
    void OnTabShown(HeroBookWndType type);
    void ReloadAllData();
    void UpdateTabTips();

    /// If no hero is selected, it selects the main hero.
    Row<HeroBookSetting> GetSelectHeroBooxXml();
    Ref<HeroData> OwnedHero() const;
    void ShowPortrait();
    void HeroBookWndChangeHeroWndBack(Row<HeroBookSetting> heroBookXml);
    void ClickLeftArrow() { StepHero(-1); }
    void ClickRightArrow() { StepHero(1); }
    void StepHero(int step);
    void ChangeHeroBtnClick();
    void OnDialogsClaimed();
    void ChangeFaceBtnClick();
    void FavorabilityBtnClick();
    void FaceMaskBtnClick();
    void HeroUseFaceMaskRecv(Ref<M2C_HeroUseFaceMask> reply);

    // HeroBookWndStories.cpp
    void CheckToOpenHeroDialog(Row<HeroDialogSetting> heroDialogXml, bool lookCG);
    void GetHeroDialogReadRecv(Ref<M2C_GetHeroDialogRead> reply);
    void OpenDialogForGuide(Solution spDialog);
    bool CanPlayHeroVoice() { return _tabs.Selected() == HeroBookWndType::Hero; }
    void PlayHeroVoice(HeroBookVoiceObj::ActionType actionType, Row<VoiceSetting> xml);
    void PlayDebut(uint32_t heroId);
};

}  // namespace game
