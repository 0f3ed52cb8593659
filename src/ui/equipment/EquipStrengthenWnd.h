#pragma once

#include "core/ReturnTarget.h"

namespace game {

class BattleEquip;

/// Strengthens and enchants a piece of gear.
class EquipStrengthenWnd {
public:
    enum class Page : uint8_t { StrengthenAndRankUp, Enchant };
    struct OpenInfo {
        Ref<BattleEquip> Equip;
        Page OpenPage = Page::StrengthenAndRankUp;
        Ref<ReturnTarget> BackInfo;
    };

    static void Create(const OpenInfo& openInfo);
    /// For `ReturnTo`. When the piece is gone, the list opens.
    static void Reopen(const OpenInfo& openInfo);
};

}  // namespace game
