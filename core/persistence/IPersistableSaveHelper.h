#pragma once

#include "core/persistence/PersistableBase.h"
#include "core/persistence/ValueWriter.h"

namespace kt7 {

// Writes one record with all that it holds into one blob.
class IPersistableSaveHelper : public ValueWriter {
public:
    // Once, before the first write.
    virtual Result<> Prepare() = 0;
    // Once, after the last write: the whole framed blob.
    virtual Result<Bytes> GetBytesAndCleanup() = 0;

    // The record's own bytes, with nothing before or after them.
    void WritePersistableOrThrow(const PersistableBase& val, PersistenceSystems targetSystem) {
        val.SaveOrThrow(*this, targetSystem);
    }
    Result<> WritePersistable(const PersistableBase& val, PersistenceSystems targetSystem) {
        return NoThrow(ErrorUseCases::IO, [&] { val.SaveOrThrow(*this, targetSystem); });
    }

    // Any collection of records.
    template <class TRecords>
    void WritePersistablesOrThrow(const TRecords& val, AllowedLength allowedLength, PersistenceSystems targetSystem) {
        WriteCountOrThrow(std::size(val), allowedLength);
        for (const PersistableBase& record : val) record.SaveOrThrow(*this, targetSystem);
    }
    template <class TRecords>
    Result<> WritePersistables(const TRecords& val, AllowedLength allowedLength, PersistenceSystems targetSystem) {
        return NoThrow(ErrorUseCases::IO, [&] { WritePersistablesOrThrow(val, allowedLength, targetSystem); });
    }
};

} // namespace kt7
