#pragma once

#include "core/ReturnTarget.h"

namespace game {

class BattleUnit;

/// Makes one of a list of heroes stronger.
class HeroStrengthenWnd {
public:
    enum class Page : uint8_t { Status, Lv, RankUp, Skill, PotentialStimulation, Favorability };

    static void Create(Page page, Array<Ref<BattleUnit>> heros, int32_t heroIndex, Ref<ReturnTarget> back = {});
    /// For `ReturnTo`. With the heroes as their list sorts them; on the first when that one is not among them.
    static void Reopen(Page page, Guid heroId);
};

}  // namespace game
