#pragma once

#include "ui/widgets/effects/Performance.h"

namespace game {

class HeroSDObj;

/// Celebrates the one who gave the guild most, as that player's main hero.
class GuildDonateShowSuccess final : public Performance {
    COMPONENT(GuildDonateShowSuccess)

public:
    static const WindowSetup Setup;
    static void CreateToPlay(uint32_t heroBookId);
    void SetData(uint32_t heroBookId);

private:
    Handle<HeroSDObj> _sdObj;
};

}  // namespace game
