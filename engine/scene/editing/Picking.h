#pragma once

#include "engine/contract/scene/IAquariumManager.h"
#include "platform/maths/Maths.h"
#include "platform/scene/Ref.h"

namespace Shoalcore {

class AquariumManager;
class Handle;

// Finds out what lies under the finger, and shows the gizmo that moves and rotates the selected decoration.
class Picking {
public:
    explicit Picking(AquariumManager& manager) : manager_(manager) {}

    // Returns the creature under the finger, else the nearest one close beside it, else null. Also finds creatures in
    // their eggs.
    ICreature* CreatureAt(platform::Vector2 screenPosition) const;
    std::optional<PickedItem> ItemAt(platform::Vector2 screenPosition, bool ignoreGravel = true,
                                     bool includePlants = true) const;
    void Knock(); // on the glass

    float MouseSensitivity() const { return mouseSensitivity_; } // of zooming, 0 to 1
    void SetMouseSensitivity(float sensitivity) { mouseSensitivity_ = platform::Clamp01(sensitivity); }

    // Shows the gizmo at a decoration or, if that is null, at the one that is selected in the tank.
    void ShowHandle(HandleType type, IDecoration* decoration);
    void SetHandleRelativeScreenHeight(float share); // 0 to 1, from the smallest size to the largest
    Handle* TheHandle() const { return handle_.Get(); }
    // Pass a touch on to the gizmo. The first two return true if the gizmo uses it.
    bool HandleMouseButtonDown();
    bool HandleMouseButtonPressed();
    void HandleMouseButtonUp();

    void Begin();
    void OnFrame();

private:
    AquariumManager& manager_;
    platform::Ref<Handle> handle_;
    float mouseSensitivity_ = 0;
};

} // namespace Shoalcore
