#include "ui/home/display/DisplayCards.h"

#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "settings/SmallRows.h"
#include "state/managers/HeroManager.h"
#include "ui/home/display/MainWndAniSetHcgWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(DisplayCard, _btn, _setBtn, _heroPicObj, _bg, _selectObj, _labelObj, _labelText)
COMPONENT_FIELDS(MainWndAniSetObj, _bgAtlas, _spriteMask, _emptyObj, _numberText, _spriteMaskChangeYScale)
COMPONENT_FIELDS(MainWndAniSetSubObj, _animatedTag)

static constexpr uint32_t kOwnLayout = 4572;

Routine CgThumbnails::Load(Text name) {
    if (_atlases.contains(name)) co_return;
    auto load = co_await AssetLoader::LoadAsync<SpriteAtlas>(GameDefine::LoadDataPath("HCG_Thumbnail/" + name + "/" + name));
    _atlases[name] = {load.GetAsset(), load.Hold()};
}

Asset<Sprite> CgThumbnails::Find(const HeroVariant& cg) const {
    auto loaded = _atlases.find(cg.CgName());
    if (loaded == _atlases.end() || !loaded->second.Atlas) return nullptr;
    // "0101" in a picture's name marks the first action. An empty mark fits each.
    const Text mark = cg.CgAction() < 0 ? Text() : Format("010{0}", int64_t {cg.CgAction()} + 1);
    for (const Asset<Sprite>& sprite : loaded->second.Atlas->All()) {
        if (sprite->Name.Contains(mark)) return sprite;
    }
    return nullptr;
}

void DisplayCard::OnCreated() {
    using enum MainWndAniSetWnd::SetObjActionType;
    _btn->Click.Add({this, [this] { _click(Select, _setIndex); }});
    _setBtn->Click.Add({this, [this] { _click(Set, _setIndex); }});
}

void DisplayCard::Init(int32_t setIndex, std::shared_ptr<const CgThumbnails> thumbnails, Click click) {
    _setIndex = setIndex;
    _thumbnails = std::move(thumbnails);
    _click = std::move(click);
    _heroPicObj->SetSkeletonOffset(false);
}

void DisplayCard::Draw(const HeroVariant& hero, const Asset<Sprite>& background, const Text& label) {
    Ref<HeroData> owned = Service<HeroManager>().GetHero(hero.HeroId);
    _heroPicObj->UseFaceMask = owned && owned->FaceMaskUse;
    _heroPicObj->SetData(hero.IsCg() ? 0 : hero.HeroId, hero.IsAnimated());
    _setBtn->Show(!hero.IsCg());
    _bg->sprite = hero.IsCg() ? _thumbnails->Find(hero) : background;
    _bg->Show(bool(_bg->sprite));
    _labelText->text = hero.IsCg() ? MainWndAniSetHcgWnd::ActionName(hero.CgAction()) : label;
    _labelObj->Show(!_labelText->text.IsEmpty());
}

void MainWndAniSetObj::SetData(Ref<MainWndAniSetData> data) {
    _data = std::move(data);
    _numberText->text = Format("{0}", _data->SetId + 1);
    SetHero(HeroVariant::Of(*_data));
}

void MainWndAniSetObj::SetBg(uint32_t mainBgId, bool useFull) {
    _data->MainBgId = mainBgId;
    _data->MainBgFull = useFull;
    UpdateShow();
}

void MainWndAniSetObj::SetHero(const HeroVariant& hero) {
    if (hero.HeroId != _data->HeroId) _data->HeroSets = nullptr;
    _data->HeroId = hero.HeroId;
    _data->AniSetType = hero.AniSetType;
    _data->AniSetPar = hero.AniSetPar;
    if (hero.IsCg()) return SetBg(0, /*useFull=*/false);
    UpdateShow();
}

void MainWndAniSetObj::UpdateShow() {
    Row<MainBgSetting> background = Tables().MainBg.Find(_data->MainBgId);
    Draw(HeroVariant::Of(*_data), background ? _bgAtlas->Find(background->BgPic) : nullptr,
         HasOwnLayout(*_data) ? GetString(kOwnLayout) : Text());
    _emptyObj->Show(_data->HeroId == 0);

    if (!_maskSize) _maskSize = _spriteMask->Size();
    const float cut = HasLabel() ? _spriteMaskChangeYScale : 0;
    _spriteMask->SetSize({_maskSize->X, _maskSize->Y - cut});
    _spriteMask->SetPosition({0, cut / 2, 0});
}

void MainWndAniSetSubObj::SetData(const HeroVariant& hero) {
    Draw(hero, nullptr, {});
    _animatedTag->Show(hero.IsAnimated());
}

}  // namespace game
