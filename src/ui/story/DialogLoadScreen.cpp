#include "ui/story/DialogLoadScreen.h"

#include "core/GData.h"
#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/SolidColorMask.h"
#include "core/Widgets.h"
#include "core/assets/Insist.h"
#include "core/loading/LoadingComment.h"
#include "engine/template/Template.h"
#include "rules/heroes/HeroBookExtention.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/Character.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(DialogLoadScreen, RoutineAmount, _loadingBar, _comment)

void DialogLoadScreen::Create(uint32_t dialogGroup, int cameraOverlayIndex, Action<> endBack) {
    Create(Format("{0}", dialogGroup), cameraOverlayIndex, std::move(endBack));
}

void DialogLoadScreen::Create(const Text& dialogGroup, int cameraOverlayIndex, Action<> endBack) {
    auto screen = Duplicate<DialogLoadScreen>(BuiltIn::Load<Template>("GUI/Loading/DialogLoadScreen"), GData::AlertCanvas);
    if (!screen) return endBack();
    screen->_dialogGroup = dialogGroup;
    screen->_cameraOverlayIndex = cameraOverlayIndex;
    screen->_endBack = std::move(endBack);
    screen->_back = EscapeManager::Entry(Action<>());
}

Routine DialogLoadScreen::OnStart() {
    UpdateProgress(0);
    _comment->text = RandomLoadingComment();

    co_await Start(CheckToLoad());  // a routine of its own, so that this one goes on if it fails
    if (_screenTemplate) {
        GData::PermanentControl->OutSoliderMask({this, &DialogLoadScreen::Loading});
    } else {
        DialogFinish();
    }
}

Routine DialogLoadScreen::CheckToLoad() {
    co_await ReadScript();
    if (!_dialogSettingContext) co_return;
    _needResourceInfo = _dialogSettingContext->GetNeedResourceInfo();
    auto load = AssetLoader::LoadAsync<Template>(ScreenPath);
    co_await Offer(load, ScreenPath);
    _screenHold = load.Hold();
    if (Asset<Template> file = load.GetAsset(); file && file->Root()->Get<DialogScreen>()) _screenTemplate = file;
}

Routine DialogLoadScreen::ReadScript() {
    Asset<TextAsset> shows, texts;
    co_await ReadFiles(_dialogGroup, shows, texts);
    if (!shows || !texts) co_return;
    _dialogSettingContext = std::make_shared<DialogSettingContext>();
    _dialogSettingContext->LoadShowSetting(shows);
    _dialogSettingContext->LoadTextSetting(texts);
}

void DialogLoadScreen::Loading() {
    _loadAsset = std::make_unique<LoadResourceManager>(RoutineAmount);
    _paths = InitDialogTypePath();
    _loadAsset->Load(this, GetDialogLoadInfo(Tables(), _paths, _needResourceInfo), {this, &DialogLoadScreen::LoadEnd},
                     {this, &DialogLoadScreen::UpdateProgress});
}

void DialogLoadScreen::UpdateProgress(float share) {
    _loadingBar->fill = share;
}

void DialogLoadScreen::LoadEnd() {
    UpdateProgress(1);
    OpenDialogWnd();
}

std::shared_ptr<DialogResourceManager> DialogLoadScreen::GetDialogResourceManager() const {
    auto resources = std::make_shared<DialogResourceManager>();
    SetResourceManager(Tables(), *_loadAsset, _needResourceInfo, *resources, _paths);
    return resources;
}

void DialogLoadScreen::OpenDialogWnd() {
    Handle<DialogScreen> screen = Duplicate<DialogScreen>(_screenTemplate);
    screen->DialogInfo = DialogInfo {.Settings = _dialogSettingContext,
                                     .ResourceManager = GetDialogResourceManager(),
                                     .AudioManager = Service<AudioManager>(),
                                     .PlayerName = Service<Character>().Name(),
                                     .SetFinishAction = {this, &DialogLoadScreen::DialogSetFinish},
                                     .FinishAction = {this, &DialogLoadScreen::DialogFinish},
                                     .CameraOverlayIndex = _cameraOverlayIndex};
    screen->Interrupted.Add({this, &DialogLoadScreen::Release});
}

void DialogLoadScreen::DialogSetFinish(Handle<DialogScreen> screen) {
    Hide();
    screen->StartShow();
}

void DialogLoadScreen::DialogFinish() {
    Release();
    _endBack();
    // The story has ended in the dark. A cover that closes now must do so at once, or what lies below would light up.
    if (auto mask = World::FindFirst<SolidColorMask>()) mask->IsAtOnce = true;
}

