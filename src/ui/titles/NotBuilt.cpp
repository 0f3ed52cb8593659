// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/titles/ChangeDesignationWnd.h"
#include "ui/titles/DesignationGetWnd.h"
#include "ui/titles/GuildDesignationGetWnd.h"

namespace game {

void ChangeDesignationWnd::Create(Action<>) {
    NotBuiltYet("ChangeDesignationWnd");
}

void DesignationGetWnd::CheckCreate() {}

void GuildDesignationGetWnd::Create(Array<uint32_t>) {
    NotBuiltYet("GuildDesignationGetWnd");
}

}  // namespace game
