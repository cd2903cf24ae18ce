#include "core/persistence/content/SerializeHelper.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

void SerializeHelper::SerializeHead(IPersistableSaveHelper& helper, DataTypes dataType, uint16_t version) {
    helper.WriteByteOrThrow(dataType);
    helper.WriteUShortOrThrow(version);
}

void SerializeHelper::DeserializeHead(IPersistableLoadHelper& helper, DataTypes dataType, uint16_t version,
                                      const char* unknownVersion, ErrorUseCases useCase) {
    const auto stored = static_cast<DataTypes>(helper.ReadByteOrThrow());
    if (stored != dataType) ResultException("wrong data type: " + platform::EnumName(stored), useCase).Rethrow();
    if (helper.ReadUShortOrThrow() != version) ResultException(unknownVersion, useCase).Rethrow();
}

} // namespace kt7
