#include "game/modes/GameRealSettings.h"

#include "game/core/Changes.h"

namespace kt7 {

class GameRealSettings::Toggle final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    Toggle(GameRealSettings& settings, WritableObservableObject<bool>& setting, bool raisesChanges)
        : ToggleEncapsulationV2CallbacksSimpleBase(true, settings.context_),
          settings_(settings),
          setting_(setting),
          raisesChanges_(raisesChanges) {}

    bool Get() override { return setting_.Get(); }
    bool SetAndReturnIfSet(bool value) override {
        if (settings_.Set(setting_, value) && raisesChanges_) InvokeOnChanged(value);
        return true;
    }

private:
    GameRealSettings& settings_;
    WritableObservableObject<bool>& setting_;
    const bool raisesChanges_;
};

std::unique_ptr<GameRealSettings> GameRealSettings::Create(GameBase& game,
                                                           const std::optional<CreationData>& creationData) {
    return std::unique_ptr<GameRealSettings>(
        new GameRealSettings(game, creationData ? *creationData : GetDefaultCreationData()));
}

GameRealSettings::GameRealSettings(GameBase& game, const CreationData& creationData)
    : GameSettingsBase(game, creationData),
      showProgressFeedCreatures_(creationData.ShowProgressFeedCreatures, context_),
      showProgressEditCreatures_(creationData.ShowProgressEditCreatures, context_),
      habitatsStickyController_(creationData.HabitatsStickyController, context_),
      miniGamesStickyController_(creationData.MiniGamesStickyController, context_),
      advancedEditDecoMode_(creationData.AdvancedEditDecoMode, context_) {}

GameRealSettings::~GameRealSettings() = default;

bool GameRealSettings::Set(WritableObservableObject<bool>& setting, bool value) {
    const bool changes = setting.Get() != value;
    setting.Set(value);
    return MarkedIf(changes, game_);
}

GameRealSettings::CreationData GameRealSettings::GetDefaultCreationData() {
    CreationData result;
    result.ShowProgressFeedCreatures = result.ShowProgressEditCreatures = result.AdvancedEditDecoMode = true;
    return result;
}

GameRealSettings::CreationData GameRealSettings::GetCreationData() const {
    CreationData result;
    FillBase(result);
    result.ShowProgressFeedCreatures = showProgressFeedCreatures_.Get();
    result.ShowProgressEditCreatures = showProgressEditCreatures_.Get();
    result.HabitatsStickyController = habitatsStickyController_.Get();
    result.MiniGamesStickyController = miniGamesStickyController_.Get();
    result.AdvancedEditDecoMode = advancedEditDecoMode_.Get();
    return result;
}

IToggleEncapsulationV2Callbacks& GameRealSettings::Get(std::unique_ptr<Toggle>& toggle,
                                                       WritableObservableObject<bool>& setting, bool raisesChanges) {
    if (!toggle) toggle = std::make_unique<Toggle>(*this, setting, raisesChanges);
    return *toggle;
}

IToggleEncapsulationV2Callbacks& GameRealSettings::ToggleShowProgressEditCreaturesEncapsulationCallbacksV2() {
    return Get(toggleEdit_, showProgressEditCreatures_, true);
}

IToggleEncapsulationV2Callbacks& GameRealSettings::ToggleShowProgressFeedCreaturesEncapsulationCallbacksV2() {
    return Get(toggleFeed_, showProgressFeedCreatures_, true);
}

IToggleEncapsulationV2Callbacks& GameRealSettings::ToggleHabitatsStickyControllerEncapsulationCallbacksV2() {
    return Get(toggleHabitats_, habitatsStickyController_, false);
}

IToggleEncapsulationV2Callbacks& GameRealSettings::ToggleMiniGamesStickyControllerEncapsulationCallbacksV2() {
    return Get(toggleMiniGames_, miniGamesStickyController_, false);
}

} // namespace kt7
