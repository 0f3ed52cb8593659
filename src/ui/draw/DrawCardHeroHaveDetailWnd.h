#pragma once

#include "core/Prelude.h"

namespace game {

struct DrawCardSetting;
struct TreasureSetting;

/// The heroes of a pool, and which of them the player has.
class DrawCardHeroHaveDetailWnd {
public:
    static void Create(Row<DrawCardSetting> drawCardXml);
    static void Create(const Text& title, Array<Row<TreasureSetting>> showDatas);
};

}  // namespace game
