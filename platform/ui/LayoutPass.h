#pragma once

#include "platform/ui/Layout.h"

#include <vector>

namespace platform {

class World;
struct RectListener;

// All enabled groups and fitters of a world, from the top of the tree downwards. Only those run that a change concerns:
// the ones above it, whose children want other sizes now, and the ones below it, which have another size themselves.
class LayoutPass {
public:
    explicit LayoutPass(World& world) : world_(world) {}
    static LayoutPass& Now();

    static void Keep(Component& component, bool on);
    // Something there has changed from which a layout follows.
    static void Mark(const Transform& place);

    // Until nothing changes any more; then the listeners of rectangles hear of their sizes.
    void Settle();
    // Once over all in one tree, whatever was marked.
    void RunAll(const Transform& below);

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
        bool IsConcerned(uint32_t since) const;
    };

    void Sort();
    template <class F>
    void Run(F wanted);
    void MarkScaled(); // groups whose children count with their scale and have another one now
    void TellRects();

    World& world_;
    std::vector<Part> parts_;
    uint32_t sortedFor_ = 0, settled_ = 0;
    bool settling_ = false;

    struct Watched {
        Ref<Component> Listener;
        uint64_t Id;
        RectListener* Told;
        const RectTransform* Place;
        Vector2 Size{-1, -1};
    };
    std::vector<Watched> rects_;
    uint32_t rectsVersion_ = 0;

    static inline uint32_t changes_ = 1, round_ = 1; // marks carry the number of the round that will see them
};

} // namespace platform
