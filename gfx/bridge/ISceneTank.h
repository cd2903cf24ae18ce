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

// The tank that is shown, and what fingers do in it.
class ISceneTank {
public:
    virtual ~ISceneTank();

    virtual void SetLight(const Shoalcore::GlobalLight& light) = 0;
    // A film behind the back pane, also while the tank is being built.
    virtual void SetBackground(Shoalcore::IAquarium& tank, const Shoalcore::BackgroundData& film) = 0;
    virtual void HideLamps(bool hide) = 0;
    virtual void SelectCreature(Shoalcore::ICreature* creature) = 0;

    virtual Shoalcore::ICreature* CreatureAt(platform::Vector2 screenPosition) = 0;
    virtual Shoalcore::IAquariumItem* ItemAt(platform::Vector2 screenPosition) = 0;
    virtual PlaceFoodResults Feed(platform::Vector2 screenPosition, Shoalcore::FoodType food) = 0;
    virtual void Knock() = 0;

    // At the selected decoration.
    virtual void ShowHandle(Shoalcore::HandleType type) = 0;
    virtual float HandleRadius() const = 0; // cm; 0 without one
    virtual bool HasHandle() const = 0;
    virtual bool HandleDown() = 0; // true: the handle took the press
    virtual bool HandleDrag() = 0;
    virtual void HandleUp() = 0;
};

} // namespace kt7
