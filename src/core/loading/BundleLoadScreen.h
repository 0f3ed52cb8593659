#pragma once

#include "core/loading/BundleFilters.h"
#include "engine/assets/Hash128.h"
#include "engine/scene/Component.h"

#include <deque>

namespace game {

class ShowHeroPicObj;

/// Shows how far a load is: a text, a bar and, for downloads, a percentage.
class ProgressInfoObj final : public Component {
    COMPONENT(ProgressInfoObj)

public:
    /// The format takes both numbers.
    void UpdateCountProcess(int32_t current, int32_t total, const Text& formatString);
    void UpdateSizeProcess(int64_t sizeCurrent, int64_t sizeTotal);
    void ShowPercent();

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _percentObj;
    Handle<Label> _downloadText, _percentText;
    Handle<Image> _progressBar;
};

/// Loads the archives that a player will soon need onto the device, up to four at a time, and shows some heroes meanwhile.
class BundleLoadScreen final : public Component {
    COMPONENT(BundleLoadScreen)

public:
    /// `endAction` runs when the screen is gone, or at once when the options ask for no such load.
    static Routine CreateThenWaitDestroy(Handle<SceneObject> parent, std::shared_ptr<const IBunldeFilterInfo> filterInfo,
                                         Action<> endAction);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    static constexpr int LoadRoutineAmount = 4;

    struct LoadBundleInfo {
        Text BunldeName, Uri;
        Hash128 Hash;
        bool IsLocal = false;  // its current version came with the program
    };

    Handle<SceneObject> _connectingObj;
    Handle<ProgressInfoObj> _progressInfoObj;
    Handle<ShowHeroPicObj> _ShowHeroPicObj;
    Action<> _endAction;
    std::shared_ptr<const IBunldeFilterInfo> _filterInfo;

    std::deque<LoadBundleInfo> _totalLoadBundleInfos, _loadStreamingAssetsInfos, _loadBundleFromNetworkInfos;
    int32_t _loadTotalAmount = 0, _finishedLoadAmount = 0;
    int64_t _loadTotalSize = 0, _finishedLoadSize = 0;  // in bytes
    Text _fault = "";                                   // why an archive has not come

    Routine Load();
    /// Lists the archives that are not on the device yet.
    void Gather();
    Routine AskToDownload();
    /// Runs the same routine several times side by side; they share a queue. `format` is the text that counts what is done.
    Routine Together(size_t amount, Routine (BundleLoadScreen::*load)(), uint32_t format = 0);
    /// Finds out which of them to download, and how large these are.
    Routine Examine();
    Routine Download();
    Routine Copy();
    void ShowCount(uint32_t format);
    void CountFinished(uint32_t format);
};

}  // namespace game
