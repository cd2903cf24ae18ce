/*
 * Builds the plain content of the settings window from its game and tab.
 */
#include "ui/windows/menu/MenuRecords.h"

#include "game/core/GameBase.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent SettingsWindow::Plain(const IUIContext& ui) const { return PlainGame::Settings(*Game, Tab, ui); }

} // namespace kt7
