#pragma once

#include "ui/widgets/effects/Performance.h"

namespace game {

class HeroSDObj;

/// Celebrates yesterday's donations with the main hero of the member who gave most.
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
