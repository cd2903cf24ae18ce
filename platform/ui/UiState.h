#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>
#include <vector>

namespace platform {

class Canvas;
class ScrollArea;
class UiParticles;
class World;

class UiState {
public:
    explicit UiState(World& world) : world_(world) {}
    UiState(const UiState&) = delete;
    static UiState& Now();

    // StructureVersion increases when a canvas gets another order or a mask is switched on or off. Changes of the tree
    // increase World::RectTreeVersion instead. ContentVersion increases when graphics may look different, but not when
    // they only move.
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
