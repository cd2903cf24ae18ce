#include "platform/drawing/Rehearsal.h"

#include "platform/drawing/Device.h"

#include <utility>

namespace platform {
namespace {

Rehearsal* innermost = nullptr;

} // namespace

Rehearsal::Rehearsal() : outer_(std::exchange(innermost, this)) {}
Rehearsal::~Rehearsal() { innermost = outer_; }

bool Rehearsal::IsNeeded() { return Device::Window() != nullptr; }
Rehearsal* Rehearsal::Now() { return innermost; }

bool Rehearsal::HasTime() {
    const bool has = firstDraws_ < MostFirstDraws && spent_ < Enough;
    complete_ &= has;
    return has;
}

void Rehearsal::Count(bool isFirstDraw, std::chrono::steady_clock::duration took) {
    firstDraws_ += isFirstDraw;
    if (isFirstDraw || took > Noticeable) spent_ += took;
}

} // namespace platform
