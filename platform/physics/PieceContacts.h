#pragma once

class btCollisionDispatcher;

namespace platform {

// Makes the search for contacts quicker than Bullet's: between colliders that don't touch, and between bodies that have
// a single collider each, such as leaves and segments of fish. It finds the same contacts.
void AddPieceContacts(btCollisionDispatcher& dispatcher);

} // namespace platform
