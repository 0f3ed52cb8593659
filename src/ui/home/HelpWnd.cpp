/*
 * Both overloads hand only the window's name and the callback to `NotBuiltYet`; the group and page
 * arguments are not read.
 */
#include "ui/home/HelpWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void HelpWnd::Create(WndGroupValueType groupValueType, uint32_t pageId, Action<> callBack) {
    NotBuiltYet("HelpWnd", callBack);
}

void HelpWnd::Create(uint32_t groupId, uint32_t subGroupId, uint32_t pageId, Action<> callBack) {
    NotBuiltYet("HelpWnd", callBack);
}

}  // namespace game
