#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace kt7 {

class GameReal;
class IUIContext;

// Commands for what the player does in windows, with their questions and messages:
// "cross cpd1 cpd2" brings a child of both into the breed library, "empty" moves the grown ones of all nurseries into
// the storage. None: there is no such command.
std::optional<std::string> RunWindowCommand(GameReal& game, const IUIContext& ui,
                                            std::span<const std::string_view> words);

} // namespace kt7
