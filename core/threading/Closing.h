#pragma once

namespace kt7 {

// Whether the latest threading manager is stopping its workers, or has done so. The game can't close before they have
// ended, so a long task whose result nobody will see returns early if this is true. Any thread may call it.
bool IsClosing();

} // namespace kt7
