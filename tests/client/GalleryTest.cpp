/*
 * Tests the gallery's inspection by planting faults. Each row of a table gives the content of a
 * window, perhaps an action to run once it is open, and the kind of fault that must be found. The
 * parameterized test opens the window through a gallery entry and compares the findings with the
 * row. Two further tests cover windows without a line and the pictures of a page.
 */
#include "core/Tables.h"
#include "core/Window.h"
#include "core/assets/AssetLoader.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "tests/client/gallery/Inspection.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

// A window whose layout comes from the test: the content is set into a root element that fills the
// screen, and the template is parsed anew for each opening.
class PlantedWnd final : public Window {
    COMPONENT(PlantedWnd)

public:
    static const WindowSetup Setup;
    static Handle<PlantedWnd> Create(const Text& content) {
        return OpenFrom(Template::Parse("<PlantedWnd stretch='all'>" + content + "</PlantedWnd>")->Root()->Get<PlantedWnd>());
    }
};
COMPONENT_FIELDS(PlantedWnd)
const WindowSetup PlantedWnd::Setup {.Template = ""};

// Global, so that the hold outlives the action that took it and is still there when the inspection
// looks for what was not given back.
AssetHold keptHold;

// An empty Found means that the inspection must find nothing. Then runs after the window has
// opened, for faults that a layout alone cannot cause.
struct Planted {
    const char* Name;
    std::optional<FaultKind> Found;
    const char* Content;
    void (*Then)(GalleryClient& client) = nullptr;
};
// PrintToStringParamName makes the test's name from this output, so a Name has to be unique and
// consist of letters, digits and underscores.
void PrintTo(const Planted& planted, std::ostream* out) {
    *out << planted.Name;
}

void PressThrowingButton(GalleryClient& client) {
    World::FindNamed("Bad")->Get<Button>()->Click.Add([] { throw InvalidOperation("Planted."); });
    client.Press("Bad");
}

using enum FaultKind;
// The first rows are near misses that must pass: the button to scroll to, for example, lies
// outside a view 200 high but inside content 2000 high. In TextOverText two labels of 200 by 40
// are shifted by 20 and 4, so they share an area of 180 by 36.
const Planted kPlanted[] {
    {"Nothing", {}, "<Button color='#335577' size='200 60'><Label stretch='all' text='Fine'/></Button><Label pos='0 90' text='Too'/>"},
    {"VeilWithABox", {}, "<Button color='#335577'><Label text='Old'/></Button><Image stretch='all' color='#000000A0'/><Label text='New'/>"},
    {"CoveredOnPurpose", {}, "<Button color='#335577'><Image color='#00000080'><with><PressStop/></with></Image></Button>"},
    {"ButtonToScrollTo",
     {},
     "<ScrollArea size='200 200' content='All'><Object name='All' size='200 2000'><Button pos='0 -900' "
     "color='#335577'/></Object></ScrollArea>"},
    {"ClickThatThrows", FaultKind::Error, "<Button name='Bad' color='#335577'/>", &PressThrowingButton},
    {"WindowThatIsNotThere", FaultKind::Error, "", [](GalleryClient&) { World::FindFirst<PlantedWnd>()->CloseWnd(); }},
    {"UnknownText", MissingText, "<Label name='Words' size='400 60'/>",
     [](GalleryClient&) { World::FindNamed("Words")->Get<Label>()->text = GetString(987654); }},
    {"UnknownSpriteInALayout", MissingAsset, "<Image sprite='Assets/Resources/nowhere.png'/>"},
    {"SpriteThatNobodySet", MissingAsset, "<Image name='Icon' plain='false'/>"},
    {"UnknownTemplate", MissingAsset, "", [](GalleryClient&) { AssetLoader::LoadAsync<Template>("Assets/Bundles/GUI/Nowhere"); }},
    {"TextWithoutRoom", CutOff, "<Label size='80 30' text='Far too many words for such a little place, however small they are'/>"},
    {"TextUnderAClip", CutOff, "<ClipArea size='60 60'><Label size='400 60' text='Cut at both ends'/></ClipArea>"},
    {"TextOverText", Overlap, "<Label size='200 40' text='One text'/><Label size='200 40' pos='20 4' text='Another'/>"},
    {"ButtonUnderAPicture", Unreachable, "<Button color='#335577'/><Image size='200 200' color='#00000010'/>"},
    {"ButtonUnderTheMask", Unreachable, "<Button color='#335577'/><Button name='Mask' stretch='all' color='#000000A0'/>"},
    {"ButtonOverTheEdge", OffScreen, "<Button pos='630 0' color='#335577'/>"},
    {"ObjectLeft", NotGivenBack, "", [](GalleryClient&) { World::Make("Tip", GData::MainCanvas); }},
    {"HoldKept", NotGivenBack, "",
     [](GalleryClient&) { keptHold = AssetLoader::LoadAsync<Template>("Assets/Bundles/GUI/LoadMask/LoadMask").Hold(); }},
    {"BackKeyKept", NotGivenBack, "", [](GalleryClient&) { GData::EscapeManager->SetEvent([] {}); }},
    {"LockKept", NotGivenBack, "", [](GalleryClient&) { GData::EscapeManager->GuidwLock = true; }},
    {"TimeScaleKept", NotGivenBack, "", [](GalleryClient&) { Clock::SetScale(2); }},
};

