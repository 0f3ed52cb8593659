#include "tests/client/Gallery.h"
#include "ui/guild/GuildWnd.h"

using namespace game;

GALLERY(GuildWnd) { GuildWnd::CreateWithOutCheckIn(); }
