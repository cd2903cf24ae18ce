#include "core/identifiers/UniqueULongManager.h"

namespace kt7 {

UniqueULongManager::~UniqueULongManager() = default;

} // namespace kt7
