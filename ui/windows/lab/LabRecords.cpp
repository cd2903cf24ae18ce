/*
 * Leaves the plain content of the breed lab window to PlainLab, which gets the record's game.
 */
#include "ui/windows/lab/LabRecords.h"

#include "game/core/GameBase.h"
#include "ui/manager/PlainLab.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent BreedLabWindow::Plain(const IUIContext& ui) const { return PlainLab::Breeding(*Game, Cross, ui); }

} // namespace kt7
