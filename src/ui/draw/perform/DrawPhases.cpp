#include "ui/draw/perform/DrawPhases.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/audio/AudioManager.h"
#include "core/extensions/WordSprites.h"
#include "engine/tween/Tween.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/effects/PlaySound.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(DrawPortrait, _heroBody, _heroFace)
COMPONENT_FIELDS(DrawKey, _heroKeyAtlas, _draw_key_slide_normal, _draw_key_slide_rare, _rares, _keySRtoSSR, _keyPickUp, _keyIm, _playSound)
COMPONENT_FIELDS(P2_Licensing, _tenKeys, _oneKey)
COMPONENT_FIELDS(DrawSilhouette, _heroBlackAtlas, _rares, _heroBlackHead, _heroBlackBody)
COMPONENT_FIELDS(P3_Imprint, _tags, _oneTag)
COMPONENT_FIELDS(P5_HeroSpecial, _totemPic, _info)
COMPONENT_FIELDS(P6_HeroResult, _draw_unit_rare, _draw_unit_normal, _playSound, _rares, _rareColors, _new, _nextNot, _totemPic, _name,
                 _heroBodys)
COMPONENT_FIELDS(P7_HeroDebut, _rares, _name, _cv, _info, _heroBodys, _heroPicObj, _screenNoteTwA)

namespace {

constexpr uint32_t kVoiceActor = 10131;

Text LinesOf(Row<VoiceSetting> voice) {
    Text lines = "";
    if (!voice) return lines;
    for (const VoiceData& line : voice->VoiceDatas) lines = lines.IsEmpty() ? line.VoiceText : lines + "\n" + line.VoiceText;
    return lines;
}

void SetTotem(Image& image, const Asset<Sprite>& totem) {
    image.sprite = totem;
    image.Enable(bool(totem));
}

/// A hero whom the book lacks counts as an R.
int BookRareIndex(const DrawCardResultAniData& hero) {
    return hero.HeroBookXml ? RareIndex(hero.Rare) : 0;
}

/// A single result fills `one`, several fill `several`.
template <class Slot>
void FillSlots(const Array<Handle<Slot>>& several, Slot& one, const Array<DrawCardResultAniData>& places) {
    const bool isOne = places.Count() == 1;
    one.SetData(isOne ? places[0] : DrawCardResultAniData());
    for (size_t i = 0; i < several.Count(); ++i) {
        const bool isFilled = !isOne && i < places.Count();
        several[i]->SetData(isFilled ? places[i] : DrawCardResultAniData());
    }
}

}  // namespace

void DrawPortrait::SetData(Row<HeroBookSetting> book, const Asset<SpriteAtlas>& atlas) {
    _atlas = book ? atlas : nullptr;
    SetSprite(_heroBody, _atlas, GameDefine::HeroPicBody, {.NativeSize = true});
    SetFace(GameDefine::HeroPicDefaultFace);
    if (!book) return;
    _heroBody->Object().SetPosition({book->BodyX, book->BodyY, 0});
    _heroFace->Object().SetPosition({book->FaceX, book->FaceY, 0});
}

void DrawPortrait::SetFace(const Text& face) {
    SetSprite(_heroFace, _atlas, face, {.NativeSize = true});
}

bool DrawPortrait::HasFace() const {
    return _heroFace->IsEnabled();
}

void DrawKey::SetData(const DrawCardResultAniData& hero) {
    _turns = hero.TransSSR;
    const bool hasPlainKey = hero.DrawResult && !hero.SPKey;
    const RareType shownRare = _turns ? RareType::SR : hero.Rare;
    ShowOnly(_rares, hasPlainKey ? RareIndex(shownRare) : -1);
    _keySRtoSSR->Hide();
    _keyPickUp->Show(hero.SPKey);
    if (hero.SPKey) SetSprite(_keyIm, _heroKeyAtlas, HeroBookExtention::GetHeroPic(hero.HeroBookXml));
    if (!_playSound) return;
    const Asset<AudioClip> sound = hero.IsSSR() ? _draw_key_slide_rare : _draw_key_slide_normal;
    _playSound->SetAudio(hero.DrawResult ? sound : nullptr);
}

