#include "core/PlainLayout.h"
#include "engine/scroll/ScrollList.h"
#include "engine/ui/Switch.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

class GemCell final : public ListCell {
    COMPONENT(GemCell)

public:
    Handle<Label> _nameText;
};
COMPONENT_FIELDS(GemCell, _nameText)

class PriceTag final : public Component {
    COMPONENT(PriceTag)

public:
    Handle<Label> _amount;
    Handle<Image> _icon;
    Handle<PriceTag> _next;
};
COMPONENT_FIELDS(PriceTag, _amount, _icon, _next)

struct GemTab {
    Handle<Button> Open;
    int32_t Page = 3;
    RECORD(GemTab)
};
RECORD_FIELDS("GemTab", GemTab, Open, Page)

/// Nobody has drawn it yet.
class GemShopWnd final : public Window {
    COMPONENT(GemShopWnd)

public:
    static const WindowSetup Setup;
    static void Create() { Open<GemShopWnd>(); }

    Handle<Label> _ownedText;
    Handle<Button> _buyBtn;
    Handle<Switch> _onlyNew;
    Handle<SceneObject> _soldOut;
    Handle<Drawable> _badge;
    Handle<ListSource> _source;
    Array<Handle<Image>> _stars;
    Array<GemTab> _tabs;
    Handle<PriceTag> _price;
    Handle<ScrollList> _list;
    Handle<GemCell> _cell;
    int _bought = 0;
};
COMPONENT_FIELDS(GemShopWnd, _ownedText, _buyBtn, _onlyNew, _soldOut, _badge, _source, _stars, _tabs, _price, _list, _cell, _bought)
const WindowSetup GemShopWnd::Setup {.Template = "Assets/Bundles/GUI/GemShopWnd/GemShopWnd"};

}  // namespace

TEST_F(BareClient, OpensAWindowThatHasNoLayoutYet) {
    GemShopWnd::Create();
    Handle<GemShopWnd> wnd = Shown<GemShopWnd>();
    ASSERT_TRUE(wnd);
    EXPECT_EQ(wnd->_ownedText->text, "Owned");
    EXPECT_TRUE(wnd->_onlyNew && wnd->_soldOut && wnd->_badge->Object().Get<Image>() && wnd->_list);
    EXPECT_FALSE(wnd->_source);  // no object can stand in for it
    EXPECT_TRUE(wnd->_stars.Count() > 1 && wnd->_stars[0] != wnd->_stars[1]);
    EXPECT_TRUE(wnd->_tabs.Count() > 1 && wnd->_tabs[0].Open);
    EXPECT_TRUE(wnd->_price->_amount && !wnd->_price->_next);
    EXPECT_TRUE(wnd->_cell->_nameText && !wnd->_cell->IsShown());

    int clicks = 0;
    Owner owner;
    for (const Handle<Button>& button : {wnd->_buyBtn, wnd->_tabs[1].Open}) {
        button->Click.Add({&owner, [&] { ++clicks; }});
        Engine.Click(button);
    }
    EXPECT_EQ(clicks, 2);
    Engine.Click(wnd->Object().Find("_closeBtn")->Get<Button>());
    EXPECT_FALSE(Shown<GemShopWnd>());
}
