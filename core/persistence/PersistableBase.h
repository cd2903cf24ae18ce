#pragma once

#include "core/persistence/IPersistable.h"

#include <any>
#include <cstdint>
#include <memory>
#include <type_traits>

namespace kt7 {

class IPersistableLoadHelper;
class IPersistableSaveHelper;

// Where the bytes go or come from; a record may differ for the cloud.
enum class PersistenceSystems : uint8_t { LocalDisk, Cloud };

// A saved object: plain data that writes itself into a save helper and reads itself back. The bodies go straight
// through the throwing operations of the helpers; SaveNoThrow and LoadNoThrow turn what they throw into a Result.
// Every concrete record has a constructor without arguments.
class PersistableBase : public virtual IPersistable {
public:
    ~PersistableBase() override;

    Result<> SaveNoThrow(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const;
    // The parameter goes down unchanged to nested records. A failure leaves the record partly filled.
    Result<> LoadNoThrow(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                         const std::any& parameter = {});
    // For records within records: throw an OwnException with the failure inside.
    void SaveOrThrow(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const;
    void LoadOrThrow(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem, const std::any& parameter = {});

    // Whether another thread than the main thread may save or load it.
    virtual bool SupportsAsyncExecution() const = 0;
    // With which its failures are reported.
    virtual ErrorUseCases ErrorUseCase() const = 0;

    static ErrorUseCases GetErrorUseCase(const PersistableBase& obj) { return obj.ErrorUseCase(); }
    template <class T>
    static ErrorUseCases GetErrorUseCase() {
        static const ErrorUseCases useCase = T().ErrorUseCase();
        return useCase;
    }

protected:
    PersistableBase() = default;
    PersistableBase(const PersistableBase&) = default;
    PersistableBase(PersistableBase&&) = default;
    PersistableBase& operator=(const PersistableBase&) = default;
    PersistableBase& operator=(PersistableBase&&) = default;

    virtual void Save(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const = 0;
    virtual void Load(IPersistableLoadHelper& helper, PersistenceSystems sourceSystem, const std::any& parameter) = 0;
};

// Nothing derives from it so far: a record that may stand for a missing object. The subclass writes and reads its body
// only when neither operation answered true.
class NullablePersistableBase : public PersistableBase {
public:
    bool IsNull = false;

protected:
    explicit NullablePersistableBase(bool isNull = false) : IsNull(isNull) {}

    bool SaveIsNull(IPersistableSaveHelper& helper) const;
    bool LoadIsNull(IPersistableLoadHelper& helper);
};

// The type of a record as a value, for code that makes records without knowing them.
struct RecordType {
    std::shared_ptr<PersistableBase> (*Create)();
    ErrorUseCases UseCase;

    template <class T>
    static RecordType Of() {
        static_assert(std::is_base_of_v<PersistableBase, T> && !std::is_abstract_v<T>,
                      "storages save and load concrete records");
        return {[]() -> std::shared_ptr<PersistableBase> { return std::make_shared<T>(); },
                PersistableBase::GetErrorUseCase<T>()};
    }
};

} // namespace kt7
