/*
 * Each Plain method passes its record's fields and the UI context to a function of PlainGame or
 * PlainMissions and returns the content built there, so the records themselves hold no layout.
 */
#include "ui/windows/missions/MissionRecords.h"

#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent MissionsWindow::Plain(const IUIContext& ui) const { return PlainGame::Missions(*Game->AsReal(), Tab, ui); }
PlainContent MissionStartWindow::Plain(const IUIContext& ui) const {
    return PlainMissions::Start(Mission, IsRunning, ui);
}

PlainContent MissionEndWindow::Plain(const IUIContext& ui) const { return PlainMissions::End(Run, ui); }
PlainContent PauseWindow::Plain(const IUIContext& ui) const { return PlainGame::Pause(Mission, OnExit, ui); }

} // namespace kt7
