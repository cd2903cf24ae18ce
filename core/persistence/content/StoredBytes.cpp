#include "core/persistence/content/StoredBytes.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"
#include "core/persistence/content/SerializeHelper.h"

namespace kt7 {

void StoredBytes::Save(IPersistableSaveHelper& helper, PersistenceSystems) const {
    SerializeHelper::SerializeHead(helper, SerializeHelperDataTypes::Bytes, 0);
    helper.WriteBytesOrThrow(Data, AllowedLength::Any);
}

void StoredBytes::Load(IPersistableLoadHelper& helper, PersistenceSystems, const std::any&) {
    SerializeHelper::DeserializeHead(helper, SerializeHelperDataTypes::Bytes, 0, "unknown bytes version",
                                     ErrorUseCase());
    Data = helper.ReadBytesOrThrow(AllowedLength::Any);
}

} // namespace kt7
