/*
 * Derives seconds left, share passed and gem price from a start and a length, and writes them to
 * whichever widgets are present.
 */
#include "windows/interface/Countdown.hpp"

#include "gamedata/GameEnter.hpp"
#include "shell/Utilities.hpp"

REGISTER(Countdown)

double TimeSpan::left() const { return std::max(0., length - (GameEnter::self->curdate - start)); }
float TimeSpan::share() const { return length > 0 ? float(std::clamp(1 - left() / length, 0., 1.)) : 1; }
int TimeSpan::price() const { return Utilities::calculateSpeedingPrice(left()); }

void Countdown::show(TimeSpan span) {
  if (clock_bar) clock_bar->fill = span.share();
  if (clock_price) clock_price->setText(toText(span.price()));
  double seconds = std::floor(span.left());
  // An empty `shown_` differs from every number, so the first call always writes the text.
  if (std::exchange(shown_, seconds) != seconds && clock_text)
    clock_text->setText(Utilities::formatTimestamp(seconds, digits));
}
