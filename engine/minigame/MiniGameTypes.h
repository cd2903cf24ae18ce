/*
 * Declares the one call that registers the mini game's types.
 */
#pragma once

namespace platform {
class Content;
}

namespace QVMinGame {

void RegisterMiniGameTypes(platform::Content& content);

} // namespace QVMinGame
