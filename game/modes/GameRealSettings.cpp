#include "game/modes/GameRealSettings.h"

namespace kt7 {

class GameRealSettings::Toggle final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    Toggle(WritableObservableObject<bool>& setting, bool raisesChanges, const ObservableObjectBaseContext& context)
        : ToggleEncapsulationV2CallbacksSimpleBase(true, context), setting_(setting), raisesChanges_(raisesChanges) {}

    bool Get() override { return setting_.Get(); }
    bool SetAndReturnIfSet(bool value) override {
        const bool changes = setting_.Get() != value;
        setting_.Set(value);
        if (changes && raisesChanges_) InvokeOnChanged(value);
        return true;
    }

private:
    WritableObservableObject<bool>& setting_;
    const bool raisesChanges_;
};

std::unique_ptr<GameRealSettings> GameRealSettings::Create(const ObservableObjectBaseContext& context,
                                                           const std::optional<CreationData>& creationData) {
    return std::unique_ptr<GameRealSettings>(
        new GameRealSettings(context, creationData ? *creationData : GetDefaultCreationData()));
}

GameRealSettings::GameRealSettings(const ObservableObjectBaseContext& context, const CreationData& creationData)
    : GameSettingsBase(context, creationData),
      showProgressFeedCreatures_(creationData.ShowProgressFeedCreatures, context),
      showProgressEditCreatures_(creationData.ShowProgressEditCreatures, context),
      habitatsStickyController_(creationData.HabitatsStickyController, context),
      miniGamesStickyController_(creationData.MiniGamesStickyController, context),
      advancedEditDecoMode_(creationData.AdvancedEditDecoMode, context) {}

GameRealSettings::~GameRealSettings() = default;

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
    if (!toggle) toggle = std::make_unique<Toggle>(setting, raisesChanges, context_);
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
