#pragma once

#include "core/EscapeManager.h"
#include "core/assets/LoadResourceManager.h"
#include "ui/story/script/DialogResources.h"

namespace engine {
class TextAsset;
}

namespace game {

class DialogScreen;
class DialogSettingContext;
class GameSettingContext;

/// Opens a story: reads the script, loads all that it names, lets a `DialogScreen` play it, and frees everything at the end.
///
///     DialogLoadScreen::Create(stage->StartDialog, {this, &MyWnd::AfterStory});
class DialogLoadScreen final : public Component {
    COMPONENT(DialogLoadScreen)

public:
    /// {0}: the group, {1}: "dialog_show" or "dialog_text".
    static constexpr Text DialogXmlPath = "Assets/DialogXml/{0}/{1}.xml";
    static constexpr Text HeroIconAtlasPath = "Assets/Bundles/DirectLinkData/Hero/Medium/Medium.spriteatlas";
    static constexpr Text ScreenPath = "Assets/Dialog/Template/DialogScreen";

    /// `endBack` runs after the story, also when there is no such story; not when a change of scene cuts it short.
    static void Create(uint32_t dialogGroup, Action<> endBack = {}) { Create(dialogGroup, 1, std::move(endBack)); }
    static void Create(uint32_t dialogGroup, int cameraOverlayIndex, Action<> endBack);
    static void Create(const Text& dialogGroup, int cameraOverlayIndex, Action<> endBack);

    /// Reads the two files of a story. One that is not there stays empty, and the log names it.
    static Routine ReadFiles(Text dialogGroup, Asset<TextAsset>& shows, Asset<TextAsset>& texts);
    /// Adds the moving pictures of a story that are not among the names yet.
    static Routine AddDynamicCGs(uint32_t dialogGroup, Array<Text>& names);
    static Text DynamicCGPath(const Text& name);

    /// The paths of the templates, for the kinds that have one.
    struct TypePaths {
        std::map<SceneSituationInfo::SituationType, Text> SituationTypeToPath;
        std::map<SceneEnterInfo::TransitionsEffect, Text> SceneEnterToPath;
        std::map<SceneLeaveInfo::TransitionsEffect, Text> SceneOutToPath;
        std::map<HeroEmoticonInfo::EmoticonType, Text> EmoticonsToPath;
    };
    static TypePaths InitDialogTypePath();
    static Array<LoadResourceInfo> GetDialogLoadInfo(const GameSettingContext& settings, const TypePaths& paths,
                                                     const DialogNeedResourceInfo& need);
    /// Puts the loaded assets into `resourceManager`, under the names that steps use.
    static void SetResourceManager(const GameSettingContext& settings, const LoadResourceManager& loader,
                                   const DialogNeedResourceInfo& need, DialogResourceManager& resourceManager, const TypePaths& paths);

protected:
    Routine OnStart() override;

private:
    int32_t RoutineAmount = 4;
    Handle<Image> _loadingBar;
    Handle<Label> _comment;

    Text _dialogGroup;
    int _cameraOverlayIndex = -1;
    Action<> _endBack;
    EscapeManager::Entry _back;  // does nothing, so that the key does not reach the windows below
    std::shared_ptr<DialogSettingContext> _dialogSettingContext;
    DialogNeedResourceInfo _needResourceInfo;
    TypePaths _paths;
    Asset<Template> _screenTemplate;
    AssetHold _screenHold;
    std::unique_ptr<LoadResourceManager> _loadAsset;

    Routine CheckToLoad();
    Routine ReadScript();
    void Loading();
    void UpdateProgress(float share);
    void LoadEnd();
    std::shared_ptr<DialogResourceManager> GetDialogResourceManager() const;
    void OpenDialogWnd();
    void DialogSetFinish(Handle<DialogScreen> screen);
    void DialogFinish();
    void Release();
};

}  // namespace game
