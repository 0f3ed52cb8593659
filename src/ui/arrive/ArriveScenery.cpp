/*
 * Dresses an event window from an ArriveLook, fetching each asset by path through the callback of
 * the window. The background is either a template, copied into the scene as _bgObj, or a picture
 * set on _backgroundPic. _bgObjPath remembers which path was used, so a repeated SetData keeps the
 * copy it has. UpdateBg has to run before the hero is placed, because the hero's depth is read
 * from the new background.
 */
#include "ui/arrive/ArriveScenery.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/screen/ScreenSets.h"
#include "engine/scene/Duplicate.h"
#include "engine/template/Template.h"
#include "ui/arrive/HeroPicShowObj.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(ArriveScenery, _backgroundPic, _logoPic, _timeVal, _heroPicShowObj)

static void ShowPicture(Image& image, const Asset<Sprite>& picture) {
    image.sprite = picture;
    image.Show(bool(picture));
}

Text ArriveLook::BackgroundPath() const {
    return IsTemplateName(Background) ? GameDefine::LoadDataPath(Background) : PicturePath(Background);
}

Text ArriveLook::LogoPath() const {
    return PicturePath(Logo);
}

void ArriveScenery::SetData(const ArriveLook& look, const FindAsset& find) {
    UpdateBg(look, find);
    if (_logoPic) ShowPicture(*_logoPic, Asset<Sprite>::From(find(look.LogoPath())));
    if (_timeVal) _timeVal->text = look.Period;
    if (!_heroPicShowObj) return;
    const Handle<SceneObject> heroPlace = _bgObj ? _bgObj->Child("PIC") : nullptr;
    // The depth comes from the template's child PIC; a plain picture, or a template without that
    // child, gives -1.
    _heroPicShowObj->BgSetToHeroPosZ(heroPlace ? heroPlace->Position().Z : -1);
    _heroPicShowObj->SetData(look.HeroId);
}

void ArriveScenery::UpdateBg(const ArriveLook& look, const FindAsset& find) {
    const Text path = look.BackgroundPath();
    // Only a template's copy is kept. For a picture _bgObj is null, so the sprite is fetched and
    // set again.
    if (_bgObj && path == _bgObjPath) return;
    if (_bgObj) _bgObj->Destroy();
    _bgObjPath = path;
    const AnyAsset background = find(path);
    const Asset<Template> scenery = Asset<Template>::From(background);
    _bgObj = scenery ? Duplicate(scenery->Root(), _backgroundPic->Object().Parent()) : nullptr;
    if (_bgObj) {
        _bgObj->MoveToFirst();
        _bgObj->Add<ScreenImageScaleSet>();
    }
    ShowPicture(*_backgroundPic, Asset<Sprite>::From(background));
}

Asset<Sprite> ArriveScenery::GetBg() const {
    const Handle<Image> image = _bgObj ? _bgObj->Below<Image>() : nullptr;
    // While a template without a usable image is shown, _backgroundPic holds no sprite either, so
    // the result is empty.
    return image && image->sprite ? image->sprite : _backgroundPic->sprite;
}

}  // namespace game
