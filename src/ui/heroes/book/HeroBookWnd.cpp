#include "ui/heroes/book/HeroBookWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "libs/utilities/RandomOne.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "state/WndGroupValueType.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/HeroStrengthenWnd.h"
#include "ui/heroes/book/HeroBookEquipObj.h"
#include "ui/heroes/book/HeroBookRecordObj.h"
#include "ui/heroes/book/HeroBookStoryObj.h"
#include "ui/heroes/book/HeroBookWndChangeHeroWnd.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/shared/Guide.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(HeroBookWnd, _tabBtns, _storyObj, _heroInfoObj, _equipObj, _recordObj, _heroPicObj, _voiceTextObj, _changeHeroTip,
                 _faceMaskSelect, _voiceHeroName, _voiceText, _changeFaceBtn, _viewBtn, _changeHeroBtn, _favorabilityBtn, _faceMaskBtn,
                 _leftBtn, _rightBtn)
const WindowSetup HeroBookWnd::Setup {
    .Template = "Assets/Bundles/GUI/HeroBookWnd/HeroBookWnd", .On = Layer::Main, .Assets = {GameDefine::GuildStickerAtlasPath}};

namespace {

constexpr float kSelectedTabShift = 20;
constexpr std::array kFaces {GameDefine::HeroPicFace_011_一般, GameDefine::HeroPicFace_021_怒, GameDefine::HeroPicFace_031_悲,
                             GameDefine::HeroPicFace_041_樂, GameDefine::HeroPicFace_051_困};
const ResultTexts<M2C_HeroUseFaceMask> kUseFaceMask {Others::MemberName, {}};

/// Opens the book on the hero whom the strengthening window showed last.
void ReopenOnHero(const BattleOutcome& outcome, HeroInfoTabType tab) {
    HeroBookWnd::Create({.Parameter = outcome.HeroId, .HeroInfoTabType = tab});
}

}  // namespace

void HeroBookWnd::Create() {
    Create(CreateInfo());
}

void HeroBookWnd::Create(const CreateInfo& info) {
    Open<HeroBookWnd>(info);
}

void HeroBookWnd::OnCreated() {
    _changeFaceBtn->Click.Add({this, &HeroBookWnd::ChangeFaceBtnClick});
    _viewBtn->Click.Add({this, [this] { HeroViewWnd::Create(_heroBookXml, /*useSkeleton=*/false); }});
    _changeHeroBtn->Click.Add({this, &HeroBookWnd::ChangeHeroBtnClick});
    _favorabilityBtn->Click.Add({this, &HeroBookWnd::FavorabilityBtnClick});
    _leftBtn->Click.Add({this, &HeroBookWnd::ClickLeftArrow});
    _rightBtn->Click.Add({this, &HeroBookWnd::ClickRightArrow});
    _faceMaskBtn->Click.Add({this, &HeroBookWnd::FaceMaskBtnClick});
}

void HeroBookWnd::OnDestroyed() {
    if (_voice) _voice->UnloadAssetBundle();
    ScreenWindow::OnDestroyed();
}

void HeroBookWnd::SetData(const CreateInfo& info) {
    SetUpTabs();
    _voice = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>(this, &HeroBookWnd::CanPlayHeroVoice));
    _voice->SetHeroObj(_heroPicObj);
    _voice->SetVoiceText(_voiceTextObj, _voiceHeroName, _voiceText);

    if (info.TarType == HeroBookWndType::Hero) {
        if (Row<HeroBookSetting> book = Tables().HeroBook.Find(info.Parameter); book && book->IsOpen(GData::ServerTime()))
            _heroBookXml = book;
        _heroInfoObj->NowSelectType = info.HeroInfoTabType;
    }
    _tabs.Select(info.TarType);
    UpdateTabTips();
    Guide::Ready(this);
    ShowHelpOnFirstVisit(WndGroupValueType::HeroBookWnd);
}

// Tabs

void HeroBookWnd::SetUpTabs() {
    const Action<> updateTabTip {this, &HeroBookWnd::UpdateTabTips};
    _heroInfoObj->SetData({.GetHeroBookXml = {this, &HeroBookWnd::GetSelectHeroBooxXml},
                           .CheckToOpenHeroDialog = {this, &HeroBookWnd::CheckToOpenHeroDialog},
                           .OpenHeroVoice = {this, &HeroBookWnd::PlayHeroVoice},
                           .UpdateTabTip = updateTabTip});
    _storyObj->SetData(updateTabTip);
    _recordObj->SetData(Loaded<SpriteAtlas>(GameDefine::GuildStickerAtlasPath), updateTabTip);

    using enum HeroBookWndType;
    _tabs.Bind(_tabBtns, {{Story, _storyObj}, {Hero, _heroInfoObj}, {Equip, _equipObj}, {Record, _recordObj}});
    _tabs.OnShow = {this, &HeroBookWnd::OnTabShown};
}

