#pragma once

#include <cstdint>

// Values by which lists can be sorted.
namespace kt7 {

class IContainerSize;
enum class ILogicBackgroundPrototypeTypes : int32_t;
enum class ILogicCreaturePrototypeSizeClasses : int32_t;
enum class ILogicCreaturePrototypeTypes : int32_t;
enum class ILogicDecorationPrototypeTypes : int32_t;

class IDefaultSortable {
public:
    virtual ~IDefaultSortable();
    virtual int DefaultSortingRank() = 0;
};

class IPriceSortable {
public:
    virtual ~IPriceSortable();
    virtual double PriceForSorting() = 0;
};

class ICreaturePrototypeSizeClassed {
public:
    virtual ~ICreaturePrototypeSizeClassed();
    virtual ILogicCreaturePrototypeSizeClasses SizeClass() = 0;
};

class ICreaturePrototypeTyped {
public:
    virtual ~ICreaturePrototypeTyped();
    virtual ILogicCreaturePrototypeTypes CreatureType() = 0;
};

class IDecorationPrototypeTyped {
public:
    virtual ~IDecorationPrototypeTyped();
    virtual ILogicDecorationPrototypeTypes DecorationType() = 0;
};

class IBackgroundPrototypeTyped {
public:
    virtual ~IBackgroundPrototypeTyped();
    virtual ILogicBackgroundPrototypeTypes Type() = 0;
};

class IContainerSized {
public:
    virtual ~IContainerSized();
    virtual IContainerSize& ContainerSize() = 0;
};

} // namespace kt7
