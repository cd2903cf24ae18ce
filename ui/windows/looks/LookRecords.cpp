/*
 * Picks the window type for choosing a variant: a kind with exactly one gets its own type, any
 * other count, including negative for unlimited, the general one.
 */
#include "ui/windows/looks/LookRecords.h"

#include "game/decorations/DecorationPrototype.h"

namespace kt7 {

ModalWindowTypes SelectVariantWindow::Type() const {
    return Kind->VariantCountOrNegativeForUnlimited() == 1 ? ModalWindowTypes::SelectDecorationPrototypeVariant1
                                                           : ModalWindowTypes::SelectDecorationPrototypeVariant;
}

} // namespace kt7
