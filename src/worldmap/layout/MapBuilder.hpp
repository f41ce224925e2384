#pragma once
// Sets the map up from its layout and the templates of content/scenes/worldmap.

class gm_Main;

/// Land, scenery and zones with their points and factories. Roads and towns are the road controller's.
void buildMap(gm_Main&);
