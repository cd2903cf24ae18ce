#include "core/persistence/PersistableBase.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

PersistableBase::~PersistableBase() = default;

Result<> PersistableBase::SaveNoThrow(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const {
    return NoThrow(ErrorUseCase(), [&] { Save(helper, targetSystem); });
}

Result<> PersistableBase::LoadNoThrow(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                                      const std::any& parameter) {
    return NoThrow(ErrorUseCase(), [&] { Load(helper, sourceSystem, parameter); });
}

void PersistableBase::SaveOrThrow(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const {
    try {
        Save(helper, targetSystem);
    } catch (...) {
        ResultException::Caught(ErrorUseCase()).Throw("SaveOrThrow failed");
    }
}

void PersistableBase::LoadOrThrow(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                                  const std::any& parameter) {
    try {
        Load(helper, sourceSystem, parameter);
    } catch (...) {
        ResultException::Caught(ErrorUseCase()).Throw("LoadNoThrow failed");
    }
}

bool NullablePersistableBase::SaveIsNull(IPersistableSaveHelper& helper) const {
    helper.WriteBoolOrThrow(IsNull);
    return IsNull;
}

bool NullablePersistableBase::LoadIsNull(IPersistableLoadHelper& helper) {
    IsNull = helper.ReadBoolOrThrow();
    return IsNull;
}

} // namespace kt7
