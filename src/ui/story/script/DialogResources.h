#pragma once

#include "engine/assets/Asset.h"
#include "state/OrderedMap.h"
#include "ui/story/script/StepInfos.h"

namespace game {

struct HeroBookSetting;

/// What the steps of a script name: each thing once, in the order of its first use.
struct DialogNeedResourceInfo {
    OrderedMap<uint32_t, Array<Text>> Heros;  // with their faces
    Array<Text> Voices;
    Array<SceneSituationInfo::SituationType> Situations;
    Array<Text> Backgrounds, Sounds, BGMs, BackgroundVoices, Effects;
    Array<SceneEnterInfo::TransitionsEffect> SceneEnterEffects;
    Array<SceneLeaveInfo::TransitionsEffect> SceneLeaveEffects;
    bool HaveSceneShakeFallEffect = false;
    Array<HeroEmoticonInfo::EmoticonType> Emoticons;
    Array<Text> DynamicCGs, Totems;

    uint32_t ResourceAmount() const {
        auto count = [](const auto&... lists) { return (lists.Count() + ...); };
        return HaveSceneShakeFallEffect + count(Heros, Voices, Situations, Backgrounds, Sounds, BGMs, BackgroundVoices, Effects,
                                                SceneEnterEffects, SceneLeaveEffects, Emoticons, DynamicCGs, Totems);
    }
};

/// The pictures of one hero.
struct DialogHeroResourceInfo {
    Row<game::HeroBookSetting> HeroBookSetting;
    Asset<Sprite> Body;
    std::map<Text, Asset<Sprite>> Faces;
    Asset<Sprite> HeroIcon;

    void AddFace(const Text& faceId, const Asset<Sprite>& pic) {
        if (!faceId.IsEmpty()) Faces[faceId] = pic;
    }
    Asset<Sprite> GetFace(const Text& faceId) const {
        auto face = Faces.find(faceId);
        return face == Faces.end() ? nullptr : face->second;
    }
};

/// The loaded assets of one story, by the names and kinds that its steps give. What is not there is empty.
class DialogResourceManager {
// A pair of operations and the map behind them.
#define SHELF(Add, Get, shelf, Key, Thing)                               \
public:                                                                  \
    void Add(const Key& key, const Thing& thing) { shelf[key] = thing; } \
    Thing Get(const Key& key) const {                                    \
        auto found = shelf.find(key);                                    \
        return found == shelf.end() ? Thing() : found->second;           \
    }                                                                    \
                                                                         \
private:                                                                 \
    std::map<Key, Thing> shelf;

    SHELF(AddHeroLoadInfo, GetHeroLoadInfo, _heroes, uint32_t, std::shared_ptr<const DialogHeroResourceInfo>)
    SHELF(AddVoice, GetVoice, _voices, Text, Asset<AudioClip>)
    SHELF(AddSituationTemplate, GetSituationTemplate, _situations, SceneSituationInfo::SituationType, Asset<Template>)
    SHELF(AddBackgroundSprite, GetBackground, _backgrounds, Text, Asset<Sprite>)
    SHELF(AddSound, GetSound, _sounds, Text, Asset<AudioClip>)
    SHELF(AddBGM, GetBGM, _bgms, Text, Asset<AudioClip>)
    SHELF(AddBackgroundVoice, GetBackgroundVoice, _backgroundVoices, Text, Asset<AudioClip>)
    SHELF(AddEffect, GetEffect, _effects, Text, Asset<Template>)
    SHELF(AddSceneEnterEffect, GetSceneEnterEffect, _sceneEnterEffects, SceneEnterInfo::TransitionsEffect, Asset<Template>)
    SHELF(AddSceneLeaveEffect, GetSceneLeaveEffect, _sceneLeaveEffects, SceneLeaveInfo::TransitionsEffect, Asset<Template>)
    SHELF(AddEmoticon, GetEmoticon, _emoticons, HeroEmoticonInfo::EmoticonType, Asset<Template>)
    SHELF(AddDynamicCG, GetDynamicCG, _dynamicCGs, Text, Asset<Template>)
    SHELF(AddTotem, GetTotem, _totems, Text, Asset<Sprite>)
#undef SHELF

public:
    /// What falls during a `Fall` shake. No story loads one.
    Asset<Template> SceneShakeFallEffect;
};

}  // namespace game
