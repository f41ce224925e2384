#pragma once
// Sets the map up from its layout and the templates of content/scenes/worldmap.

class gm_Main;

/// Land, scenery, roads, and the zones with their points, towns and factories; all still without the profile.
void buildMap(gm_Main&);
