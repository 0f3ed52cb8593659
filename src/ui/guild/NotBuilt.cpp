// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/guild/GuildBossMapWnd.h"
#include "ui/guild/GuildBossWnd.h"

namespace game {

void GuildBossMapWnd::Create(Ref<ReturnTarget>, Row<GuildWarBossSetting>) {
    NotBuiltYet("GuildBossMapWnd");
}

void GuildBossWnd::Create(Ref<GuildWarClient>, Row<GuildWarSetting>, Ref<GuildWarBossClient>, Row<GuildWarBossSetting>, Ref<ReturnTarget>) {
    NotBuiltYet("GuildBossWnd");
}

}  // namespace game
