// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/guild/GuildInfoWnd.h"
#include "ui/guild/GuildWnd.h"

namespace game {

void GuildWnd::Create() {
    NotBuiltYet("GuildWnd");
}

void GuildWnd::CreateWithOutCheckIn() {
    NotBuiltYet("GuildWnd");
}

void GuildInfoWnd::Create(Ref<GuildClient>, bool, Action<Guid>) {
    NotBuiltYet("GuildInfoWnd");
}

}  // namespace game
