#pragma once

#include "core/assets/LoadResourceManager.h"
#include "rules/heroes/HeroRows.h"

namespace game {

class BattleUnit;

/// The assets that all units with the same `Id` share.
class BattleLoadUnit {
public:
    explicit BattleLoadUnit(const BattleUnit& unit);

    // Empty for what was not loaded.
    Asset<Template> SkeletonSD, DebutTimelineObj;
    Asset<SpriteAtlas> HeroPicAtlas;
    Asset<AudioClip> GetVoice(VoiceUse use) const;
    const Text& SkeletonSDPath() const { return _skeletonPath; }

    void AddVoice(VoiceUse use, const Text& voiceFile);
    Array<LoadResourceInfo> GetLoadResourceInfos() const;
    void ResourceLink(const LoadResourceManager& loaded);
    void ReleaseResource();

private:
    Text _skeletonPath, _heroPicAtlasPath, _debutPath;
    std::map<VoiceUse, Text> _voicePaths;
    std::map<VoiceUse, Asset<AudioClip>> _voices;
};

/// The assets of a battle's units and its music. Add these, let `BattleLoadScreen` load them, and then read the fields.
class BattleLoadInfo final {
public:
    Asset<Template> DeadUnitObject;
    Array<Asset<Template>> DeadEffects, RebornEffects, PositiveHits, NegativeHits;

    void AddBGM(const Array<Text>& bgms);
    void AddUnit(const Ref<BattleUnit>& unit);
    void AddUnits(const Array<Ref<BattleUnit>>& units);

    /// Needed before `StartLoad`.
    void InitializeLoadManager(int routineAmount) { _loadManager = std::make_unique<LoadResourceManager>(routineAmount); }
    void StartLoad(const Handle<Component>& host, Action<> loadEndAction, Action<float> updateProgressAction);
    Array<LoadResourceInfo> GetLoadResourceInfos() const;
    /// After the load: puts the loaded assets into the fields.
    void ResourceLink();

    Asset<AudioClip> GetBGM(const Text& name) const;
    /// Null for a unit that was not added.
    std::shared_ptr<BattleLoadUnit> GetUnit(const Guid& uniqueId) const;
    void ReleaseResource();

private:
    std::unique_ptr<LoadResourceManager> _loadManager;
    Array<std::pair<uint32_t, std::shared_ptr<BattleLoadUnit>>> _battleLoadUnits;  // by their `Id`, in the order of loading
    std::map<Guid, std::shared_ptr<BattleLoadUnit>> _units;
    Array<Text> _bgmNames;
    std::map<Text, Asset<AudioClip>> _bgms;
};

/// Loads the effects of buffs when they are first needed, each once.
class BuffLoader final : public Owner {
public:
    struct BuffObject {
        Text Path;
        Array<Asset<Template>> Templates;
        AssetHold Hold;
    };
    /// Gets null when there is nothing at the path; the next call then tries again.
    using LoadEnd = Action<std::shared_ptr<const BuffObject>>;

    Routine LoadBuff(Text path, LoadEnd loadEndAction);
    void ReleaseResource() { _buffObjects.clear(); }

private:
    std::map<Text, Array<LoadEnd>> _waitLoads;
    std::map<Text, std::shared_ptr<const BuffObject>> _buffObjects;
};

}  // namespace game
