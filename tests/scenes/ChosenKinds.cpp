/*
 * Keeps one choice of kinds for the whole process, created on first use and open to change by its
 * callers.
 */
#include "scenes/ChosenKinds.h"

namespace scenes {

KindChoice& ChosenKinds() {
    static KindChoice choice;
    return choice;
}

} // namespace scenes
