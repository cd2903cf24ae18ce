#pragma once

#include "engine/contract/scene/IAquariumManager.h"
#include "platform/maths/Maths.h"
#include "platform/scene/Ref.h"

namespace Shoalcore {

class AquariumManager;
class Handle;

// What lies under the finger, and the gizmo that moves and turns the selected decoration.
class Picking {
public:
    explicit Picking(AquariumManager& manager) : manager_(manager) {}

    ICreature* CreatureAt(platform::Vector2 screenPosition) const; // or the one in an egg; thin ones are found, too
    std::optional<PickedItem> ItemAt(platform::Vector2 screenPosition, bool ignoreGravel = true,
                                     bool includePlants = true) const;
    void Knock(); // on the glass

    float MouseSensitivity() const { return mouseSensitivity_; } // of zooming, 0 to 1
    void SetMouseSensitivity(float sensitivity) { mouseSensitivity_ = platform::Clamp01(sensitivity); }

    // None: the selected decoration of the tank.
    void ShowHandle(HandleType type, IDecoration* decoration);
    void SetHandleRelativeScreenHeight(float share); // 0 to 1
    Handle* TheHandle() const { return handle_.Get(); }
    // True: the handle has taken it.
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
