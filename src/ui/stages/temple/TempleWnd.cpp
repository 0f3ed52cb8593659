#include "ui/stages/temple/TempleWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/extensions/WordSprites.h"
#include "core/prefs/Pref.h"
#include "engine/ui/Slider.h"
#include "protocol/Battles.h"
#include "protocol/Temples.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "state/managers/Character.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageAreaWnd.h"
#include "ui/stages/temple/TempleParts.h"
#include "ui/stages/temple/TemplePopups.h"
#include "ui/team/HPEditTeamWnd.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(TempleWnd, _heroSmallAtlas, diffTabBtns, lockObj, _background, _scroller, _cellTemplate, _slider, _sliderPic, _progressBar,
                 heroSDObj, sdTempTrans, _timeArea, _buffArea, _goBtnMask, _timeText, _buffText, _stageName, _condText, _stars, _goBtn,
                 _condInfoBtn, _stageListBtn, _starRewardBtn, sdSize, moveBGPaddingLeft, moveBGPaddingRight)
const WindowSetup TempleWnd::Setup {.Template = "Assets/Bundles/GUI/TempleWnd/TempleWnd", .On = Layer::Main};

namespace {

using enum TempleDiffType;
using Stage = Row<TempleStageSetting>;

constexpr uint32_t kDateFormat = 37016, kFromTo = 37017;

Pref<int32_t> LastDifficulty(Row<TempleSetting> temple) {
    return {PrefOf::Device, TempleWnd::GetPrefDiffKey(temple), 0, PrefSave::AtOnce};
}

Array<Text> PathsOf(const Text& name) {
    if (name.IsEmpty()) return Empty;
    return {TempleWnd::BackgroundPath(name + "_L"), TempleWnd::BackgroundPath(name + "_M"), TempleWnd::BackgroundPath(name + "_R")};
}

Text BoundText(DateTime utc) {
    return utc > DateTime() ? Format("{0:" + GetString(kDateFormat) + "}", Settings::UtcToGame(utc)) : Text("");
}

}  // namespace

void TempleWnd::Create(Ref<TempleLoad> load, uint32_t currentTempleStageId) {
    Open<TempleWnd>(load, currentTempleStageId);
}

Text TempleWnd::GetPrefDiffKey(Row<TempleSetting> templeXml) {
    return Format("TempleDiff_{0}", templeXml ? templeXml->Id : 0);
}

Text TempleWnd::BackgroundPath(const Text& name) {
    return PicturePath(name);
}

Array<Text> TempleWnd::Assets(const Ref<TempleLoad>& load, uint32_t) {
    const Row<TempleSetting> temple = TempleProgress(load).Temple();
    if (!temple) return Empty;
    Array<Text> paths = PathsOf(temple->NormalBG);
    if (temple->ExBG != temple->NormalBG) paths.AddRange(PathsOf(temple->ExBG));
    return paths;
}

Array<Asset<Sprite>> TempleWnd::BackgroundOf(const Text& name) const {
    Array<Asset<Sprite>> pieces = Empty;
    for (const Text& path : PathsOf(name)) pieces.Add(Loaded<Sprite>(path));
    return pieces;
}

void TempleWnd::OnCreated() {
    _goBtn->Click.Add({this, [this] {
        const Text lock = _currentStageXml ? _progress.LockText(_currentStageXml) : Text();
        if (lock.IsEmpty()) return GoBattle(_currentStageXml);
        AlertMessage::Create(lock);
    }});
    _condInfoBtn->Click.Add({this, [this] { TempleStageCondWnd::Create(_currentStageXml); }});
    _stageListBtn->Click.Add({this, [this] { TempleStageListWnd::Create(_templeLoad, _diffType, {this, &TempleWnd::GoBattle}); }});
    _starRewardBtn->Click.Add({this, [this] { TempleRewardWnd::Create(_templeLoad, _diffType); }});
    _renewal.Init(this, [] { return New<C2M_LoadTempleWnd>(); }, &TempleWnd::RenewRecv);
}

