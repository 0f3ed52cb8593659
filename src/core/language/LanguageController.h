#pragma once

#include "core/assets/AssetLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Font.h"

namespace game {

/// The language that the player has chosen, with its fonts and its pictures of texts. Its key is known from the start; the tables list all
/// languages.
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

    static const Text& LanguageKey() { return _selectLanguageKey; }
    /// Takes the player's last choice, or else the build's own language.
    static void InitLanguage();
    /// For when the server has no tables in the player's language. Takes the build's own for this run. False when both are the same.
    static bool FallBackToOwn();
    /// Stores the choice, but loads nothing. False for a language that the tables do not offer.
    bool SetLanguageKey(const Text& key);
    LanguageOptionSet LanguageOptions() const;

    /// Reads from the tables which folders depend on the language, and forgets what was loaded. Runs after each load of the tables.
    void Initialize();
    /// Adds the language's own folder to a path, where there is one.
    Text BundlePathCheck(const Text& assetPath) const;

    /// Loads fonts and pictures, unless they are loaded already. The progress goes from 0 to 1.
    Routine LoadLanguageUse(Action<float> callLoading);
    /// Frees the fonts and pictures.
    void ClearCatch();

    /// The language's font with the same name as a label's, and what to add to the line spacing. Null: the label keeps its own.
    std::pair<Asset<Font>, float> GetLanguageFontSet(const Text& frontName) const;
    Asset<Sprite> GetLanguagePicTextSprite(const Text& spriteName) const;

    // For the scene that tests stories, which needs the folders alone.
    static void InitLanguageForDialogTest(const Text& key) { _selectLanguageKey = key; }
    void InitializeForDialogTest();
    Routine LoadLanguageUseForDialogTest();

private:
    static constexpr Text _languageKeyPlayerPrefs = "_langeageKeyPlayerPrefs";
    static inline Text _selectLanguageKey = "";

    struct LoadedFont {
        Asset<engine::Font> Font;
        float LineSpacing = 1;
        AssetHold Hold;
    };

    Array<Text> _checkPaths;
    std::optional<LanguageOption> _opt;  // the language of which all is loaded
    LoadedFont _font1, _font2;
    Asset<SpriteAtlas> _picTextAtlas;
    AssetHold _picTextAtlasHold;

    std::optional<LanguageOption> FindOption(const Text& key) const;
    // Load the fonts and the pictures.
    Routine LanguageSet(LanguageOption option, Action<float> callLoading);
    Routine PicTextAtlasSet(Action<float> callLoading);
};

}  // namespace game
