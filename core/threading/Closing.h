#pragma once

namespace kt7 {

// Whether the threading manager is stopping its workers, or has done so. A long task whose result nobody will see
// should return early then. Any thread may call it.
bool IsClosing();

} // namespace kt7
