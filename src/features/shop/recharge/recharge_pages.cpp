#include "features/shop/recharge/recharge_pages.h"

#include "engine/log.h"
#include "engine/members.h"

void RechargePages::Show(RechargePage) { PENDING("the pages of recharging"); }

MEMBERS(RechargePages, Component, Show)