void TempleWnd::Back() {
    StageAreaWnd::Create();
}

void TempleWnd::SetData(const Ref<TempleLoad>& load, uint32_t currentTempleStageId) {
    _templeLoad = load;
    _progress = TempleProgress(load);
    ChooseDifficulty(currentTempleStageId);

    const Row<HeroBookSetting> hero = Tables().HeroBook.Find(Service<Character>().MainHeroBookId());
    heroSDObj->SetData(hero, {.Animation = HeroSDObj::GetPlayerAtk(true)});
    heroSDObj->Object().SetScale({sdSize, std::abs(sdSize), 1});
    SetSprite(_sliderPic, _heroSmallAtlas, HeroBookExtention::GetHeroPic(hero));
    _tabs.Bind(diffTabBtns, {{一般難度}, {EX難度}});
    _tabs.OnAsk = {this, &TempleWnd::DiffTabClick};
    InitList();
    UpdateData();
}

void TempleWnd::ChooseDifficulty(uint32_t currentTempleStageId) {
    const Row<TempleSetting> temple = _progress.Temple();
    if (currentTempleStageId != 0) {
        _currentStageXml = Tables().TempleStages.Find(currentTempleStageId);
        if (_currentStageXml) _diffType = _currentStageXml->DiffType;
    } else if (LastDifficulty(temple).IsStored()) {
        _diffType = TempleDiffType(LastDifficulty(temple).Get());
    } else {
        LastDifficulty(temple).Set(0);
        if (temple) TemplePerform::Create(temple->NormalBGLength, BackgroundOf(temple->NormalBG));
    }
}

void TempleWnd::InitList() {
    _list.Init(_scroller, _cellTemplate, {this, [this](const Stage& stage, TempleStageObj& cell) {
        cell.SetData(stage, _progress);
        if (stage == _currentStageXml) return SetSDInPoint(cell);
        if (_sdInPoint == Handle(&cell)) SetSDInPoint(nullptr);
    }});
    _list.SizeOf = [](const Stage& stage) { return stage->Width; };
    _list.OnClick = {this, [this](const Stage& stage, TempleStageObj& cell) {
        _currentStageXml = stage;
        SetSDInPoint(cell);
        UpdateCurrentStage();
    }};
    _scroller->Scrolled.Add({this, [this](ScrollList& list) {
        _slider->SetSilently(list.Progress());
        MoveBG();
    }});
    _slider->Changed.Add({this, [this](float value) {
        _scroller->SetPosition(value * _scroller->ScrollSize());
        MoveBG();
    }});
    _background->Object().Parent()->SizeChanged().Add({this, &TempleWnd::MoveBG});
}

void TempleWnd::DiffTabClick(TempleDiffType chosen) {
    if (_progress.IsLocked(chosen)) return;
    _diffType = chosen;
    LastDifficulty(_progress.Temple()).Set(static_cast<int32_t>(chosen));
    UpdateData();
}

void TempleWnd::OnOutdated() {
    _renewal.CatchUp();
}

void TempleWnd::RenewRecv(Ref<M2C_LoadTempleWnd> reply) {
    if (reply->Result != M2C_LoadTempleWnd::ResultType::Success) return;
    const Row<TempleSetting> before = _progress.Temple();
    _templeLoad = reply->Load;
    _progress = TempleProgress(_templeLoad);
    if (_progress.Temple() != before) return Create(_templeLoad, 0);  // another one has opened
    ShowProgress();
    _list.Refresh();
    UpdateCurrentStage();
}

void TempleWnd::ShowProgress() {
    for (size_t i = 0; i < lockObj.Count(); ++i) lockObj[i]->Show(_progress.IsLocked(TempleDiffType(i)));
    const Array<Stage> stages = _progress.Stages(_diffType);
    _progressBar->fill = ShareOf(std::ranges::count_if(stages, [&](Stage stage) { return _progress.Stars(stage).has_value(); }),
                                 static_cast<int64_t>(stages.Count()));
}