void DialogLoadScreen::Release() {
    if (_loadAsset) _loadAsset->ReleaseResource();
    _screenTemplate = {};
    _screenHold = {};
    _back = {};
    ReleaseUnused();
    Object().Destroy();
}

// The files of a script

static Asset<TextAsset> FileOf(const AssetLoader::LoadAssetOperation<TextAsset>& load, const Text& path) {
    if (!load.GetAsset()) Log::Warning("DialogXml Load Fail, Path = " + path);
    return load.GetAsset();
}

Routine DialogLoadScreen::ReadFiles(Text dialogGroup, Asset<TextAsset>& shows, Asset<TextAsset>& texts) {
    const Text showPath = Format(DialogXmlPath, dialogGroup, "dialog_show"), textPath = Format(DialogXmlPath, dialogGroup, "dialog_text");
    auto showLoad = AssetLoader::LoadAsync<TextAsset>(showPath), textLoad = AssetLoader::LoadAsync<TextAsset>(textPath);
    co_await Offer(showLoad, showPath);
    if (showLoad.GetAsset()) co_await Offer(textLoad, textPath);  // the player is asked only once
    shows = FileOf(showLoad, showPath);
    texts = FileOf(textLoad, textPath);
}

Routine DialogLoadScreen::AddDynamicCGs(uint32_t dialogGroup, Array<Text>& names) {
    const Text path = Format(DialogXmlPath, dialogGroup, "dialog_show");
    auto load = co_await AssetLoader::LoadAsync<TextAsset>(path);
    DialogSettingContext script;
    script.LoadShowSetting(FileOf(load, path));
    for (const Text& name : script.GetNeedResourceInfo().DynamicCGs) {
        if (!name.IsEmpty() && !names.Contains(name)) names.Add(name);
    }
}

// The paths of what a script names

Text DialogLoadScreen::DynamicCGPath(const Text& name) {
    return GameDefine::LoadDataPath("HCG/" + name + "/" + name);
}

namespace {

Text ScenarioPath(const Text& name) {
    return "Assets/Dialog/Scenarios/" + name + "/" + name;
}

// By `EmoticonType`, from `Like` on.
constexpr Text kMoods[] {"Mood_Like",      "Mood_Angry", "Mood_Happy", "Mood_Awkward", "Mood_Marvel", "Mood_Ques",
                         "Mood_Surprised", "Mood_Idea",  "Mood_Light", "Mood_Low",     "Mood_Shock",  "Mood_Upset",
                         "Mood_Shy",       "Mood_Note",  "Mood_Sleep", "Mood_Dot",     "Mood_Dizz",   "Mood_Revel",
                         "Mood_Cry",       "Mood_Smoke", "Mood_Sweat", "Mood_Look"};

Text HeroAtlasPath(Row<HeroBookSetting> book) {
    return GameDefine::HeroPicPath(HeroBookExtention::GetHeroPic(book));
}

/// Calls `visit(path, add, key)` for all assets but those of heroes, in the order of loading. `add` is the operation that takes the asset.
template <class F>
void VisitAssets(const DialogNeedResourceInfo& need, const DialogLoadScreen::TypePaths& paths, F visit) {
    using Resources = DialogResourceManager;
    auto byName = [&](const Array<Text>& names, auto add, Text (*pathOf)(const Text&)) {
        for (const Text& name : names) {
            if (!name.IsEmpty()) visit(pathOf(name), add, name);
        }
    };
    auto byKind = [&](const auto& kinds, auto add, const auto& pathOf) {
        for (auto kind : kinds) {
            if (pathOf.contains(kind)) visit(pathOf.at(kind), add, kind);
        }
    };
    byName(need.Voices, &Resources::AddVoice, GameDefine::DialogVoicePath);
    byKind(need.Situations, &Resources::AddSituationTemplate, paths.SituationTypeToPath);
    byName(need.Backgrounds, &Resources::AddBackgroundSprite, PicturePath);
    byName(need.Sounds, &Resources::AddSound, [](const Text& name) { return "Assets/" + name + ".mp3"; });
    byName(need.BGMs, &Resources::AddBGM, GameDefine::BGMPath);
    byName(need.BackgroundVoices, &Resources::AddBackgroundVoice, GameDefine::DialogVoicePath);
    byName(need.Effects, &Resources::AddEffect, GameDefine::LoadDataPath);
    byKind(need.SceneEnterEffects, &Resources::AddSceneEnterEffect, paths.SceneEnterToPath);
    byKind(need.SceneLeaveEffects, &Resources::AddSceneLeaveEffect, paths.SceneOutToPath);
    byKind(need.Emoticons, &Resources::AddEmoticon, paths.EmoticonsToPath);
    byName(need.DynamicCGs, &Resources::AddDynamicCG, DialogLoadScreen::DynamicCGPath);
    byName(need.Totems, &Resources::AddTotem, GameDefine::TotemPath);
}

template <class Key, class T>
using AddAsset = void (DialogResourceManager::*)(const Key&, const Asset<T>&);

/// How the loader knows a class of assets.
template <class T>
struct Loadable;
template <>
struct Loadable<Sprite> {
    static constexpr auto Kind = ResourceKind::Sprite;
    static constexpr auto Get = &LoadResourceManager::GetSprite;
};
template <>
struct Loadable<AudioClip> {
    static constexpr auto Kind = ResourceKind::AudioClip;
    static constexpr auto Get = &LoadResourceManager::GetAudioClip;
};
template <>
struct Loadable<Template> {
    static constexpr auto Kind = ResourceKind::SceneObject;
    static constexpr auto Get = &LoadResourceManager::GetSceneObject;
};

DialogHeroResourceInfo PicturesOf(Row<HeroBookSetting> book, const Array<Text>& faces, const LoadResourceManager& loader) {
    DialogHeroResourceInfo hero;
    hero.HeroBookSetting = book;
    if (!book) return hero;
    if (Asset<SpriteAtlas> atlas = loader.GetSpriteAtlas(HeroAtlasPath(book))) {
        hero.Body = atlas->Find(GameDefine::HeroPicBody);
        for (const Text& face : faces) {
            if (Asset<Sprite> picture = atlas->Find(face)) hero.AddFace(face, picture);
        }
    }
    if (Asset<SpriteAtlas> heads = loader.GetSpriteAtlas(DialogLoadScreen::HeroIconAtlasPath)) {
        hero.HeroIcon = heads->Find(HeroBookExtention::GetHeroPic(book));
    }
    return hero;
}

}  // namespace

