#pragma once

#include "contracts/windows/ModalWindowTypes.h"

#include <cstdint>
#include <memory>
#include <vector>

// Records with which many windows are opened; see Windows.
namespace kt7 {

class ContainerBase;
class GameBase;

// For windows that only need to know the game
template <ModalWindowTypes TType>
struct GameWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<GameBase> Game;
};

// For windows that only need to know a container
template <ModalWindowTypes TType>
struct ContainerWindow {
    static constexpr ModalWindowTypes Type = TType;
    std::shared_ptr<ContainerBase> Container;
    int32_t Index = 0; // nothing uses it so far
};

// The items through which a window can page. `Index` is that of the item shown now; copies of this object share it.
template <class T>
struct Pages {
    std::vector<std::shared_ptr<T>> All;
    std::shared_ptr<size_t> Index;

    Pages(const std::shared_ptr<T>& current, std::vector<std::shared_ptr<T>> all);
    const std::shared_ptr<T>& Current() const { return All[*Index]; }
};

} // namespace kt7
