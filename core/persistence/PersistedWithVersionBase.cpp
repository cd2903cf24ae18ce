#include "core/persistence/PersistedWithVersionBase.h"

#include "core/persistence/OtherVersions.h"

namespace kt7 {

PersistedWithVersionBase::~PersistedWithVersionBase() = default;

void PersistedWithVersionBase::Save(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const {
    helper.WriteUShortOrThrow(LATEST_VERSION());
    SaveLatestVersion(helper, targetSystem);
}

void PersistedWithVersionBase::Load(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                                    const std::any& parameter) {
    try {
        versionLoaded_ = helper.ReadUShortOrThrow();
    } catch (...) {
        ResultException::Caught(ErrorUseCases::IO).Rethrow();
    }
    wasLoaded_ = true;
    if (IsNewerSerializedVersion())
        ResultException(std::make_exception_ptr(NewerVersionException("unknown persisted version"))).Rethrow();
    LoadVersion(versionLoaded_, helper, sourceSystem, parameter);
}

void PersistedWithVersionBase::FailWith(const std::string& text, ErrorUseCases useCase) {
    ResultException(text, useCase).Rethrow();
}

} // namespace kt7
