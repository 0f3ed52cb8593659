#pragma once

#include "core/assets/AssetLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Font.h"

namespace game {

/// The language that the player has chosen, with its fonts and its pictures that hold texts. The key is known from the very start; what the
/// languages are stands in the tables.
class LanguageController final : public Component {
    COMPONENT(LanguageController)

public:
    struct LanguageOption {
        Text Key, ShowName;
        Text Font1;
        float Font1LineSpacing = 0;
        Text Font2;
        float Font2LineSpacing = 0;
        RECORD(LanguageOption)
    };
    struct LanguageOptionSet {
        Array<LanguageOption> Options;
        RECORD(LanguageOptionSet)
    };

    static const Text& LanguageKey() { return _selectLangeageKey; }
    /// The player's last choice, else the build's own.
    static void InitLanguage();
    /// Takes the build's own language for this run, when the server has no tables in the player's. False when both are the same.
    static bool FallBackToOwn();
    /// False for a language that the tables do not offer. Nothing is loaded anew here.
    bool SetLanguageKey(const Text& key);
    LanguageOptionSet LanguageOptions() const;

    /// Takes over what the tables say, and forgets what was loaded. After each load of the tables.
    void Initialize();
    /// The path in the language's own folder, where it has one.
    Text BundlePathCheck(const Text& assetPath) const;

    /// Loads fonts and pictures unless they are there. The progress goes from 0 to 1.
    Routine LoadLanguageUse(Action<float> callLoading);
    void ClearCatch();

    /// The font that replaces the one of that name, and what is added to its line spacing. No font when it stays.
    std::pair<Asset<Font>, float> GetLanguageFontSet(const Text& frontName) const;
    Asset<Sprite> GetLanguagePicTextSprite(const Text& spriteName) const;

    // For the scene that tests stories, which needs the folders alone.
    static void InitLanguageForDialogTest(const Text& key) { _selectLangeageKey = key; }
    void InitializeForDialogTest();
    Routine LoadLanguageUseForDialogTest();

private:
    static constexpr Text _langeageKeyPlayerPrefs = "_langeageKeyPlayerPrefs";
    static inline Text _selectLangeageKey = "";

    struct LoadedFont {
        Asset<engine::Font> Font;
        float LineSpacing = 1;
        AssetHold Hold;
    };

    Array<Text> _checkPathes;
    std::optional<LanguageOption> _opt;  // the language of which all is loaded
    LoadedFont _font1, _font2;
    Asset<SpriteAtlas> _picTextAtlas;
    AssetHold _picTextAtlasHold;

    std::optional<LanguageOption> FindOption(const Text& key) const;
    Routine LanguageSet(LanguageOption option, Action<float> callLoading);
    Routine PicTextAtlasSet(Action<float> callLoading);
};

}  // namespace game
