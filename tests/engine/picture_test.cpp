// Texture pages that come and go.
#include "engine/draw/picture.hpp"

#include "game.hpp"

TEST(Pictures, DroppedPagesAreReadAgain) {
  auto* white = pictures().find("white");
  ASSERT_TRUE(white);
  auto before = pictures().page(white->page).pixels;
  ASSERT_FALSE(before.empty());
  pictures().dropPixels(white->page);
  EXPECT_EQ(pictures().page(white->page).pixels, before);
}
