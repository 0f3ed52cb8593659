#pragma once

#include "core/LogManager.h"
#include "core/assets/LoadResourceManager.h"

namespace game {

/// What a battle needs, for the screen that loads it. The battle derives its own, which lists its units, music and effects.
class BattleLoadInfo {
public:
    virtual ~BattleLoadInfo() = default;

    void InitializeLoadManager(int routineAmount) { _loadManager = std::make_unique<LoadResourceManager>(routineAmount); }
    void StartLoad(const Handle<Component>& host, Action<> loadEndAction, Action<float> updateProgressAction) {
        if (!_loadManager) return LogManager::Log("Plesase InitializeLoadManager");
        _loadManager->Load(host, GetLoadResourceInfos(), std::move(loadEndAction), std::move(updateProgressAction));
    }
    /// Everything is loaded: hands it to those who use it.
    virtual void ResourceLink() = 0;

protected:
    virtual Array<LoadResourceInfo> GetLoadResourceInfos() const = 0;
    const LoadResourceManager& Loaded() const { return *_loadManager; }

private:
    std::unique_ptr<LoadResourceManager> _loadManager;
};

}  // namespace game
