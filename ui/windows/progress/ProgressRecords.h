#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "ui/windows/CommonRecords.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

// Records with which the windows of this folder are opened.
namespace kt7 {

class GameBase;
class IParticleManagerIEmitOperation;
enum class ILogicSkillTypes : int32_t;

struct SkillsWindow {
    static constexpr auto Type = ModalWindowTypes::DetailedSkillList;
    std::shared_ptr<GameBase> Game;
    std::optional<ILogicSkillTypes> Highlighted;
};

struct LevelUpWindow {
    static constexpr auto Type = ModalWindowTypes::LevelUp;
    std::shared_ptr<GameBase> Game;
    int32_t Level = 0;
    // Animations of the rewards, which have been paid already.
    std::vector<std::shared_ptr<IParticleManagerIEmitOperation>> Flights = {};
};

using MilestonesWindow = GameWindow<ModalWindowTypes::Milestones>;

struct DailyRewardWindow {
    static constexpr auto Type = ModalWindowTypes::DailyReward;
    std::shared_ptr<GameBase> Game;
    SimpleMonetaryValueStructBased Reward, AdditionalReward;
    int32_t DaysPlayed = 0;
    std::shared_ptr<IParticleManagerIEmitOperation> Flight = {}; // animation of the reward, which has been paid already
};

} // namespace kt7
