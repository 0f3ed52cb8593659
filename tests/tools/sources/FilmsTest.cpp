/*
 * Makes a one-second film from a drawing and reads it back frame by frame, to see that the camera
 * moves across it.
 */
#include "engine/audio/MediaReader.h"
#include "engine/render/Picture.h"
#include "tools/sources/Content.h"
#include "tools/sources/MadeFiles.h"

#include <gtest/gtest.h>

namespace game {

TEST(Films, MoveTheCameraOverTheDrawing) {
    std::map<Text, Recipe> sources {
        {Text("Art/a.svg"),
         FixedText(
             "<svg viewBox='0 0 96 48'><rect width='48' height='48' fill='red'/><rect x='48' width='48' height='48' fill='blue'/></svg>")},
        {Text("Assets/a.film"), FixedText("<film file='Art/a.svg' seconds='1' from='-24 0 2' to='24 0 2'/>")}};
    auto files = OpenContent(std::make_shared<MadeFiles>(sources));
    engine::MediaReader film(std::make_shared<const Bytes>(files->Read(0)), engine::MediaReader::Track::Pictures);
    std::vector<bool> isRed;
    while (film.Next()) isRed.push_back((film.ToPicture().Pixels()[32] >> 16 & 0xFF) > 200);
    // One second gives 24 frames. The watched pixel starts on the red left half and ends on the
    // blue right half, as the camera goes from x -24 to 24.
    ASSERT_EQ(isRed.size(), 24u);
    EXPECT_TRUE(isRed.front() && !isRed.back());
    EXPECT_NEAR(film.Seconds(), 1, 0.05);
}

}  // namespace game
