#include "ui/home/MainWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void MainWnd::Create() {
    NotBuiltYet("MainWnd");
}

void MainWnd::Create(Action<Handle<MainWnd>>) {
    NotBuiltYet("MainWnd");
}

}  // namespace game
