#include "game/modes/GameSandboxSettings.h"

namespace kt7 {

std::unique_ptr<GameSandboxSettings> GameSandboxSettings::Create(GameBase& game,
                                                                 const std::optional<CreationData>& creationData) {
    return std::unique_ptr<GameSandboxSettings>(
        new GameSandboxSettings(game, creationData ? *creationData : GetDefaultCreationData()));
}

GameSandboxSettings::GameSandboxSettings(GameBase& game, const CreationData& creationData)
    : GameSettingsBase(game, creationData), dummyInt3_(creationData.DummyInt3), advancedEditDecoMode_(true, context_) {}

GameSandboxSettings::~GameSandboxSettings() = default;

GameSandboxSettings::CreationData GameSandboxSettings::GetDefaultCreationData() {
    CreationData result;
    result.DummyInt3 = 2;
    return result;
}

GameSandboxSettings::CreationData GameSandboxSettings::GetCreationData() const {
    CreationData result;
    FillBase(result);
    result.DummyInt3 = dummyInt3_;
    return result;
}

IToggleEncapsulationV2Callbacks& GameSandboxSettings::Get(std::unique_ptr<IToggleEncapsulationV2Callbacks>& toggle) {
    if (!toggle) toggle = std::make_unique<ToggleEncapsulationV2CallbacksSimple>(false, false, context_);
    return *toggle;
}

IToggleEncapsulationV2Callbacks& GameSandboxSettings::ToggleShowProgressEditCreaturesEncapsulationCallbacksV2() {
    return Get(toggleEdit_);
}

IToggleEncapsulationV2Callbacks& GameSandboxSettings::ToggleShowProgressFeedCreaturesEncapsulationCallbacksV2() {
    return Get(toggleFeed_);
}

IToggleEncapsulationV2Callbacks& GameSandboxSettings::ToggleHabitatsStickyControllerEncapsulationCallbacksV2() {
    return Get(toggleHabitats_);
}

IToggleEncapsulationV2Callbacks& GameSandboxSettings::ToggleMiniGamesStickyControllerEncapsulationCallbacksV2() {
    return Get(toggleMiniGames_);
}

} // namespace kt7
