#pragma once

#include "contracts/creatures/GivenNameTypes.h"

#include <memory>
#include <string>

namespace kt7 {

template <class T>
class IObservableObject;
class IString;
class IUIContext;

// A name that the player can't change.
class IFixedNamed {
public:
    virtual ~IFixedNamed();
    virtual std::shared_ptr<const IString> GetFixedName(const IUIContext& uiContext) = 0;
};

class IScientificallyNamed {
public:
    virtual ~IScientificallyNamed();
    virtual std::shared_ptr<const IString> GetScientificName(const IUIContext& uiContext) = 0;
};

class IGivenNamedSimple {
public:
    virtual ~IGivenNamedSimple();
    virtual std::string GivenName() const = 0;
};

class IGivenNamed : public virtual IGivenNamedSimple {
public:
    virtual IObservableObject<std::string>& GivenNameObservable() = 0;
    virtual IGivenNameManagerGivenNameTypes GivenNameType() const = 0;
};

class IGivenNamedWritable : public virtual IGivenNamed {
public:
    using SetGivenNameResults = IGivenNamedWritableSetGivenNameResults;

    virtual IGivenNamedWritableSetGivenNameResults SetGivenName(const std::string& name) = 0;
};

} // namespace kt7
