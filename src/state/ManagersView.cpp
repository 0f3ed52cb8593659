#include "core/PlayerView.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/StageManager.h"

namespace game {

namespace {

class ManagersView final : public PlayerView {
    Guid AccountId() const override { return Service<Character>().AccountId(); }
    bool HasHero(uint32_t heroId) const override { return static_cast<bool>(Service<HeroManager>().GetHero(heroId)); }
    bool HasPassed(uint32_t stageId) const override { return Service<StageManager>().StageIsPass(stageId); }
    bool IsAutoNextBattle() const override { return Service<AutoNextBattleManager>().Auto(); }
    Event<const Array<Row<QuestSetting>>&>& QuestsCompleted() override { return Service<QuestManager>().ShowCompleteCal; }
};
const AutoInjectService<ManagersView, PlayerView> view;

}  // namespace

}  // namespace game
