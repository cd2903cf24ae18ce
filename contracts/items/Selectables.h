#pragma once

#include <cstdint>

// What a container can show of its content. Screen positions are pixels.
namespace platform {
struct Vector2;
}

namespace kt7 {

class ILogicCreature;
class ILogicDecoration;
enum class ILogicAquariumBeautifyStates : int32_t;

class ICreatureSelectable {
public:
    virtual ~ICreatureSelectable();
    virtual ILogicCreature* GetCreature(platform::Vector2 screenPosition) = 0; // none: no creature is there
};

class IDecorationSelectable {
public:
    virtual ~IDecorationSelectable();
    virtual ILogicDecoration* GetDecoration(platform::Vector2 screenPosition) = 0;
};

// How beautiful a tank is, and whether that is enough to show it to others.
class IBeautifiable {
public:
    virtual ~IBeautifiable();
    virtual float GetBeautyValueFrom0To1() = 0;
    virtual ILogicAquariumBeautifyStates GetBeautifyState() = 0;
};

} // namespace kt7
