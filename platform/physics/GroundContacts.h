#pragma once

class btCollisionDispatcher;

namespace platform {

// Replaces Bullet's contacts between convex shapes and terrain. Bullet treats each triangle separately: bodies would
// get stuck at the edges between triangles and never come to rest.
void AddGroundContacts(btCollisionDispatcher& dispatcher);

} // namespace platform
