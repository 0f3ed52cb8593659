#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/assets/AssetLoader.h"
#include "core/audio/AudioManager.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/animation/StatePlayer.h"
#include "engine/template/Template.h"
#include "protocol/Account.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"

namespace game {

RECORD_FIELDS("UnlockHeroSkeletonShow.TransformSet", UnlockHeroSkeletonShow::TransformSet, _transform, _position, _scale)
RECORD_FIELDS("UnlockHeroSkeletonShow.HeroPicConfig", UnlockHeroSkeletonShow::HeroPicConfig, _heroPicObj, useSkeleton, skeletonOffset,
              setSkeletonAniMutiControl, skeletonAniMutiControlKey)
COMPONENT_FIELDS(UnlockHeroSkeletonShow, _heroBookId, _transformSets, _heroPicConfigs, _heroTexts, _ani, _setMainHeroBtn, _sureBtn,
                 _mainHeroMark)

const WindowSetup UnlockHeroSkeletonShow::Setup {};

void UnlockHeroSkeletonShow::Create(Guid heroId, uint32_t heroBookId) {
    GData::PermanentControl->OpenLoadWnd(Load(heroId, heroBookId));
}

bool UnlockHeroSkeletonShow::CreateAtMaxRank(const Ref<HeroData>& oldHero, const BattleUnit& hero) {
    const bool isReached = oldHero && oldHero->RankLevel != hero.RankLevel && hero.RankLevel == HeroManager::HeroMaxRankLevel();
    if (isReached) Create(hero.UniqueId, hero.Id);
    return isReached;
}

Routine UnlockHeroSkeletonShow::Load(Guid heroId, uint32_t heroBookId) {
    // The second line is for the highest rank, the first for all others.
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
    if (audioClip) Service<AudioManager>().PlayVoice(audioClip);
    _mainHeroMark->Show(IsMainHero());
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

bool UnlockHeroSkeletonShow::IsMainHero() const {
    return Service<Character>().MainHeroBookId() == _heroBookId;
}

void UnlockHeroSkeletonShow::OnOutdated() {
    if (!_mainHeroMark->IsShown() && IsMainHero()) WelcomeMainHero();
}

void UnlockHeroSkeletonShow::SetMainHero() {
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(_heroId);
    if (!hero || _mainHeroMark->IsShown() || hero->HeroId == Service<Character>().MainHeroBookId()) return;
    Ask(this, New<C2M_SetMainHero>({.HeroUid = _heroId}), &UnlockHeroSkeletonShow::SetMainHeroRecv, _busy);
}

void UnlockHeroSkeletonShow::SetMainHeroRecv(Ref<M2C_SetMainHero> reply) {
    static const ResultTexts<M2C_SetMainHero> kTexts {Run(M2C_SetMainHero::ResultType::Load_Db_Fail, 4831, 4)};
    if (!kTexts.ShowError(reply)) WelcomeMainHero();
}

void UnlockHeroSkeletonShow::WelcomeMainHero() {
    PlayerPrefsManager::MainHeroSkeleton.Set(true);
    _mainHeroMark->Show(IsMainHero());
}

void UnlockHeroSkeletonShow::ClickSure() {
    if (!_xml) return;
    HeroViewWnd::Create(_xml, /*useSkeleton=*/true);
    CloseWnd();
}

}  // namespace game
