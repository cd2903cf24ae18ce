#include "game/modes/GameSettingsBase.h"

#include "game/core/Changes.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

class GameSettingsBase::ConfirmationToggle final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    ConfirmationToggle(GameSettingsBase& settings, ConfirmationTypes type, const ObservableObjectBaseContext& context)
        : ToggleEncapsulationV2CallbacksSimpleBase(true, context), settings_(settings), type_(type) {}

    bool Get() override { return !settings_.IsNotShown(type_); }
    bool SetAndReturnIfSet(bool value) override {
        std::set<ConfirmationTypes>& notShown = settings_.confirmationTypesNotShown_;
        MarkedIf(value ? notShown.erase(type_) > 0 : notShown.insert(type_).second, settings_.game_);
        return true;
    }

private:
    GameSettingsBase& settings_;
    const ConfirmationTypes type_;
};

GameSettingsBase::GameSettingsBase(GameBase& game, const GameSettingsCreationData& creationData)
    : game_(game),
      context_(game.GameContext().ObservableObjectContext()),
      confirmationTypesNotShown_(creationData.ConfirmationTypesNotShown.begin(),
                                 creationData.ConfirmationTypesNotShown.end()) {}

GameSettingsBase::~GameSettingsBase() = default;

void GameSettingsBase::FillBase(GameSettingsCreationData& creationData) const {
    creationData.ConfirmationTypesNotShown.assign(confirmationTypesNotShown_.begin(), confirmationTypesNotShown_.end());
}

std::unique_ptr<IToggleEncapsulationV2Callbacks>
GameSettingsBase::GetNewToggleEncapsulationCallback(ConfirmationTypes type,
                                                    const ObservableObjectBaseContext& context) {
    return std::make_unique<ConfirmationToggle>(*this, type, context);
}

} // namespace kt7
