#include "engine/platform/Files.h"
#include "tests/client/Gallery.h"

using namespace game;

GALLERY_PAGE(Kit, .Size = {1280, 720}) {
    client.Show(AsText(ReadFile("tests/ui/kit/Pieces.xml")));
}
