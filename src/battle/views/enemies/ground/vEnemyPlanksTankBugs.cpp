/*
 * Checks on creation that the muzzle and the stragglers' particles are set.
 */
#include "battle/views/enemies/ground/vEnemyPlanksTankBugs.hpp"

REGISTER(vEnemyPlanksTankBugs)

void vEnemyPlanksTankBugs::created() {
  vEnemyPlanks::created();
  need(gunpoint && swarm_gun_shoteffect, "'gunpoint' or 'swarm_gun_shoteffect'");
}
