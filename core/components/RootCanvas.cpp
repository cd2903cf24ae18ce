#include "core/components/RootCanvas.h"

namespace kt7 {

RootCanvas::~RootCanvas() = default;

} // namespace kt7
