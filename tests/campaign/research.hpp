#pragma once
// The Keeper in the gunroom and at Hortense's berth. Each deed is true when something was done.

namespace keeper {

bool buildGun();
/// Feeds the first wish that can be fulfilled with parts, and starts its research.
bool research();

}  // namespace keeper
