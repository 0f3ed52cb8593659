// The two windows that are all about a hero's picture.

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/assets/AssetLoader.h"
#include "core/audio/AudioManager.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/animation/StatePlayer.h"
#include "engine/platform/Screen.h"
#include "engine/template/Template.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Slider.h"
#include "protocol/Account.h"
#include "rules/battle/BattleUnit.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/HeroViewWnd.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"

namespace game {

COMPONENT_FIELDS(HeroViewWnd, _minScale, _scaleTrans, _controls, _heroPicObj, _zoomSlider, _skeletonBtn, _rotateBtn, _hideBtn, _showBtn,
                 _faceMaskBtn)
RECORD_FIELDS("UnlockHeroSkeletonShow.TransformSet", UnlockHeroSkeletonShow::TransformSet, _transform, _position, _scale)
RECORD_FIELDS("UnlockHeroSkeletonShow.HeroPicConfig", UnlockHeroSkeletonShow::HeroPicConfig, _heroPicObj, useSkeleton, skeletonOffset,
              setSkeletonAniMutiControl, skeletonAniMutiControlKey)
COMPONENT_FIELDS(UnlockHeroSkeletonShow, _heroBookId, _transformSets, _heroPicConfigs, _heroTexts, _ani, _setMainHeroBtn, _sureBtn,
                 _mainHeroMark)

const WindowSetup HeroViewWnd::Setup {.Template = "Assets/Bundles/GUI/HeroViewWnd/HeroViewWnd", .On = Layer::Front};
const WindowSetup UnlockHeroSkeletonShow::Setup {};

void HeroViewWnd::Create(Row<HeroBookSetting> heroBook, bool useSkeleton) {
    Create(nullptr, heroBook, useSkeleton);
}

void HeroViewWnd::Create(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton) {
    if (!heroBook) return Log::Warning("HeroBook is null.");
    Open<HeroViewWnd>(parent, heroBook, useSkeleton);
}

void HeroViewWnd::OnCreated() {
    _skeletonBtn->Click.Add({this, [this] { _heroPicObj->ChangeUseSkeleton(!_heroPicObj->UseSkeleton()); }});
    _faceMaskBtn->Click.Add({this, [this] { _heroPicObj->TryChangeFaceMask(); }});
    _rotateBtn->Click.Add({this, &HeroViewWnd::Rotate});
    _hideBtn->Click.Add({this, [this] { ShowControls(false); }});
    _showBtn->Click.Add({this, [this] { ShowControls(true); }});
    _zoomSlider->Changed.Add({this, &HeroViewWnd::Zoom});
    _scrollWheelUpdate.SetAction(
        {this, [this](float change) { _zoomSlider->SetValue(std::clamp(_zoomSlider->Value() + change, 0.f, 1.f)); }});
}

void HeroViewWnd::SetData(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton) {
    if (parent) Object().SetParent(parent);
    const Ref<HeroData> owned = Service<HeroManager>().GetHero(heroBook->Id);
    _skeletonBtn->Show(owned && heroBook->HaveSkeleton && owned->RankLevel >= GetParameter(ParameterDefine::ViewSkeletonBtn_Hero_Level));
    _faceMaskBtn->Show(heroBook->HaveFaceMask);
    _heroPicObj->SetData(heroBook, useSkeleton);
    ShowControls(true);
    Zoom(0);
}

void HeroViewWnd::Zoom(float value) {
    const float scale = Mix(_minScale, 1.f, std::clamp(value, 0.f, 1.f));
    _scaleTrans->SetScale({scale, scale, 1});
}

void HeroViewWnd::Rotate() {
    constexpr float kSeconds = 0.2f;
    _isUpright = !_isUpright;
    const float quarter = Screen::Orientation() == ScreenOrientation::LandscapeLeft ? -90 : 90;
    Handle<RotationTween> turn = Tween::Begin<RotationTween>(_scaleTrans, kSeconds);
    turn->from = {0, 0, std::remainder(_scaleTrans->Angles().Z, 360.f)};  // the short way round
    turn->to = {0, 0, _isUpright ? quarter : 0};
}

void HeroViewWnd::ShowControls(bool show) {
    _controls->Show(show);
    _showBtn->Show(!show);
}

void UnlockHeroSkeletonShow::Create(Guid heroId, uint32_t heroBookId) {
    GData::PermanentControl->OpenLoadWnd(Load(heroId, heroBookId));
}

bool UnlockHeroSkeletonShow::CreateAtMaxRank(const Ref<HeroData>& oldHero, const BattleUnit& hero) {
    const bool isReached = oldHero && oldHero->RankLevel != hero.RankLevel && hero.RankLevel == HeroManager::HeroMaxRankLevel();
    if (isReached) Create(hero.UniqueId, hero.Id);
    return isReached;
}

Routine UnlockHeroSkeletonShow::Load(Guid heroId, uint32_t heroBookId) {
    // The first of these lines is for every other rank.
    const Array<Row<VoiceSetting>> lines = Service<HeroManager>().GetVoiceXmls(heroBookId, {VoiceUse::StrengthenRank});
    const Row<VoiceSetting> line = lines.Count() > 1 ? lines[1] : nullptr;
    Asset<AudioClip> clip;
    AssetHold clipHold;
    if (line && !line->VoiceFile.IsEmpty()) {
        auto voice = co_await AssetLoader::LoadAsync<AudioClip>(GameDefine::VoicePath(line->VoiceFile));
        clip = voice.GetAsset();
        clipHold = voice.Hold();
    }
    auto scene = co_await AssetLoader::LoadAsync<Template>(GameDefine::LoadDataPath(Format("SkeletonUnlock/{0}", heroBookId)));
    if (!scene.GetAsset()) co_return;
    if (auto show = OpenFrom(scene.GetAsset()->Root()->Get<UnlockHeroSkeletonShow>(), heroId, clip, line))
        show->_holds = {clipHold, scene.Hold()};
}

void UnlockHeroSkeletonShow::SetData(Guid heroId, const Asset<AudioClip>& audioClip, Row<VoiceSetting> voiceXml) {
    _heroId = heroId;
    _xml = Tables().HeroBook.Find(_heroBookId);
    _setMainHeroBtn->Click.Add({this, &UnlockHeroSkeletonShow::SetMainHero});
    _sureBtn->Click.Add({this, &UnlockHeroSkeletonShow::ClickSure});
    for (const TransformSet& set : _transformSets) {
        set._transform->SetPosition(set._position);
        set._transform->SetScale(Vector3::One * set._scale);
    }
    if (!_xml) return;
    for (const HeroPicConfig& config : _heroPicConfigs) {
        config._heroPicObj->SetSkeletonOffset(config.skeletonOffset);
        config._heroPicObj->SetData(_xml, config.useSkeleton);
    }
    for (uint32_t i = 0; i < _heroTexts.Count(); ++i)
        _heroTexts[i]->text = voiceXml && i < voiceXml->VoiceDatas.Count() ? voiceXml->VoiceDatas[i].VoiceText : "";
    if (audioClip) Game::GetRequiredService<AudioManager>().PlayVoice(audioClip);
    ShowMainHeroMark();
    Start(Animate());
}

Routine UnlockHeroSkeletonShow::Animate() {
    for (const HeroPicConfig& config : _heroPicConfigs) {
        while (config._heroPicObj->isLoading()) co_await NextFrame {};
        if (config.setSkeletonAniMutiControl && config._heroPicObj->HeroSkeleton())
            config.setSkeletonAniMutiControl->SetSkeletonAnimationMuti(config.skeletonAniMutiControlKey,
                                                                       config._heroPicObj->HeroSkeleton());
    }
    _ani->Enable();
}

void UnlockHeroSkeletonShow::ShowMainHeroMark() {
    _mainHeroMark->Show(Service<Character>().MainHeroBookId() == _heroBookId);
}

void UnlockHeroSkeletonShow::SetMainHero() {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(_heroId);
    if (!hero || _mainHeroMark->IsShown() || hero->HeroId == Service<Character>().MainHeroBookId()) return;
    Ask(this, New<C2M_SetMainHero>({.HeroUid = _heroId}), &UnlockHeroSkeletonShow::SetMainHeroRecv, _busy);
}

void UnlockHeroSkeletonShow::SetMainHeroRecv(Ref<M2C_SetMainHero> reply) {
    static const ResultTexts<M2C_SetMainHero> kTexts {Run(M2C_SetMainHero::ResultType::Load_Db_Fail, 4831, 4)};
    if (kTexts.ShowError(reply)) return;
    PlayerPrefsManager::MainHeroSkeleton.Set(true);
    ShowMainHeroMark();
}

void UnlockHeroSkeletonShow::ClickSure() {
    if (!_xml) return;
    HeroViewWnd::Create(_xml, true);
    CloseWnd();
}

}  // namespace game