void DrawKey::TurnToSSR() {
    if (!_turns) return;
    ShowOnly(_rares, -1);
    _keySRtoSSR->Show();
}

void P2_Licensing::SetData(const Array<DrawCardResultAniData>& places) {
    FillSlots(_tenKeys, *_oneKey, places);
}

void P2_Licensing::TurnToSSR() {
    for (const Handle<DrawKey>& key : _tenKeys) key->TurnToSSR();
}

void DrawSilhouette::SetData(const DrawCardResultAniData& hero) {
    const Row<HeroBookSetting> book = hero.HeroBookXml;
    ShowOnly(_rares, hero.DrawResult ? RareIndex(hero.Rare) : -1);
    SetSprite(_heroBlackHead, book ? _heroBlackAtlas : nullptr, book ? book->DrawHeroBlackHead : Text());
    SetSprite(_heroBlackBody, book ? _heroBlackAtlas : nullptr, book ? book->DrawHeroBlackBody : Text());
}

void P3_Imprint::SetData(const Array<DrawCardResultAniData>& places) {
    FillSlots(_tags, *_oneTag, places);
}

void P5_HeroSpecial::SetData(const DrawCardResultAniData& hero, const LoadDrawCardRes& art) {
    const Row<VoiceSetting> voice = hero.SpecialVoice();
    _audioPlayer = nullptr;
    _playVoiceClip = art.GetAudioClip(voice);
    _info->text = LinesOf(voice);
    SetTotem(*_totemPic, art.GetHeroTotem(hero.HeroBookXml));
}

void P5_HeroSpecial::StartSet() {
    if (_playVoiceClip) _audioPlayer = Service<AudioManager>().PlayVoice(_playVoiceClip);
}

bool P5_HeroSpecial::IsSpeaking() const {
    return _audioPlayer && _audioPlayer->IsPlaying();
}

void P5_HeroSpecial::StopVoice() {
    if (_audioPlayer) _audioPlayer->Stop();
}

void P6_HeroResult::SetData(const DrawCardResultAniData& hero, const LoadDrawCardRes& art) {
    const Row<HeroBookSetting> book = hero.HeroBookXml;
    _new->Show(hero.IsNew());
    _nextNot->Show(!hero.IsNew());
    SetTotem(*_totemPic, art.GetHeroTotem(book));
    ShowOnly(_rares, BookRareIndex(hero));
    ShowOnly(_rareColors, BookRareIndex(hero));
    _name->text = book ? book->FullName : Text();
    for (const Handle<DrawPortrait>& portrait : _heroBodys) portrait->SetData(book, art.GetHeroAtlas(book));
    _playSound->SetAudio(book && hero.IsSSR() ? _draw_unit_rare : _draw_unit_normal);
}

void P7_HeroDebut::SetData(const DrawCardResultAniData& hero, const LoadDrawCardRes& art) {
    const Row<HeroBookSetting> book = hero.HeroBookXml;
    _heroPicObj->SetDataForDrawCard(book, art.GetHeroSkeleton(book), art.GetHeroAtlas(book));
    _heroPicObj->Object().SetPosition({hero.HeroSkeletonPicPos.X, hero.HeroSkeletonPicPos.Y, 0});
    _heroPicObj->Object().SetScale(hero.HeroSkeletonPicScore);
    _heroBodys->SetData(book, art.GetHeroAtlas(book));
    ShowOnly(_rares, BookRareIndex(hero));
    _name->text = book ? book->FullName : Text();
    _cv->text = book && !book->CV.IsEmpty() ? FormatString(kVoiceActor, book->CV) : Text();
    const Row<VoiceSetting> voice = hero.DebutVoice();
    _info->text = LinesOf(voice);
    _playVoiceClip = art.GetAudioClip(voice);
}

void P7_HeroDebut::StartSet() {
    if (_playVoiceClip) Service<AudioManager>().PlayVoice(_playVoiceClip);
    _screenNoteTwA->SetValue(0);
    _screenNoteTwA->Restart();
}

float P7_HeroDebut::NoteSeconds() const {
    return _screenNoteTwA->delay + _screenNoteTwA->duration;
}

}  // namespace game
