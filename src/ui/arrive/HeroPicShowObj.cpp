/*
 * Shows an event's hero as a still picture with a speech bubble. `SetData` must name a hero before
 * a greeting or a touch can have an effect. Both of these pick a voice line and pass through
 * `PlayVoice`, which leaves the playing to the shared voice player.
 */
#include "ui/arrive/HeroPicShowObj.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/shared/heroes/HomeVoices.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(HeroPicShowObj, _heroPicTrans, _dialogVoiceObj, _breathe, _herpPicBtn, _heroPicObj, _dialogVoiceText, _dialogHeroNameText)

void HeroPicShowObj::OnCreated() {
    // Remembers the layout's depth before `BgSetToHeroPosZ` can change it.
    _basePosZ = _heroPicTrans->Position().Z;
    _dialogVoiceObj->Hide();
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>([] { return true; }));
    _heroVoicePlayAni->SetHeroObj(_heroPicObj);
    _heroVoicePlayAni->SetVoiceText(_dialogVoiceObj, nullptr, _dialogVoiceText);
    _herpPicBtn->Click.Add({this, &HeroPicShowObj::HeroPicBtnClick});
}

void HeroPicShowObj::SetData(uint32_t heroBookId) {
    _heroVoicePlayAni->Stop();
    _heroPicObj->SetFacePic(GameDefine::HeroPicDefaultFace);
    _heroPicObj->SetData(heroBookId, /*useSkeleton=*/false);
}

void HeroPicShowObj::BgSetToHeroPosZ(float z) {
    const Vector3 place = _heroPicTrans->Position();
    // Only the depth changes. 0 is a valid depth and is used as it is, while -1 brings back the
    // one from the layout.
    _heroPicTrans->SetPosition({place.X, place.Y, z < 0 ? _basePosZ : z});
}

void HeroPicShowObj::PlayGreetVoice() {
    using enum VoiceUse;
    const Row<HeroBookSetting> hero = _heroPicObj->HeroBookXml();
    if (!hero) return;
    PlayVoice(Service<HeroManager>().GetVoiceXmlsRandomOne(hero->Id,
                                                           {Login, Birthday, NewYear, ValentinesDay, SpecialDay, Halloween, Christmas}));
}

void HeroPicShowObj::HeroPicBtnClick() {
    const Row<HeroBookSetting> hero = _heroPicObj->HeroBookXml();
    if (!hero || _heroVoicePlayAni->LoadingVoiceData()) return;
    PlayVoice(HomeVoices::Chat(hero->Id));
    // Moves the still picture on a touch. A picture with a skeleton is left out.
    if (!_heroPicObj->UseSkeleton()) _breathe->Fire("touch 0");
}

// Reads the hero's name without a null check, so callers must make sure that a hero is set. A line
// that is still loading is not replaced by a new one.
void HeroPicShowObj::PlayVoice(Row<VoiceSetting> voice) {
    if (_heroVoicePlayAni->LoadingVoiceData()) return;
    _dialogHeroNameText->text = _heroPicObj->HeroBookXml()->FullName;
    _heroVoicePlayAni->PlayHeroVoice(voice, /*showLoading=*/false);
}

}  // namespace game
