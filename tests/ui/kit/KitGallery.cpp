#include "engine/platform/Files.h"
#include "tests/client/Gallery.h"

using namespace game;

static void ShowPieces(GalleryClient& client) {
    client.Show(AsText(ReadFile("tests/ui/kit/Pieces.xml")));
    client.Pass(0.5);
}

GALLERY_PAGE(Kit) {
    ShowPieces(client);
}

GALLERY_PAGE(Kit_DropDown) {
    ShowPieces(client);
    client.Press("Month");
}

GALLERY_PAGE(Kit_Popup) {
    client.Show(R"(
        <Popup look="wide" title="1004">
          <Column>
            <Label look="body" caption="1006"/>
            <ScrollArea horizontal="true" vertical="false" size="0 130">
              <Row name="content" at="top-left" size="1548 116">
                <Plate size="300 0"/><Plate size="300 0"/><Plate size="300 0"/><Plate size="300 0"/><Plate size="300 0"/>
              </Row>
            </ScrollArea>
            <Plate look="well"><ScrollText inset="16" caption="129"/></Plate>
            <Group><ValueRow caption="108" text="1,250"/><ValueRow caption="109" text="12 / 30"/></Group>
          </Column>
          <TextButton slot="buttons" caption="1003" look="plain"/>
          <TextButton slot="buttons" caption="1002"/>
        </Popup>)");
    client.Pass(0.5);
}
