#pragma once

#include "contracts/windows/ModalWindowTypes.h"

#include <cstdint>
#include <memory>
#include <vector>

// What many windows are opened with.
namespace kt7 {

class ContainerBase;
class GameBase;

// Windows of the whole game
template <ModalWindowTypes TType>
struct GameWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<GameBase> Game;
};

// Windows of one container
template <ModalWindowTypes TType>
struct ContainerWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<ContainerBase> Container;
    int32_t Index = 0; // of the layer, for what lies on the ground
};

// One thing among all that the window pages through
template <class T>
struct Pages {
    std::vector<std::shared_ptr<T>> All;
    std::shared_ptr<size_t> Now;

    Pages(const std::shared_ptr<T>& current, std::vector<std::shared_ptr<T>> all);
    const std::shared_ptr<T>& Current() const { return All[*Now]; }
};

} // namespace kt7
