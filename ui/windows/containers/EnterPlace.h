#pragma once

namespace kt7 {

class ContainerBase;
class IUIContext;
class ModalWindowUIBase;

// Leads from a window into a container: while the window stands still, the game goes on there, and the window closes
// with all that lie below. Whoever comes to hungry fish of his own by `feeds` can feed them at once.
void EnterPlace(const IUIContext& ui, ModalWindowUIBase& window, ContainerBase& place, bool feeds = true);

} // namespace kt7
