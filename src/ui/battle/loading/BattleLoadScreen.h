#pragma once

#include "core/Prelude.h"
#include "ui/battle/loading/BattleLoadInfo.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"

namespace protocol {
struct CreateBattleData;
}

namespace game {

/// Loads what a battle needs, while one of its heroes walks. The battle creates it, waits for `Finished` and closes it. If it fails, it
/// closes itself before that.
class BattleLoadScreen final : public Component {
    COMPONENT(BattleLoadScreen)

public:
    /// Empty when there is no template.
    static Handle<BattleLoadScreen> Create(const Handle<SceneObject>& parent, std::shared_ptr<BattleLoadInfo> info,
                                           Ref<CreateBattleData> createBattle);

    bool Finished = false;
    std::shared_ptr<BattleLoadInfo> LoadInfo;

    void UpdateProgress(float percent);
    void Close();

protected:
    void OnCreated() override { UpdateProgress(0); }
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    int32_t _routineAmount = 4, _sdSortingOrder = 91;
    Handle<Image> _loadingBar;
    Handle<Label> _comment;
    Handle<SceneObject> _sdTrans;
    Ref<CreateBattleData> _createBattle;
    std::shared_ptr<HeroVoicePlayAni> _heroVoicePlayAni;
    AssetHold _skeleton;

    Routine Open();
    uint32_t ChooseHero() const;
    Routine ShowHero(uint32_t heroId);
    void Loading();
    void LoadEnd();
};

}  // namespace game
