#include "tests/client/Gallery.h"
#include "ui/home/MainWnd.h"

using namespace game;

GALLERY_PAGE(MainBar, .HasMainBar = true) {
    client.Show(R"(<Screen title="Home.Heroes"><Plate/></Screen>)");
}
GALLERY_PAGE(MainBar_Menu, .Player = "new", .HasMainBar = true) {
    client.Press("_menuBtn");
}
GALLERY(MainWnd) {
    MainWnd::Create();
}
