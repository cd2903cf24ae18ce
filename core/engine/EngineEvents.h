#pragma once

namespace kt7 {

// The events of the engine; in parentheses what their listeners take.
inline constexpr char E_ENGINE_UPDATE[] = "E_ENGINE_UPDATE";                 // once a frame
inline constexpr char E_ENGINE_LATEUPDATE[] = "E_ENGINE_LATEUPDATE";         // once a frame, after all updates
inline constexpr char E_ENGINE_PAUSE[] = "E_ENGINE_PAUSE";                   // (bool) into the background or back
inline constexpr char E_ENGINE_DEEPLINK[] = "E_ENGINE_DEEPLINK";             // (std::string) the link
inline constexpr char E_ENGINE_LOW_MEMORY_PRE[] = "E_ENGINE_LOW_MEMORY_PRE"; // around the clean-up
inline constexpr char E_ENGINE_LOW_MEMORY_POST[] = "E_ENGINE_LOW_MEMORY_POST";

} // namespace kt7
