#include "core/persistence/PersistableKey.h"

namespace kt7 {

const PersistableKey& PersistableKey::OfBuild() {
    static const PersistableKey key({
#include SAVE_KEY_FILE
    });
    return key;
}

} // namespace kt7
