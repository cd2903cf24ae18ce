#pragma once

namespace kt7 {

// Whether this thread created the latest threading manager. True on every thread while there has been none.
bool OnMainThread();

} // namespace kt7
