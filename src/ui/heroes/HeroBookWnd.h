#pragma once

#include "core/Prelude.h"

namespace game {

enum class HeroBookWndType : uint8_t { Story, Hero, Equip, Record };
enum class HeroInfoTabType : uint8_t { Info, Dialog, Voice };

/// The book of all stories, heroes, gear and records.
class HeroBookWnd {
public:
    struct CreateInfo {
        HeroBookWndType TarType = HeroBookWndType::Hero;
        uint32_t Parameter = 0;  // the hero to show
        game::HeroInfoTabType HeroInfoTabType = game::HeroInfoTabType::Info;
    };

    static void Create();
    static void Create(const CreateInfo& info);
};

}  // namespace game
