#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>
#include <vector>

namespace platform {

class Canvas;
class ScrollArea;
class UiParticles;
class World;

// What the UI toolkit keeps for one world, and numbers that rise with what changes.
class UiState {
public:
    explicit UiState(World& world) : world_(world) {}
    UiState(const UiState&) = delete;
    static UiState& Now();

    // The order of drawing, and anything that is drawn. What a layout follows from is marked at LayoutPass.
    static uint32_t StructureVersion() { return structure_; }
    static uint32_t ContentVersion() { return content_; }
    static void StructureChanged() { ++structure_, ++content_; }
    static void ContentChanged() { ++content_; }

    static Vector2Int ScreenSize();

    std::vector<Canvas*> Canvases; // enabled ones
    std::vector<ScrollArea*> ScrollAreas;
    std::vector<UiParticles*> Emitters;

    void FitCanvases();
    void RunMovements(); // scrolling, list rows, particles

private:
    World& world_;

    static inline uint32_t structure_ = 1, content_ = 1;
};

} // namespace platform
