/*
 * Lets a decoration in the engine ask its twin in the graphics layer for its size, sickness, moss
 * and whether it is locked, and tell the twin when to save its state or drop its size range.
 */
#pragma once

#include "engine/contract/game/IConnectorBase.h"

#include <optional>
#include <string>

namespace Shoalcore {

class IDecoration;

class IConnectorDecoration : public virtual IConnectorBase {
public:
    ~IConnectorDecoration() override;

    virtual void SetConnected(IDecoration* decoration) = 0;
    virtual float SicknessBetween0And1() const = 0;
    virtual float SizeInCentimetres() const = 0;
    virtual bool IsLocked() const = 0;                         // the player can't move it
    virtual std::optional<std::string> CoveringId() const = 0; // the kind of moss on it
    virtual float CoveringAmount() const = 0;
    virtual void SaveInternalState() = 0;
    virtual void InvalidateSizeRange() = 0;
};

} // namespace Shoalcore
