#include "settings/Experience.h"

#include "settings/GameSettingContext.h"

namespace game {

int64_t GetNextExp(const GameSettingContext& settings, ExpCurve curve, int32_t level) {
    Row<ExpSetting> next = settings.Exp.Find(static_cast<uint32_t>(level + 1));
    return next ? (*next).*curve : 0;
}

LevelExp AddExp(const GameSettingContext& settings, ExpCurve curve, int64_t addExp, int32_t maxLv, LevelExp now) {
    while (addExp > 0 && now.Level < maxLv) {
        int64_t next = GetNextExp(settings, curve, now.Level);
        if (next == 0) break;
        int64_t need = next - now.Exp;
        if (addExp < need) {
            now.Exp += addExp;
            break;
        }
        // If more than the level takes is stored already, the surplus goes to the next level and uses none of `addExp`.
        addExp -= std::max<int64_t>(need, 0);
        now = {now.Level + 1, std::max<int64_t>(-need, 0)};
    }
    return now;
}

}  // namespace game
