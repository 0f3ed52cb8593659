#include "core/language/LanguageController.h"

#include "core/Game.h"
#include "core/ServerOption.h"
#include "engine/prefs/Prefs.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/GameSettingContext.h"

namespace game {

namespace {

/// Folders that hold a folder for each language.
struct JsonPathObj {
    Array<Text> Pathes;
    RECORD(JsonPathObj)
};

// A broken row costs the choice of languages, not the start.
template <class T>
T ReadEnvironment(EnvironmentVariableDefine define) {
    Row<EnvironmentVariableSetting> row = Service<GameSettingContext>().EnvironmentVariable.Find(define);
    try {
        if (row) return FromJson<T>(row->Value);
        Log::Warning(Format("The environment variable {0} is missing.", define));
    } catch (const FormatError& error) {
        Log::Warning(Format("The environment variable {0} cannot be read: {1}", define, error.Message()));
    }
    return {};
}

}  // namespace

RECORD_FIELDS("JsonPathObj", JsonPathObj, Pathes)
RECORD_FIELDS("LanguageOption", LanguageController::LanguageOption, Key, ShowName, Font1, Font1LineSpacing, Font2, Font2LineSpacing)
RECORD_FIELDS("LanguageOptionSet", LanguageController::LanguageOptionSet, Options)
COMPONENT_FIELDS(LanguageController)
static const AutoInjectService<LanguageController> service;

void LanguageController::InitLanguage() {
    _selectLanguageKey = Prefs::GetText(_languageKeyPlayerPrefs, ServerOption::Instance->DefaultLanguage());
}

bool LanguageController::FallBackToOwn() {
    const Text own = ServerOption::Instance->DefaultLanguage();
    if (own == _selectLanguageKey) return false;
    Log::Warning(Format("There are no tables in the language '{0}'.", _selectLanguageKey));
    _selectLanguageKey = own;
    return true;
}

bool LanguageController::SetLanguageKey(const Text& key) {
    if (key == _selectLanguageKey) return true;
    if (!FindOption(key)) return false;
    Prefs::SetText(_languageKeyPlayerPrefs, key);
    _selectLanguageKey = key;
    return true;
}

LanguageController::LanguageOptionSet LanguageController::LanguageOptions() const {
    return ReadEnvironment<LanguageOptionSet>(EnvironmentVariableDefine::LanguageOption);
}

std::optional<LanguageController::LanguageOption> LanguageController::FindOption(const Text& key) const {
    for (const LanguageOption& option : LanguageOptions().Options) {
        if (option.Key == key) return option;
    }
    return {};
}

void LanguageController::Initialize() {
    InitializeForDialogTest();
    ClearCatch();
}

void LanguageController::InitializeForDialogTest() {
    _checkPaths = ReadEnvironment<JsonPathObj>(EnvironmentVariableDefine::LanguageSetForBundlePathes).Pathes;
}

Text LanguageController::BundlePathCheck(const Text& assetPath) const {
    for (const Text& folder : _checkPaths) {
        if (!folder.IsEmpty() && assetPath.Contains(folder)) return assetPath.Replace(folder, folder + _selectLanguageKey + "/");
    }
    return assetPath;
}

void LanguageController::ClearCatch() {
    _opt = {};
    _font1 = {};
    _font2 = {};
    _picTextAtlas = {};
    _picTextAtlasHold = {};
}

Routine LanguageController::LoadLanguageUse(Action<float> callLoading) {
    callLoading(0);
    const std::optional<LanguageOption> option = FindOption(_selectLanguageKey);
    if (_opt && option && _opt->Key == option->Key) {
        callLoading(1);
        co_return;
    }
    ClearCatch();
    if (option) {
        co_await LanguageSet(*option, callLoading);
    } else {
        Log::Warning("LoadLanguageFont Options Null");
    }
    co_await PicTextAtlasSet(callLoading);
    if (_font1.Font && _font2.Font && _picTextAtlas) _opt = option;  // else the next call tries again
}

Routine LanguageController::LanguageSet(LanguageOption option, Action<float> callLoading) {
    auto first = AssetLoader::LoadAsync<Font>("Assets/Bundles/Font/" + option.Font1);
    auto second = AssetLoader::LoadAsync<Font>("Assets/Bundles/Font/" + option.Font2);
    _font1.Hold = first.Hold();
    _font2.Hold = second.Hold();
    co_await first;
    callLoading(0.25f);
    co_await second;
    callLoading(0.5f);
    _font1.Font = first.GetAsset();
    if (_font1.Font) Font::SetDefault(_font1.Font);  // for every label that names none
    _font1.LineSpacing = option.Font1LineSpacing;
    _font2.Font = second.GetAsset();
    _font2.LineSpacing = option.Font2LineSpacing;
}

Routine LanguageController::PicTextAtlasSet(Action<float> callLoading) {
    auto load = AssetLoader::LoadAsync<SpriteAtlas>("Assets/Bundles/GUIPic/PictureText/PictureTextAtlas.spriteatlas");
    _picTextAtlasHold = load.Hold();
    co_await load;
    _picTextAtlas = load.GetAsset();
    callLoading(1);
}

Routine LanguageController::LoadLanguageUseForDialogTest() {
    _opt = FindOption(_selectLanguageKey);
    if (!_opt) Log::Warning("LoadLanguageFont Options Null");
    co_return;
}

std::pair<Asset<Font>, float> LanguageController::GetLanguageFontSet(const Text& frontName) const {
    for (const LoadedFont* loaded : {&_font1, &_font2}) {
        if (loaded->Font && loaded->Font->Name == frontName) return {loaded->Font, loaded->LineSpacing};
    }
    return {{}, 0};
}

Asset<Sprite> LanguageController::GetLanguagePicTextSprite(const Text& spriteName) const {
    return _picTextAtlas ? _picTextAtlas->Find(spriteName) : nullptr;
}

}  // namespace game
