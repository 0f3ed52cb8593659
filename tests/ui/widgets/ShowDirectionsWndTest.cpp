/*
 * Opens the directions window with a title and a text, checks that both reach their labels, and
 * that the close button takes the window away.
 */
#include "tests/client/TestClient.h"
#include "ui/widgets/popups/ShowDirectionsWnd.h"

using namespace game;

TEST_F(TestClient, DirectionsShowTheirTextUntilTheyAreClosed) {
    ShowDirectionsWnd::Create("Towers", "Each floor opens the next.");
    EXPECT_EQ(TextOf<ShowDirectionsWnd>("_titleText"), "Towers");
    EXPECT_EQ(TextOf<ShowDirectionsWnd>("_contentText"), "Each floor opens the next.");
    Click<ShowDirectionsWnd>("_closeBtn");
    EXPECT_FALSE(Shown<ShowDirectionsWnd>());
}
