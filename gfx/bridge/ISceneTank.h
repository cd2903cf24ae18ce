#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "platform/maths/Vector.h"

#include <cstdint>

namespace Shoalcore {
struct BackgroundData;
struct GlobalLight;
class IAquarium;
class IAquariumItem;
class ICreature;
enum class FoodType : int32_t;
} // namespace Shoalcore

namespace kt7 {

enum class PlaceFoodResults : int32_t;

class ISceneTank {
public:
    virtual ~ISceneTank();

    virtual void SetLight(const Shoalcore::GlobalLight& light) = 0;
    // Puts a flat picture behind the tank's back pane. Works while the tank is still being built, too.
    virtual void SetBackground(Shoalcore::IAquarium& tank, const Shoalcore::BackgroundData& film) = 0;

    virtual void HideLamps(bool hide) = 0;
    virtual void SelectCreature(Shoalcore::ICreature* creature) = 0;

    virtual Shoalcore::ICreature* CreatureAt(platform::Vector2 screenPosition) = 0;
    virtual Shoalcore::IAquariumItem* ItemAt(platform::Vector2 screenPosition) = 0;
    virtual PlaceFoodResults Feed(platform::Vector2 screenPosition, Shoalcore::FoodType food) = 0;
    virtual void Knock() = 0;

    // The handle at the selected decoration, by which the player moves or rotates it.
    virtual void ShowHandle(Shoalcore::HandleType type) = 0;
    virtual float HandleRadius() const = 0; // cm; 0 if no handle is shown
    virtual bool HasHandle() const = 0;
    virtual bool HandleDown() = 0; // returns true if the press hit the handle
    virtual bool HandleDrag() = 0;
    virtual void HandleUp() = 0;
};

} // namespace kt7