void HeroBookWnd::OnTabShown(HeroBookWndType type) {
    for (const Handle<TabTyp3ButtonObj>& tab : _tabBtns) {
        tab->Object().SetPosition({tab->Key<HeroBookWndType>() == type ? kSelectedTabShift : 0, 0, 0});
    }
    if (type == HeroBookWndType::Hero) ShowPortrait();
}

void HeroBookWnd::ReloadAllData() {
    _tabs.Select(_tabs.Selected());
}

void HeroBookWnd::OnOutdated() {
    if (_tabs.Selected() == HeroBookWndType::Hero) _heroInfoObj->UpdateMarks();
    if (_tabs.Selected() == HeroBookWndType::Record) _recordObj->UpdateMarks();
    UpdateTabTips();
}

void HeroBookWnd::UpdateTabTips() {
    _tabs.UpdateTips();
    _changeHeroTip->Show(_heroInfoObj->HaveTip());
    MainScreen::UpdateMainBarTip();
}

// The hero

Row<HeroBookSetting> HeroBookWnd::GetSelectHeroBooxXml() {
    if (!_heroBookXml) _heroBookXml = Tables().HeroBook.Find(Service<Character>().MainHeroBookId());
    return _heroBookXml;
}

Ref<HeroData> HeroBookWnd::OwnedHero() const {
    return _heroBookXml ? Service<HeroManager>().GetHero(_heroBookXml->Id) : nullptr;
}

void HeroBookWnd::ShowPortrait() {
    _voiceTextObj->Hide();
    Row<HeroBookSetting> book = GetSelectHeroBooxXml();
    const bool usesMask = OwnedHero() && OwnedHero()->FaceMaskUse;
    _heroPicObj->UseFaceMask = usesMask;
    _heroPicObj->SetData(book, /*useSkeleton=*/false);
    _faceMaskBtn->Show(book && book->HaveFaceMask);
    _faceMaskSelect->Show(usesMask);
}

void HeroBookWnd::HeroBookWndChangeHeroWndBack(Row<HeroBookSetting> heroBookXml) {
    if (heroBookXml != _heroBookXml) {
        _voice->Stop();  // else the rest of the line would play with the next hero's face
        _heroPicObj->SetFacePic(GameDefine::HeroPicDefaultFace);
    }
    _heroBookXml = heroBookXml;
    ReloadAllData();
}

void HeroBookWnd::StepHero(int step) {
    const Array<Row<HeroBookSetting>> owned = OpenHeroBooks(/*ownedOnly=*/true);
    if (_heroBookXml && !owned.IsEmpty()) HeroBookWndChangeHeroWndBack(WrapStep(owned, _heroBookXml, step));
}

void HeroBookWnd::ChangeHeroBtnClick() {
    HeroBookWndChangeHeroWnd::Create(_heroBookXml ? _heroBookXml->Id : 0, {this, &HeroBookWnd::HeroBookWndChangeHeroWndBack},
                                     {this, &HeroBookWnd::OnDialogsClaimed});
}

void HeroBookWnd::OnDialogsClaimed() {
    ReloadAllData();
    UpdateTabTips();
    _storyObj->SetCGReLoad();
}

void HeroBookWnd::ChangeFaceBtnClick() {
    _heroPicObj->ChangeFace("", RandomOne(kFaces));
}

void HeroBookWnd::FavorabilityBtnClick() {
    HeroStrengthenWnd::CreateOn(HeroStrengthenWnd::Page::Favorability, _heroBookXml ? _heroBookXml->Id : 0,
                                ReturnTo(&ReopenOnHero, _heroInfoObj->NowSelectType));
}

void HeroBookWnd::FaceMaskBtnClick() {
    const Ref<HeroData> hero = OwnedHero();
    if (!hero || !_heroBookXml->HaveFaceMask) return;
    Ask(this, New<C2M_HeroUseFaceMask>({.HeroId = hero->UniqueId, .UseFaceMask = !hero->FaceMaskUse}), &HeroBookWnd::HeroUseFaceMaskRecv,
        _busy);
}

void HeroBookWnd::HeroUseFaceMaskRecv(Ref<M2C_HeroUseFaceMask> reply) {
    if (kUseFaceMask.ShowError(reply) || !OwnedHero()) return;
    const bool usesMask = OwnedHero()->FaceMaskUse;
    _faceMaskSelect->Show(usesMask);
    _heroPicObj->UseFaceMask = !usesMask;
    _heroPicObj->TryChangeFaceMask();  // switches it to `usesMask` and loads the picture
}

}  // namespace game