class GalleryFinds : public testing::TestWithParam<Planted> {};

}  // namespace

TEST_P(GalleryFinds, WhatWasPlantedAndNothingElse) {
    const Planted& planted = GetParam();
    auto open = [&](GalleryClient& client) {
        PlantedWnd::Create(planted.Content);
        if (planted.Then) planted.Then(client);
    };
    // An entry made here is inspected directly, without being registered, and only in the first
    // look. The empty Player replaces the default "mid".
    const Array<Fault> faults = Inspect({.Name = "PlantedWnd", .Options = {.Player = ""}, .Open = open}, kGalleryLooks[0]).Faults;
    // There must be faults exactly when one was planted. The loop below then rejects other kinds,
    // while several faults of the planted kind are accepted.
    EXPECT_EQ(faults.IsEmpty(), !planted.Found);
    for (const Fault& fault : faults) EXPECT_TRUE(fault.Kind == planted.Found) << fault.ToText();
}
INSTANTIATE_TEST_SUITE_P(, GalleryFinds, testing::ValuesIn(kPlanted), testing::PrintToStringParamName());

// An entry covers the class before the underscore in its name, so PlantedWnd_Empty is enough to
// list PlantedWnd.
TEST(Gallery, ReportsAWindowWithoutALine) {
    const Fault missed {NotListed, "PlantedWnd"};
    EXPECT_TRUE(FindUnlisted({}).Contains(missed));
    EXPECT_FALSE(FindUnlisted(std::array {GalleryEntry {.Name = "PlantedWnd_Empty"}}).Contains(missed));
}

// Both images lie on the same page, the blue one over the red one, so the two frames differ only
// if each is captured at its own call.
TEST(Gallery, DrawsTheFramesOfAPageOnlyForPictures) {
    const auto takeTwoFrames = [](GalleryClient& client) {
        for (const char* color : {"#FF0000", "#0000FF"}) {
            client.Show("<Image stretch='all' color='" + Text(color) + "'/>");
            client.Frame();
        }
    };
    const GalleryEntry strip {.Name = "Strip", .IsPage = true, .Options = {.Size = {64, 36}}, .Open = takeTwoFrames};
    EXPECT_TRUE(Inspect(strip, kGalleryLooks[0]).Pictures.empty());
    const std::vector<Picture> frames = Inspect(strip, kGalleryLooks[0], true).Pictures;
    ASSERT_EQ(frames.size(), 2u);
    // The middle of a picture of 64 by 36. The pixels hold alpha, red, green and blue from the
    // highest byte down: opaque red here, opaque blue in the second frame.
    EXPECT_EQ(frames[0].RowAt(18)[32], 0xFFFF0000);
    EXPECT_EQ(frames[1].RowAt(18)[32], 0xFF0000FF);
}
