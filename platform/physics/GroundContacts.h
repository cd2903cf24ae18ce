#pragma once

class btCollisionDispatcher;

namespace platform {

// Contacts of convex pieces with terrain, in place of the library's, which takes each triangle for itself: edges
// between them would stop what slides over, and nothing would ever come to rest.
void AddGroundContacts(btCollisionDispatcher& dispatcher);

} // namespace platform
