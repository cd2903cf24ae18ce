#pragma once

namespace kt7 {

// Whether this is the thread that made the latest threading manager. Without one, any thread will do.
bool OnMainThread();

} // namespace kt7
