#pragma once

#include "core/assets/LoadResourceManager.h"
#include "protocol/DrawCards.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

struct HeroBookSetting;
struct VoiceSetting;

bool IsHero(const Ref<DrawCardResultData>& result);

/// One result of a draw, as the performance needs it. `DrawResult` is null for anything but a hero.
struct DrawCardResultAniData {
    Ref<DrawCardResultData> DrawResult;
    Row<HeroBookSetting> HeroBookXml;
    Vector2 HeroSkeletonPicPos;
    Vector3 HeroSkeletonPicScore = Vector3::One;  // the scale
    RareType Rare = RareType::R;
    bool TransSSR = false;  // an SSR whose key first looks like that of an SR
    bool SPKey = false;     // the banner features the hero

    static DrawCardResultAniData Of(const Ref<DrawCardResultData>& result, size_t resultCount);
    bool IsNew() const;
    bool IsSSR() const { return Rare == RareType::SSR; }
    bool HaveP5() const { return IsSSR() && IsNew(); }
    // What the hero says in the special scene, and at the debut. Either may be null.
    Row<VoiceSetting> SpecialVoice() const;
    Row<VoiceSetting> DebutVoice() const;
};

/// Loads and keeps the pictures and voices of a reply's heroes, so that no phase has to wait.
class LoadDrawCardRes {
public:
    /// `loadEndBack` runs even if something is missing.
    void LoadResource(const Handle<Component>& host, const Ref<M2C_DrawCard>& protocol, Action<> loadEndBack);
    // Empty without a row, and if it was not loaded. Atlas and skeleton show the face mask if the hero wears it.
    Asset<SpriteAtlas> GetHeroAtlas(Row<HeroBookSetting> book) const;
    Asset<Template> GetHeroSkeleton(Row<HeroBookSetting> book) const;
    Asset<Sprite> GetHeroTotem(Row<HeroBookSetting> book) const;
    Asset<AudioClip> GetAudioClip(Row<VoiceSetting> voice) const;
    void UnloadAssetBundle() { _loadAsset.ReleaseResource(); }

private:
    LoadResourceManager _loadAsset {4};
};

}  // namespace game
