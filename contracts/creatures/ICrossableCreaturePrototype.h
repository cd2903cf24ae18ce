#pragma once

#include "contracts/creatures/CrossWithResults.h"
#include "core/results/Result.h"

#include <memory>

namespace kt7 {

class CreaturePrototype;
class SimpleMonetaryValueStructBased;

// The possible children of two kinds. The player can buy a random one, or step through all of them (...SpecificResult)
// and buy the one that he likes.
class ICrossableCreaturePrototypeICreaturePrototypeCrossResult {
public:
    virtual ~ICrossableCreaturePrototypeICreaturePrototypeCrossResult();
    virtual std::shared_ptr<CreaturePrototype> RandomResult() = 0;
    virtual SimpleMonetaryValueStructBased PriceRandomResult() = 0;
    virtual std::shared_ptr<CreaturePrototype> SpecificResult() = 0;
    virtual int SpecificResultCount() = 0;
    virtual bool HasNextSpecificResult() = 0;
    virtual bool HasPreviousSpecificResult() = 0;
    virtual std::shared_ptr<CreaturePrototype> MoveToNextSpecificResult() = 0;
    virtual std::shared_ptr<CreaturePrototype> MoveToPreviousSpecificResult() = 0;
    virtual std::shared_ptr<CreaturePrototype> MoveToNextRandomResult() = 0;
    virtual SimpleMonetaryValueStructBased PriceAnySpecificResult() = 0;
};

class ICrossableCreaturePrototype {
public:
    using Options = ICrossableCreaturePrototypeOptions;
    using IContext = ICrossableCreaturePrototypeIContext;
    using ICreaturePrototypeCrossResult = ICrossableCreaturePrototypeICreaturePrototypeCrossResult;

    virtual ~ICrossableCreaturePrototype();
    virtual CrossWithResults CanCrossWith(ICrossableCreaturePrototypeIContext& context, CreaturePrototype* other) = 0;
    virtual Result<CrossWithResults, std::shared_ptr<ICreaturePrototypeCrossResult>>
    CrossWith(ICrossableCreaturePrototypeIContext& context, CreaturePrototype* other) = 0;
};

} // namespace kt7
