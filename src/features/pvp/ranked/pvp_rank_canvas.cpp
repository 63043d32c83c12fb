#include "features/pvp/ranked/pvp_rank_canvas.h"

#include "features/pvp/hub/pvp_panel_mgr.h"

void PVPRankCanvas::Init() {}
void PVPRankCanvas::OnRankMatckClick() { UI_PVPPanelMgr::Instance()->SendMatchMsg(Protocol::LadderMatch, 0); }
void PVPRankCanvas::OnBackClick() { UI_PVPPanelMgr::Instance()->OnBackClick(); }

MEMBERS(PVPRankCanvas, Component, Init, OnRankMatckClick, OnBackClick)
