#pragma once

namespace Shoalcore {

// The engine's access to the graphics layer, which connects it with the game. An object of the engine may have a twin
// there, which it asks for values and tells about events. SetConnected gives the twin its engine object, or null when
// that object is destroyed. No function may block.
class IConnectorBase {
public:
    virtual ~IConnectorBase();
};

} // namespace Shoalcore