DialogLoadScreen::TypePaths DialogLoadScreen::InitDialogTypePath() {
    using enum SceneSituationInfo::SituationType;
    TypePaths paths;
    paths.SituationTypeToPath = {{Dream, ScenarioPath("CircleGradients001")}, {Memories, ScenarioPath("Monochrome001")}};
    paths.SceneEnterToPath = {{SceneEnterInfo::TransitionsEffect::OpenEyes, ScenarioPath("EyesOpen001")}};
    paths.SceneOutToPath = {{SceneLeaveInfo::TransitionsEffect::CloseEyes, ScenarioPath("EyesClose001")}};
    for (uint8_t kind = 1; const Text& mood : kMoods) {
        paths.EmoticonsToPath[HeroEmoticonInfo::EmoticonType {kind}] = "Assets/Dialog/Mood/Template/" + mood;
        ++kind;
    }
    return paths;
}

Array<LoadResourceInfo> DialogLoadScreen::GetDialogLoadInfo(const GameSettingContext& settings, const TypePaths& paths,
                                                            const DialogNeedResourceInfo& need) {
    if (need.ResourceAmount() < 1) return Empty;
    Array<LoadResourceInfo> infos {{ResourceKind::SpriteAtlas, HeroIconAtlasPath}};
    for (const auto& [group, faces] : need.Heros) {
        if (Row<HeroBookSetting> book = settings.HeroBook.Find(group)) infos.Add({ResourceKind::SpriteAtlas, HeroAtlasPath(book)});
    }
    VisitAssets(need, paths,
                [&]<class Key, class T>(const Text& path, AddAsset<Key, T>, const Key&) { infos.Add({Loadable<T>::Kind, path}); });
    return infos;
}

void DialogLoadScreen::SetResourceManager(const GameSettingContext& settings, const LoadResourceManager& loader,
                                          const DialogNeedResourceInfo& need, DialogResourceManager& resourceManager,
                                          const TypePaths& paths) {
    for (const auto& [group, faces] : need.Heros) {
        const Row<HeroBookSetting> book = settings.HeroBook.Find(group);
        resourceManager.AddHeroLoadInfo(group, std::make_shared<DialogHeroResourceInfo>(PicturesOf(book, faces, loader)));
    }
    VisitAssets(need, paths, [&]<class Key, class T>(const Text& path, AddAsset<Key, T> add, const Key& key) {
        if (Asset<T> asset = (loader.*Loadable<T>::Get)(path)) (resourceManager.*add)(key, asset);
    });
}

}  // namespace game
