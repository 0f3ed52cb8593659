#pragma once

#include "core/Busy.h"
#include "core/LocalSettingContext.h"
#include "engine/scene/Component.h"

namespace game {

/// Loads the tables and shows how far the load is. The screen stays, as a background for what follows, until its owner destroys it. When
/// the load fails, the screen says why, and its end callback does not run.
///
///     co_await SettingLoadScreen::Create(GData::MainCanvas, {this, &MyWnd::TablesLoaded});
class SettingLoadScreen final : public Component {
    COMPONENT(SettingLoadScreen)

public:
    using EndAction = Action<const Handle<SettingLoadScreen>&>;
    static Routine Create(Handle<SceneObject> parent, EndAction endAction);

    /// Reads the texts that come with the program, unless they are there in the player's language already. Hands them over with the error,
    /// which is empty when all went well.
    using LocalSettingAction = Action<const std::shared_ptr<LocalSettingContext>&, const Text&>;
    static Routine LoadLocalSetting(LocalSettingAction callBack);

    /// Makes the next start ignore the cached data file.
    static void ForgetCache();

    void SetProgress(float value);
    /// The line for errors.
    void SetText(const Text& text);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    Handle<Label> _errorText, _voiceText;
    Handle<Image> _loadingBar;
    EndAction _endAction;
    std::shared_ptr<LocalSettingContext> _localSetting;

    /// Held by workers that fill the tables. They may outlive the screen, and the next one waits for them.
    static inline Busy _reading;

    /// All tables in one file.
    struct DataFile {
        Text Tag = "";  // names its version
        Bytes Content {};
        bool IsCached = false;
    };

    Routine LoadSetting();
    void LoadEnd(const Text& loader, double start, uint64_t memory);
    /// Finishes tables that were read one by one. If it returns false, the screen says why.
    bool CheckTables();

    Routine LoadFromWwwSerializationFile();
    /// Gets the current data file from the cache, the program or the server. The player is asked to try again until it is there.
    Routine Fetch(DataFile& file);
    Routine GetCurrentHash(Text& tag);
    Routine ReadShipped(DataFile& file);
    /// When both the content and the fault stay empty, the caller is to try again, now in the build's own language.
    Routine Download(DataFile& file, Text& fault);
    Routine Parse(std::shared_ptr<const DataFile> file, Text& error);
    Routine ShowProgress(std::shared_ptr<const std::atomic<size_t>> done, size_t total);

    /// Reads a file for each table: from this address, or the built-in ones if it is null.
    Routine LoadXmlFiles(Text folder);
};

}  // namespace game
