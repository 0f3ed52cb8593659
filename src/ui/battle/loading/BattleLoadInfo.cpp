#include "ui/battle/loading/BattleLoadInfo.h"

#include "core/GameDefine.h"
#include "core/LogManager.h"
#include "core/Tables.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "engine/template/Template.h"
#include "libs/utilities/Format.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroBookExtention.h"
#include "state/managers/HeroManager.h"

namespace game {

namespace {

constexpr Text kTomb = "de01";

/// The effects that every unit may show, and their folders.
constexpr std::pair<Array<Asset<Template>> BattleLoadInfo::*, std::string_view> kSharedEffects[] {
    {&BattleLoadInfo::DeadEffects, "dead01"},
    {&BattleLoadInfo::RebornEffects, "revival01"},
    {&BattleLoadInfo::PositiveHits, "1"},
    {&BattleLoadInfo::NegativeHits, "2"}};

Text PictureOf(const BattleUnit& unit) {
    const Text name = unit.IsHero ? HeroBookExtention::GetHeroPic(Tables().HeroBook.Find(unit.Id)) : Text();
    return name.IsEmpty() ? Format("{0}", unit.PicId) : name;
}

}  // namespace

BattleLoadUnit::BattleLoadUnit(const BattleUnit& unit)
    : _skeletonPath(GameDefine::HeroSDPath(Format("{0}", unit.SDPicId))), _heroPicAtlasPath(GameDefine::HeroPicPath(PictureOf(unit))) {
    for (Row<VoiceSetting> voice :
         Service<HeroManager>().GetVoiceXmls(unit.VoiceId, {VoiceUse::Choose, VoiceUse::Hit, VoiceUse::BattleWin})) {
        AddVoice(voice->Use, voice->VoiceFile);
    }
    if (!unit.DebutPath.IsEmpty()) _debutPath = GameDefine::LoadDataPath(unit.DebutPath);
}

void BattleLoadUnit::AddVoice(VoiceUse use, const Text& voiceFile) {
    _voicePaths[use] = GameDefine::VoicePath(voiceFile);
}

Array<LoadResourceInfo> BattleLoadUnit::GetLoadResourceInfos() const {
    Array<LoadResourceInfo> infos {{ResourceKind::SceneObject, _skeletonPath}, {ResourceKind::SpriteAtlas, _heroPicAtlasPath}};
    for (const auto& [use, path] : _voicePaths) infos.Add({ResourceKind::AudioClip, path});
    if (!_debutPath.IsEmpty()) infos.Add({ResourceKind::SceneObject, _debutPath});
    return infos;
}

void BattleLoadUnit::ResourceLink(const LoadResourceManager& loaded) {
    SkeletonSD = loaded.GetSceneObject(_skeletonPath);
    HeroPicAtlas = loaded.GetSpriteAtlas(_heroPicAtlasPath);
    DebutTimelineObj = loaded.GetSceneObject(_debutPath);
    for (const auto& [use, path] : _voicePaths) _voices[use] = loaded.GetAudioClip(path);
}

Asset<AudioClip> BattleLoadUnit::GetVoice(VoiceUse use) const {
    auto found = _voices.find(use);
    return found == _voices.end() ? nullptr : found->second;
}

void BattleLoadUnit::ReleaseResource() {
    SkeletonSD = DebutTimelineObj = {};
    HeroPicAtlas = {};
    _voices.clear();
}

void BattleLoadInfo::AddBGM(const Array<Text>& bgms) {
    for (const Text& name : bgms) {
        if (!name.IsEmpty() && !_bgmNames.Contains(name)) _bgmNames.Add(name);
    }
}

void BattleLoadInfo::AddUnit(const Ref<BattleUnit>& unit) {
    if (!unit || unit->Id == 0) return;
    auto known = std::ranges::find(_battleLoadUnits, unit->Id, [](const auto& entry) { return entry.first; });
    if (known == _battleLoadUnits.end()) known = &_battleLoadUnits.Emplace(unit->Id, std::make_shared<BattleLoadUnit>(*unit));
    _units[unit->UniqueId] = known->second;
}

void BattleLoadInfo::AddUnits(const Array<Ref<BattleUnit>>& units) {
    for (const Ref<BattleUnit>& unit : units) AddUnit(unit);
}

void BattleLoadInfo::StartLoad(const Handle<Component>& host, Action<> loadEndAction, Action<float> updateProgressAction) {
    if (!_loadManager) return LogManager::LogWarning("Plesase InitializeLoadManager");
    _loadManager->Load(host, GetLoadResourceInfos(), std::move(loadEndAction), std::move(updateProgressAction));
}

Array<LoadResourceInfo> BattleLoadInfo::GetLoadResourceInfos() const {
    Array<LoadResourceInfo> infos;
    for (const auto& [id, kind] : _battleLoadUnits) infos.AddRange(kind->GetLoadResourceInfos());
    for (const Text& name : _bgmNames) infos.Add({ResourceKind::AudioClip, GameDefine::BGMPath(name)});
    infos.Add({ResourceKind::SceneObject, GameDefine::HeroSDPath(kTomb)});
    for (auto [field, folder] : kSharedEffects) infos.Add({ResourceKind::MultiSceneObject, GameDefine::BuffPath(Text(folder))});
    return infos;
}

void BattleLoadInfo::ResourceLink() {
    for (const auto& [id, kind] : _battleLoadUnits) kind->ResourceLink(*_loadManager);
    for (const Text& name : _bgmNames) _bgms[name] = _loadManager->GetAudioClip(GameDefine::BGMPath(name));
    DeadUnitObject = _loadManager->GetSceneObject(GameDefine::HeroSDPath(kTomb));
    for (auto [field, folder] : kSharedEffects) this->*field = _loadManager->GetMultiSceneObject(GameDefine::BuffPath(Text(folder)));
}

Asset<AudioClip> BattleLoadInfo::GetBGM(const Text& name) const {
    auto found = _bgms.find(name);
    return found == _bgms.end() ? nullptr : found->second;
}

std::shared_ptr<BattleLoadUnit> BattleLoadInfo::GetUnit(const Guid& uniqueId) const {
    auto found = _units.find(uniqueId);
    return uniqueId.IsEmpty() || found == _units.end() ? nullptr : found->second;
}

void BattleLoadInfo::ReleaseResource() {
    for (const auto& [id, kind] : _battleLoadUnits) kind->ReleaseResource();
    if (_loadManager) _loadManager->ReleaseResource();
    *this = {};
}

Routine BuffLoader::LoadBuff(Text path, LoadEnd loadEndAction) {
    if (auto loaded = _buffObjects.find(path); loaded != _buffObjects.end()) co_return loadEndAction(loaded->second);
    auto [waiting, isFirst] = _waitLoads.try_emplace(path);
    waiting->second.Add(std::move(loadEndAction));
    if (!isFirst) co_return;

    auto load = co_await AssetLoader::LoadAllAsync<Template>(path);
    std::shared_ptr<const BuffObject> object;
    if (Array<Asset<Template>> templates = load.GetAllAssets(); !templates.IsEmpty()) {
        object = std::make_shared<BuffObject>(path, std::move(templates), load.Hold());
        _buffObjects[path] = object;
    }
    const auto callers = _waitLoads.extract(path);
    for (const LoadEnd& end : callers.mapped()) end(object);
}

}  // namespace game
