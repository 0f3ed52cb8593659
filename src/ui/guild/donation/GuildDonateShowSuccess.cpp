#include "ui/guild/donation/GuildDonateShowSuccess.h"

#include "core/Widgets.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(GuildDonateShowSuccess, _sdObj)
const WindowSetup GuildDonateShowSuccess::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildDonateShowSuccess"};

void GuildDonateShowSuccess::CreateToPlay(uint32_t heroBookId) {
    GData::StartRoutine(PlayInLine<GuildDonateShowSuccess>(heroBookId));
}

void GuildDonateShowSuccess::SetData(uint32_t heroBookId) {
    _sdObj->SetData(heroBookId, {});
}

}  // namespace game
