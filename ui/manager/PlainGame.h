#pragma once

#include "contracts/managers/ModalWindowTypes.h"
#include "core/callbacks/Action.h"
#include "ui/windows/PlainContent.h"

#include <memory>
#include <optional>
#include <string>

namespace kt7 {

class GameBase;
class GameReal;
class MainMissionEncapsulation;
enum class ILogicSkillTypes : int32_t;

// Plain windows of the whole game.
namespace PlainGame {

// Those that ask for nothing but the game. Empty for all others.
PlainContent OfGame(ModalWindowTypes type, GameBase& game, const IUIContext& ui);
// The cross only closes it; leaving has its own button.
PlainContent Pause(const std::shared_ptr<MainMissionEncapsulation>& missionOrNone, const Action<>& onExit,
                   const IUIContext& ui);

// Progress
PlainContent Skills(GameReal& game, std::optional<ILogicSkillTypes> startAt, const IUIContext& ui);
PlainContent Missions(GameReal& game, std::optional<ModalWindowMissionsUITabs> tab, const IUIContext& ui);

} // namespace PlainGame

} // namespace kt7
