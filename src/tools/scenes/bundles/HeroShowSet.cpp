#include "tools/scenes/bundles/HeroShowSet.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/assets/AssetLoader.h"
#include "core/extensions/WordSprites.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "rules/heroes/HeroRows.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"

namespace game {

COMPONENT_FIELDS(HeroShowSet, _largeIcon, _battleIcon, _mediumIcon, _smallIcon, _heroSdTrans, _heroTrans, _heroPics, _noPic, _noSd,
                 _noSkeleton)

static Text IconsPath(std::string_view size) {
    return Format("Assets/Bundles/DirectLinkData/Hero/{0}/{0}.spriteatlas", size);
}

Routine HeroShowSet::LoadHeroToSet(Text heroPic) {
    Clear();
    Show();
    const std::pair<Handle<Image>, Text> icons[] {{_battleIcon, IconsPath("Battle")},
                                                  {_largeIcon, IconsPath("Large")},
                                                  {_mediumIcon, IconsPath("Medium")},
                                                  {_smallIcon, IconsPath("Small")}};
    std::vector<AssetLoader::LoadAssetOperation<SpriteAtlas>> atlases;
    for (const auto& [icon, path] : icons) atlases.push_back(AssetLoader::LoadAsync<SpriteAtlas>(path));
    atlases.push_back(AssetLoader::LoadAsync<SpriteAtlas>(GameDefine::HeroPicPath(heroPic)));
    auto figure = AssetLoader::LoadAsync<Template>(GameDefine::HeroSDPath(heroPic));
    auto moving = AssetLoader::LoadAsync<Template>(GameDefine::HeroSkeletonPath(heroPic));
    for (const auto& atlas : atlases) _holds.push_back(atlas.Hold());
    _holds.push_back(figure.Hold());
    _holds.push_back(moving.Hold());

    for (const auto& atlas : atlases) co_await atlas;
    co_await figure;
    co_await moving;
    for (size_t i = 0; i < std::size(icons); ++i) SetSprite(icons[i].first, atlases[i].GetAsset(), heroPic);
    ShowPicture(heroPic, atlases.back().GetAsset());
    const Handle<RigView> small = ShowModel(figure.GetAsset(), _heroSdTrans);
    if (small) SkeletonMaterialReplacement::EnableOn(*small);
    _noSd->Show(!small);
    _noSkeleton->Show(!ShowModel(moving.GetAsset(), _heroTrans));
}

void HeroShowSet::Clear() {
    _holds.clear();
    _heroSdTrans->DestroyChildrenObjects();
    _heroTrans->DestroyChildrenObjects();
    for (const Handle<Image>& image : {_largeIcon, _battleIcon, _mediumIcon, _smallIcon, _heroPics[0], _heroPics[1]})
        SetSprite(image, {}, "");
    for (const Handle<SceneObject>& marker : {_noPic, _noSd, _noSkeleton}) marker->Hide();
}

void HeroShowSet::ShowPicture(const Text& heroPic, const Asset<SpriteAtlas>& atlas) {
    _noPic->Show(!atlas);
    SetSprite(_heroPics[0], atlas, GameDefine::HeroPicBody, {.NativeSize = true});
    const bool hasFace = SetSprite(_heroPics[1], atlas, GameDefine::HeroPicDefaultFace, {.NativeSize = true});
    for (const Row<HeroBookSetting>& book : Tables().HeroBook) {
        if (Format("{0}", book->HeroPicId) != heroPic) continue;
        if (hasFace) _heroPics[1]->Object().SetPosition({book->FaceX, book->FaceY, 0});
        return;
    }
}

Handle<RigView> HeroShowSet::ShowModel(const Asset<Template>& model, const Handle<SceneObject>& holder) {
    const Handle<RigView> copy = Duplicate<RigView>(model, holder);
    if (!copy) return {};
    copy->Object().SetLayerBelow(holder->Layer());
    copy->Play(HeroPicObj::fpName, true);
    return copy;
}

}  // namespace game
