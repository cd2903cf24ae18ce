/*
 * Defines the destructors of both interfaces outside their header.
 */
#include "game/friends/IFriend.h"

namespace kt7 {

IPublishedAquariums::~IPublishedAquariums() = default;
IFriend::~IFriend() = default;

} // namespace kt7