void TempleWnd::UpdateData() {
    _tabs.Select(_progress.IsLocked(_diffType) ? 一般難度 : _diffType);
    _diffType = _tabs.Selected();
    UpdateBg();
    UpdateExInfo();
    UpdateStage();
}

void TempleWnd::UpdateBg() {
    const Row<TempleSetting> temple = _progress.Temple();
    if (!temple) return _background->Hide();
    const bool isEx = _diffType == EX難度;
    _background->SetData(BackgroundOf(isEx ? temple->ExBG : temple->NormalBG), isEx ? temple->ExBGLength : temple->NormalBGLength);
}

void TempleWnd::UpdateExInfo() {
    const Row<TempleSetting> temple = _diffType == EX難度 ? _progress.Temple() : nullptr;
    _timeArea->Show(temple && std::max(temple->StartTime, temple->EndTime) > DateTime());
    _buffArea->Show(temple && !temple->ExtraSkills.IsEmpty());
    if (!temple) return;
    _timeText->text = FormatString(kFromTo, BoundText(temple->StartTime), BoundText(temple->EndTime));
    Text lines = "";
    for (const Ref<ExtraSkill>& skill : temple->ExtraSkills) {
        if (!skill->Info.IsEmpty()) lines = lines + (lines.IsEmpty() ? "" : "\n") + skill->Info;
    }
    _buffText->text = lines;
}

void TempleWnd::UpdateStage() {
    const Array<Stage> stages = _progress.Stages(_diffType);
    if (!stages.Contains(_currentStageXml)) _currentStageXml = _progress.Reached(_diffType);
    ShowProgress();
    SetSDInPoint(nullptr);
    _list.Show(stages);
    if (_currentStageXml) _list.JumpTo(static_cast<int>(std::ranges::find(stages, _currentStageXml) - stages.begin()));
    UpdateCurrentStage();
    MoveBG();
}

void TempleWnd::UpdateCurrentStage() {
    const Row<StageSetting> stageXml = Tables().Stage.Find(_currentStageXml ? _currentStageXml->StageId : 0);
    if (!stageXml) return;
    _stageName->text = stageXml->Name;
    _stars->SetData(_diffType, _progress.Stars(_currentStageXml));
    _condText->text = _currentStageXml->StarCondText;
    _goBtnMask->Show(_progress.BarredBy(_currentStageXml) != 0);
}

void TempleWnd::SetSDInPoint(const Handle<TempleStageObj>& cell) {
    _sdInPoint = cell;
    heroSDObj->Object().SetParent(cell ? cell->SDTrans : sdTempTrans);
}

void TempleWnd::MoveBG() {
    SceneObject& picture = _background->Object();
    const float way = std::max(picture.Width() - picture.Parent()->Width() - moveBGPaddingLeft - moveBGPaddingRight, 0.0f);
    picture.SetAnchorPosition({-moveBGPaddingLeft - way * _scroller->Progress(), 0, 0});
}

void TempleWnd::GoBattle(Stage stage) {
    if (stage) HPEditTeamWnd::CreateForTemple(stage, {this, [this, stage] { SendCreateBattle(stage); }});
}

void TempleWnd::SendCreateBattle(Stage stage) {
    auto request = New<C2M_CreateBattle>({.Kind = BattleKind::Temple, .Parameter1 = stage->Id});
    request->Team = stage->DiffType == 一般難度 ? TempleTeamData::NormalTeam : TempleTeamData::ExTeam;
    StagePlay::SendCreateBattle(request, ReturnTo(&TempleWnd::OpenAfterBattle, _currentStageXml ? _currentStageXml->Id : 0));
}

}  // namespace game
