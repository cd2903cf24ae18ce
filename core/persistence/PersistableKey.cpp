#include "core/persistence/PersistableKey.h"

namespace kt7 {

const PersistableKey& PersistableKey::OfBuild() {
    static const PersistableKey key({
#include SAVE_KEY_FILE
    });
    return key;
}

const PersistableKey& PersistableKey::OfContent() {
    static const PersistableKey key({
#include "core/persistence/TestKey.inc"
    });
    return key;
}

} // namespace kt7
