#pragma once

namespace Shoalcore {

// What the engine knows of the game: each engine object may have a twin there, which answers its questions. Both point
// to each other plainly. SetConnected tells the twin of its engine object; with none it clears both pointers, whichever
// side ends first, also when the object was still loading. Nothing here may block.
class IConnectorBase {
public:
    virtual ~IConnectorBase();
};

} // namespace Shoalcore
