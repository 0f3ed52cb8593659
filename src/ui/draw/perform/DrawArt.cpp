#include "ui/draw/perform/DrawArt.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "libs/utilities/Probability.h"
#include "protocol/DrawCards.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"

namespace game {

namespace {

Array<Row<VoiceSetting>> VoicesOf(uint32_t heroId, VoiceUse use) {
    Array<Row<VoiceSetting>> voices = Tables().Voice.Find(heroId);
    voices.RemoveIf([&](Row<VoiceSetting> voice) { return voice->Use != use; });
    return voices;
}

bool UsesFaceMask(Row<HeroBookSetting> book) {
    const Ref<HeroData> owned = Service<HeroManager>().GetHero(book->Id);
    return book->HaveFaceMask && owned && owned->FaceMaskUse;
}

Text HeroPicAtlasPath(Row<HeroBookSetting> book) {
    return GameDefine::HeroPicPath(HeroBookExtention::GetHeroPic(book, UsesFaceMask(book)));
}

Text HeroPicSkeletonPath(Row<HeroBookSetting> book) {
    return GameDefine::HeroSkeletonPath(HeroBookExtention::GetHeroSkeletonPic(book, UsesFaceMask(book)));
}

/// "x/y/scale"; anything else changes nothing.
void ReadPlacement(const Text& text, DrawCardResultAniData& hero) {
    const Array<Text> parts = text.Split("/");
    float x, y, scale;
    if (parts.Count() < 3 || !TryParse(parts[0], x) || !TryParse(parts[1], y) || !TryParse(parts[2], scale)) return;
    hero.HeroSkeletonPicPos = {x, y};
    hero.HeroSkeletonPicScore = {scale, scale, 1};
}

}  // namespace

bool IsHero(const Ref<DrawCardResultData>& result) {
    return result && result->DataType == DrawCardResultDataType::Hero;
}

DrawCardResultAniData DrawCardResultAniData::Of(const Ref<DrawCardResultData>& result, size_t resultCount) {
    if (!IsHero(result)) return {};
    DrawCardResultAniData hero {.DrawResult = result, .HeroBookXml = Tables().HeroBook.Find(result->DataId), .SPKey = result->PickUpHero};
    if (Row<HeroSetting> row = Tables().Hero.Find(result->DataId)) hero.Rare = row->Rare;
    if (hero.HeroBookXml) ReadPlacement(hero.HeroBookXml->DrawSkeletonPicPar, hero);
    hero.TransSSR = resultCount > 2 && hero.IsSSR() && !hero.SPKey && Probability::GetRandomInt(1, 100) > 50;
    return hero;
}

bool DrawCardResultAniData::IsNew() const {
    return DrawResult && DrawResult->IsNew;
}

Row<VoiceSetting> DrawCardResultAniData::SpecialVoice() const {
    const Array<Row<VoiceSetting>> voices = VoicesOf(DrawResult->DataId, VoiceUse::Login);
    return voices.IsEmpty() ? nullptr : voices.First();
}

Row<VoiceSetting> DrawCardResultAniData::DebutVoice() const {
    const Array<Row<VoiceSetting>> voices = VoicesOf(DrawResult->DataId, VoiceUse::DrawCard);
    return voices.IsEmpty() ? nullptr : voices[voices.Count() > 1 ? 1 : 0];
}

void LoadDrawCardRes::LoadResource(const Handle<Component>& host, const Ref<M2C_DrawCard>& protocol, Action<> loadEndBack) {
    Array<LoadResourceInfo> art;
    std::set<uint32_t> heroes;  // each load takes a frame, and chests can hold hundreds of the same
    for (const Ref<DrawCardResultData>& result : protocol->DrawResults) {
        const Row<HeroBookSetting> book = IsHero(result) ? Tables().HeroBook.Find(result->DataId) : nullptr;
        if (!book || !heroes.insert(book->Id).second) continue;
        art.Add({ResourceKind::SpriteAtlas, HeroPicAtlasPath(book)});
        if (book->HaveSkeleton) art.Add({ResourceKind::SceneObject, HeroPicSkeletonPath(book)});
        Array<Row<VoiceSetting>> voices = VoicesOf(book->Id, VoiceUse::DrawCard);
        if (Row<VoiceSetting> special = DrawCardResultAniData {.DrawResult = result}.SpecialVoice()) voices.Add(special);
        for (Row<VoiceSetting> voice : voices) art.Add({ResourceKind::AudioClip, GameDefine::VoicePath(voice->VoiceFile)});
        art.Add({ResourceKind::Sprite, GameDefine::TotemPath(book->TotemIconName)});
    }
    _loadAsset.Load(host, art, std::move(loadEndBack), {});
}

Asset<SpriteAtlas> LoadDrawCardRes::GetHeroAtlas(Row<HeroBookSetting> book) const {
    return book ? _loadAsset.GetSpriteAtlas(HeroPicAtlasPath(book)) : nullptr;
}

Asset<Template> LoadDrawCardRes::GetHeroSkeleton(Row<HeroBookSetting> book) const {
    return book ? _loadAsset.GetSceneObject(HeroPicSkeletonPath(book)) : nullptr;
}

Asset<Sprite> LoadDrawCardRes::GetHeroTotem(Row<HeroBookSetting> book) const {
    return book ? _loadAsset.GetSprite(GameDefine::TotemPath(book->TotemIconName)) : nullptr;
}

Asset<AudioClip> LoadDrawCardRes::GetAudioClip(Row<VoiceSetting> voice) const {
    return voice ? _loadAsset.GetAudioClip(GameDefine::VoicePath(voice->VoiceFile)) : nullptr;
}

}  // namespace game
