#pragma once

namespace kt7 {

class ContainerBase;
class IUIContext;
class ModalWindowUIBase;

// Takes the player from a window to a container, but does nothing unless the window is fully shown. With `feeds`,
// switches feeding on if the container is the player's own tank and has hungry fish.
void EnterPlace(const IUIContext& ui, ModalWindowUIBase& window, ContainerBase& place, bool feeds = true);

} // namespace kt7
