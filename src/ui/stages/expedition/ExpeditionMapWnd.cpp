#include "ui/stages/expedition/ExpeditionMapWnd.h"

#include "core/Ask.h"
#include "core/Doors.h"
#include "core/Widgets.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/animation/StatePlayer.h"
#include "engine/time/Clock.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/expeditions/ExpeditionRoute.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/WndGroupValueType.h"
#include "state/extensions/ItemExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/ExpeditionManager.h"
#include "ui/shared/help/HelpWnd.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/widgets/counters/ResShowObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/stats/ShareOf.h"
#include "ui/widgets/time/PeriodText.h"
#include "ui/widgets/time/RunningLine.h"

namespace game {

COMPONENT_FIELDS(ExpeditionMapWnd, _heroAtlas, _bgTrans, _reportBgTrans, _treasureInfoArea, _speedTag, _useTimesObj, _activityTimeObj,
                 _activityObj, _bonusObj, _bonusGrid, _treasureText, _controlHeight, _groundAniSet, _titleText, _useTimesText,
                 _activityTimeText, _bonusText, _goBattleExpeditionName, _goBattleStageName, _floorTexts, _speedBtn, _giveUpBtn,
                 _giveUpBtn2, _helpBtn, _leftBtn, _rightBtn, _goBattleBtn, _openTreasureBtn, _giveUpOpenBtn, _treasureInfoBtn,
                 _changeMainHeroBtn, _selectSkipBtn, _periodActivityShow, _bonusTemplate, _resetCost, _keyCost, _resShowObjs, _mainHeroIcon,
                 _heroSD, _bossSD, _ani, _skeletons, _autoSelectLeftRight, _heiSpeedValue)
COMPONENT_OPERATIONS(ExpeditionMapWnd, AnimationEnd)
const WindowSetup ExpeditionMapWnd::Setup {.Template = "Assets/Bundles/GUI/Expedition/ExpeditionMapWnd", .On = Layer::Main};

namespace {

constexpr uint32_t kPeriod = 13107, kLeaderBonus = 13109, kFloor = 13112;
constexpr int32_t kHeroKey = 1, kBossKey = 2;  // in the events of the map's controller
constexpr int kOverTheMap = 1;                 // where a story's camera lies

Row<ExpeditionSetting> FindExpedition(uint32_t id) {
    Row<ExpeditionSetting> xml = Tables().Expedition.Find(id);
    if (!xml) Log::Error(Format("ExpeditionXml Null:{0}", id));
    return xml;
}

bool IsRunning(uint32_t expeditionId) {
    const Ref<ExpeditionData> run = Service<ExpeditionManager>().GetData(expeditionId);
    return run && run->ExpeditionStageId != 0;
}

Routine BeginRun(uint32_t expeditionId) {
    const auto request = New<C2M_ExpeditionSelect>({.ExpeditionId = expeditionId});
    if (Ref<M2C_ExpeditionSelect> reply = co_await Ask(request)) ExpeditionFacts::ShowSelectReply(reply);
}

Row<MonsterSetting> BossOf(const ExpeditionStageSetting& stage, int32_t groupIndex) {
    if (groupIndex < 0 || std::cmp_greater_equal(groupIndex, stage.MonsterGroupIds.Count())) return nullptr;
    Row<MonsterGroupSetting> boss = nullptr;
    for (Row<MonsterGroupSetting> row : Tables().MonsterGroups.GetMonsterGroups(stage.MonsterGroupIds[groupIndex])) {
        if (row->IsBoss() && (!boss || row->Id < boss->Id)) boss = row;
    }
    return boss ? Tables().Monster.Find(boss->MonsterId) : nullptr;
}

/// Runs `then` after the story, or at once if `story` is 0.
void AfterStory(uint32_t story, const Action<>& then) {
    if (story == 0) return then();
    Doors::Story(story, kOverTheMap, then);
}

}  // namespace

void ExpeditionMapWnd::Create(uint32_t expeditionId, ExpeditionArrival arrival, Action<> errorBack) {
    Row<ExpeditionSetting> xml = IsRunning(expeditionId) ? FindExpedition(expeditionId) : nullptr;
    if (!xml) return errorBack();
    const auto hasOpened = std::make_shared<bool>();
    const auto end = Action<>::Around(errorBack, [errorBack, hasOpened] {
        if (!*hasOpened) errorBack();
    });
    Open<ExpeditionMapWnd>(end, xml, arrival, hasOpened);
}

void ExpeditionMapWnd::CreateForActivityCheck(uint32_t expeditionId) {
    Row<ExpeditionSetting> xml = FindExpedition(expeditionId);
    if (!xml) return;
    if (!xml->IsTimeOpen(GData::ServerTime())) return Log::Error(Format("ExpeditionXml NoOpen:{0}", expeditionId));
    if (IsRunning(expeditionId)) return Create(expeditionId);
    GData::StartRoutine(BeginRun(expeditionId));
}

Array<Text> ExpeditionMapWnd::Assets(Row<ExpeditionSetting> xml, ExpeditionArrival, const std::shared_ptr<bool>&) {
    return WndPreLoadTheme::Paths(*xml);
}

void ExpeditionMapWnd::OnCreated() {
    _speedBtn->Click.Add({this, &ExpeditionMapWnd::ChangeSpeed});
    for (const Handle<Button>& button : {_giveUpBtn, _giveUpBtn2}) button->Click.Add({this, [this] { GiveUpCall({}); }});
    _leftBtn->Click.Add({this, [this] { LeftRightBattleBtnClick(/*selectLeft=*/true); }});
    _rightBtn->Click.Add({this, [this] { LeftRightBattleBtnClick(/*selectLeft=*/false); }});
    _goBattleBtn->Click.Add({this, &ExpeditionMapWnd::GoBattleBtnClick});
    _openTreasureBtn->Click.Add({this, &ExpeditionMapWnd::OpenTreasureBtnClick});
    _giveUpOpenBtn->Click.Add({this, &ExpeditionMapWnd::GiveUpOpenBtnClick});
    _treasureInfoBtn->Click.Add({this, &ExpeditionMapWnd::TreasureInfoBtnClick});
    _changeMainHeroBtn->Click.Add({this, &ExpeditionMapWnd::ChangeMainHeroBtnClick});
    _selectSkipBtn->Click.Add({this, &ExpeditionMapWnd::SelectSkipBtnClick});
    _helpBtn->Click.Add({this, [this] {
        HelpWnd::CreateWithDispersionGuideCheck(
            IsEvent() ? WndGroupValueType::ExpeditionMapWnd_Activity : WndGroupValueType::ExpeditionSelectWnd, true);
    }});
}

void ExpeditionMapWnd::OnDestroyed() {
    if (_isAnimation) Clock::SetScale(1);
    ScreenWindow::OnDestroyed();
}

void ExpeditionMapWnd::Back() {
    StageAreaWnd::BackToEventOrHub(ArriveType::活動地下城, _expeditionXml->Id);
}

bool ExpeditionMapWnd::IsEvent() const {
    return ExpeditionFacts::IsEvent(*_expeditionXml);
}

Ref<ExpeditionData> ExpeditionMapWnd::Record() const {
    return Service<ExpeditionManager>().GetData(_expeditionXml->Id);
}

Row<ExpeditionStageSetting> ExpeditionMapWnd::CurrentStage() const {
    Row<ExpeditionStageSetting> stage = ExpeditionFacts::StageReached(*_expeditionXml);
    if (!stage) Log::Error(Format("ExpeditionStageXml Null:{0}", Record() ? Record()->ExpeditionStageId : 0));
    return stage;
}

void ExpeditionMapWnd::SetData(Row<ExpeditionSetting> xml, ExpeditionArrival arrival, const std::shared_ptr<bool>& hasOpened) {
    *hasOpened = true;
    _expeditionXml = xml;
    _controlHeightValue = _controlHeight->Height();
    SetFacts();
    SetTheme();
    SetResShow();
    SetBonusHero();
    UpdateMainHeroSD();
    if (!ShowStage()) return;

    // The figures wait for the story: their animation sets the speed of time, and ends by opening the stage's information.
    uint32_t story = arrival.PlayStartDialog ? xml->StartDialog : 0;
    if (arrival.PlayFinishDialog && CurrentStage()->IsFinal()) story = xml->FinishDialog;
    AfterStory(story, {this, [this, battleBack = arrival.BattleBack] {
        Start(LoadSD());
        if (IsEvent()) ShowHelpOnFirstVisit(WndGroupValueType::ExpeditionMapWnd_Activity);
        ReportIfOver(battleBack);
    }});
}

void ExpeditionMapWnd::SetFacts() {
    _titleText->text = _expeditionXml->ExpeditionName;
    _useTimesText->text = ExpeditionFacts::EntriesText();
    _useTimesObj->Show(!IsEvent());
    _activityTimeObj->Show(IsEvent());
    _activityObj->Show(IsEvent());
    _giveUpBtn2->Show(IsEvent());
    _speedTag->Show(PlayerPrefsManager::IsExpeditionSpeed.Get());
    _periodActivityShow->SetData(ExpeditionFacts::BonusLines(IsEvent() ? _expeditionXml : nullptr));
    if (!IsEvent()) return;
    _activityTimeText->text = PeriodText(kPeriod, _expeditionXml->StartTime, _expeditionXml->EndTime);
    _bonusText->text = FormatString(kLeaderBonus, _expeditionXml->AddHerosAddDropAmountRate);
}

void ExpeditionMapWnd::SetTheme() {
    const auto theme = WndPreLoadTheme::LoadTheme(*_expeditionXml, [this](const Text& path) { return Loaded<Template>(path); });
    Duplicate<SceneObject>(theme.Bg, _bgTrans);
    _reportBg = Duplicate<SceneObject>(theme.ReportBgObj, _reportBgTrans);
    _groundAniSet.SetTheme(theme);
    _groundAniSet.InitTreasure(theme.TreasureObjs, _treasureInfoArea);
}

void ExpeditionMapWnd::SetResShow() {
    const ExpeditionSetting& xml = *_expeditionXml;
    std::array<std::pair<uint32_t, uint32_t>, 3> counters {{{xml.ActivityCoinItemId, xml.ActivityCoinShopTabId},
                                                            {xml.ActivityKeyItemId, xml.ActivityKeyShopTabId},
                                                            {xml.ActivityResetItemId, xml.ActivityResetItemShopTabId}}};
    if (!IsEvent()) {
        counters = {{{GetParameter<uint32_t>(ParameterDefine::Item_ExpeditionItemId),
                      GetParameter<uint32_t>(ParameterDefine::ShopWnd_Expedition_ShopTabId)}}};
    }
    for (size_t i = 0; i < counters.size(); ++i) {
        const auto [item, tab] = counters[i];
        _resShowObjs[i]->Show(item != 0);
        if (item == 0) continue;
        const Action<> go {this, [this, tab] { GoToShop(tab); }};
        if (i == 0) {
            _resShowObjs[i]->SetData(item, go, tab);
        } else {
            _resShowObjs[i]->SetData(item, go, tab != 0 ? ResShowObj::BtnType::Shop : ResShowObj::BtnType::None);
        }
    }
}

void ExpeditionMapWnd::SetBonusHero() {
    _bonusObj->Show(!_expeditionXml->AddHeros.IsEmpty());
    if (!IsEvent()) return;
    _bonusHeroes.Fill(_expeditionXml->AddHeros, _bonusTemplate, _bonusGrid, [](uint32_t id, ExpeditionBonusObj& icon) {
        icon.SetData(Tables().Hero.Find(id), id == Service<Character>().MainHeroBookId());
    });
}

void ExpeditionMapWnd::UpdateMainHeroSD() {
    _leaderId = Service<Character>().MainHeroBookId();
    _heroSD->SkeletonLoadEndAction = {this, [this](Handle<RigView> model) { _skeletons->SetSkeletonAnimationMuti(kHeroKey, model); }};
    _heroSD->SetData(_leaderId, {});
    ItemExtensions::SetIcon(Format("{0}", _leaderId), _mainHeroIcon, _heroAtlas);
}

void ExpeditionMapWnd::SetBattleBtn(const ExpeditionStageSetting& stage) {
    for (const Handle<Label>& label : _floorTexts) label->text = FormatString(kFloor, stage.Floor);
    const bool isBattle = stage.ActionType == ExpeditionStageActionType::Battle;
    Row<StageSetting> battle = isBattle ? Tables().Stage.Find(stage.StageId) : nullptr;
    _goBattleExpeditionName->text = isBattle ? _expeditionXml->ExpeditionName : Text("");
    _goBattleStageName->text = battle ? battle->Name : Text("");
    _goBattleBtn->Show(isBattle);
    _openTreasureBtn->Show(!isBattle);
    _giveUpOpenBtn->Show(!isBattle);
    _treasureText->Show(!isBattle);
    _keyCost->SetCost(isBattle ? 0 : stage.CostItemId(), 1);
}

void ExpeditionMapWnd::SetLeftRightBtn(const ExpeditionStageSetting& stage) {
    _leftBtn->Show(stage.LeftNextId != 0);
    _rightBtn->Show(stage.RightNextId != 0);
}

void ExpeditionMapWnd::SetControlHeight(const ExpeditionStageSetting& stage) {
    const uint32_t highest = ExpeditionRoute::Of(Tables(), _expeditionXml->Id).HighestFloor;
    _controlHeight->SetHeight(_controlHeightValue * ShareOf(stage.Floor, highest));
}

std::pair<uint32_t, bool> ExpeditionMapWnd::RunState() const {
    const Ref<ExpeditionData> run = Record();
    return run ? std::pair(run->ExpeditionStageId, run->SelectFinish) : std::pair(0u, false);
}

void ExpeditionMapWnd::OnOutdated() {
    const Row<ExpeditionStageSetting> stage = ExpeditionFacts::StageReached(*_expeditionXml);
    if (!stage) return CloseWnd();  // the run has ended
    SetFacts();
    SetBonusHero();
    if (_leaderId != Service<Character>().MainHeroBookId()) UpdateMainHeroSD();
    if (_shownState != RunState()) return AfterAction(SelectType::None);
    SetBattleBtn(*stage);
    _resetCost->SetCost(_expeditionXml->ActivityResetItemId, _expeditionXml->ActivityResetItemAmount);
}

bool ExpeditionMapWnd::ShowStage() {
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (!stage) return false;
    const Ref<ExpeditionData> run = Record();
    _shownState = RunState();
    SetBattleBtn(*stage);
    SetLeftRightBtn(*stage);
    SetControlHeight(*stage);
    _resetCost->SetCost(_expeditionXml->ActivityResetItemId, _expeditionXml->ActivityResetItemAmount);
    _selectSkipBtn->Show(IsEvent() && ExpeditionFacts::HasRoute(run));
    _groundAniSet.SetUp(*stage, run->LastSelectLeft, !run->SelectFinish && ExpeditionFacts::IsGetTreasure(*run, *stage));
    if (stage->IsFinal() && run->SelectFinish) _bossSD->SetData(BossOf(*stage, run->MonsterGroupIndex), {});
    return true;
}

void ExpeditionMapWnd::Redraw() {
    if (ShowStage()) Start(LoadSD());
}

Routine ExpeditionMapWnd::LoadSD() {
    co_await Until {[this] { return _heroSD->LoadComplete() && _bossSD->LoadComplete(); }};
    PlayStart();
}

void ExpeditionMapWnd::PlayStart() {
    Row<ExpeditionStageSetting> stage = CurrentStage();
    if (!stage) return;
    if (!Record()->SelectFinish) return Play("ExpeditionMapAni_Win");
    Play(stage->IsFinal() ? "ExpeditionMapAni_Boss" : "ExpeditionMapAni_Start");
}

void ExpeditionMapWnd::Play(std::string_view state) {
    _skeletons->SetSkeletonAnimationMuti(kHeroKey, _heroSD->SkeletonModel());
    if (_bossSD->SkeletonModel()) _skeletons->SetSkeletonAnimationMuti(kBossKey, _bossSD->SkeletonModel());
    _isAnimation = true;
    ApplySpeed();
    _ani->Play(state);
}

void ExpeditionMapWnd::AnimationEnd() {
    _isAnimation = false;
    Clock::SetScale(1);
    Start(OfferBattle());
}

/// Opens the information about the battle by itself, but only once.
Routine ExpeditionMapWnd::OfferBattle() {
    // In fast mode the animation may end before the window has opened.
    co_await Until {[] { return !GData::EscapeManager->Lock; }};
    Row<ExpeditionStageSetting> stage = ExpeditionFacts::StageReached(*_expeditionXml);
    if (!stage || !Record()->SelectFinish || stage->ActionType != ExpeditionStageActionType::Battle) co_return;
    if (!IsOnTop()) co_return;
    if (std::exchange(_hasOfferedBattle, true)) co_return;
    GoBattleBtnClick();
}

void ExpeditionMapWnd::ChangeSpeed() {
    PlayerPrefsManager::IsExpeditionSpeed.Set(!PlayerPrefsManager::IsExpeditionSpeed.Get());
    _speedTag->Show(PlayerPrefsManager::IsExpeditionSpeed.Get());
    if (_isAnimation) ApplySpeed();
}

void ExpeditionMapWnd::ApplySpeed() {
    Clock::SetScale(PlayerPrefsManager::IsExpeditionSpeed.Get() ? _heiSpeedValue : 1);
}

void ExpeditionMapWnd::ReportIfOver(bool battleBack) {
    if (ExpeditionFacts::IsOver(*_expeditionXml))
        ExpeditionReportWnd::Create(Record(), {this, &ExpeditionMapWnd::ExpeditionReportBack}, battleBack);
}

}  // namespace game
