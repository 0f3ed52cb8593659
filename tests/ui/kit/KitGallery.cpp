#include "core/screen/ScrollerIconRect.h"
#include "engine/platform/Files.h"
#include "engine/scroll/ScrollList.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Format.h"
#include "tests/client/Gallery.h"

using namespace game;

class KitList final : public Component, public ListSource {
    COMPONENT(KitList)

public:
    int CellCount(ScrollList&) override { return 30; }
    float CellSize(ScrollList&, int) override { return 64; }
    Handle<ListCell> CellAt(ScrollList& list, int index) override {
        Handle<ListCell> cell = list.Take(_cell);
        cell->Object().Below<Label>()->text = Format("{0}", index + 1);
        return cell;
    }

protected:
    void OnCreated() override {
        _list->SetSource(this);
        _hint->SetData(false, ScrollerIconRect::IconType::活動);
    }

private:
    Handle<ScrollList> _list;
    Handle<ListCell> _cell;
    Handle<ScrollerIconRect> _hint;
};
COMPONENT_FIELDS(KitList, _list, _cell, _hint)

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

GALLERY_PAGE(Kit_List) {
    client.Show(R"(
        <KitList stretch="all">
          <Popup look="medium" title="108">
            <Column><Bar label="Progress" size="0 22" fill="0.3"/><ScrollList name="_list"/><ListEndHint name="_hint"/></Column>
          </Popup>
          <ListCell name="_cell" stretch="width" hidden="true"><Plate><Label inset="20 0 20 0" align="left"/></Plate></ListCell>
        </KitList>)");
    client.Drag("_list", {0, 150});
    client.Pass(0.5);
}
