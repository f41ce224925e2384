// Texture pages that come and go.
#include "engine/draw/picture.hpp"
#include "engine/draw/pages.hpp"

#include "game.hpp"

TEST(Pictures, DroppedPagesAreReadAgain) {
  auto* white = pictures().find("white");
  ASSERT_TRUE(white);
  auto before = pages().page(white->page).pixels;
  ASSERT_FALSE(before.empty());
  pages().dropPixels(white->page);
  EXPECT_EQ(pages().page(white->page).pixels, before);
}
