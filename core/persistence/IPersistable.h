#pragma once

#include "core/results/Result.h"

#include <cstdint>

namespace kt7 {

class IConverterFromBytes;
class IConverterToBytes;

// Marks everything that can be saved.
class IPersistable {
public:
    virtual ~IPersistable() = default;
};

// Hands out its state as a record or a block of bytes.
template <class TPersisted>
class ISimplePersistable : public virtual IPersistable {
public:
    virtual TPersisted Persist() = 0;
};

// Takes its state back as well. A failure leaves the state as it was.
template <class TPersisted>
class ISimpleUnpersistable : public virtual ISimplePersistable<TPersisted> {
public:
    virtual Result<> Unpersist(const TPersisted& persistedValue) = 0;
};

template <class TPersisted, class TContext>
class ISimpleUnpersistableWithContext : public virtual ISimplePersistable<TPersisted> {
public:
    virtual Result<> Unpersist(const TPersisted& persistedValue, const TContext& context) = 0;
};

template <class TPersisted>
class ISimplePersistableWithVersion : public virtual IPersistable {
public:
    virtual TPersisted Persist() = 0;
};

template <class TPersisted>
class ISimpleUnpersistableWithVersion : public virtual ISimplePersistableWithVersion<TPersisted> {
public:
    virtual Result<> Unpersist(const TPersisted& persistedValue, uint32_t version) = 0;
};

// Writes itself into a block among other values.
class IPersistableBasedOnConverterToBytes : public virtual IPersistable {
public:
    virtual void Persist(IConverterToBytes& converterToBytes) = 0;
};

class IUnpersistableBasedOnConverterToBytes : public virtual IPersistableBasedOnConverterToBytes {
public:
    virtual void Unpersist(IConverterFromBytes& converterFromBytes) = 0;
};

} // namespace kt7
