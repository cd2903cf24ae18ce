#pragma once

namespace kt7 {

// Whether this thread is the one that created the latest threading manager.
bool OnMainThread();

} // namespace kt7
