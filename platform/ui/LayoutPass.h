#pragma once

#include "platform/ui/Layout.h"

#include <vector>

namespace platform {

class World;

// All enabled groups and fitters of a world, from the top of the tree downwards.
class LayoutPass {
public:
    explicit LayoutPass(World&) {}
    static LayoutPass& Now();

    static void Keep(Component& component, bool on);
    // Once over all of them, or over those in one tree. Settled when a further run changes nothing.
    void Run(const Transform* below = nullptr);
    // Whether children that count with their scale have another one than at the last call.
    bool ScalesChanged();

private:
    struct Part {
        Component* Worker = nullptr;
        LayoutGroup* Group = nullptr;
        SizeFitter* Fitter = nullptr;
        AspectFitter* Aspect = nullptr;
        RectTransform* Place = nullptr;
        int Depth = 0;
        float Scales = 0;

        void Run(Axis axis) const;
    };

    std::vector<Part> parts_;
    uint32_t sortedFor_ = 0;
};

} // namespace platform
