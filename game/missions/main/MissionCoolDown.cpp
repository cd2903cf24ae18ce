#include "game/missions/main/MissionCoolDown.h"

#include "contracts/game/ITimeProgressedGameInfo.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

#include <utility>

namespace kt7 {

void MissionCoolDown::UpdateInSeconds(const DateTimeReplacement& utcNow, float secondsBlocked) {
    float secondsLeft = 0;
    if (LastPaidOutUTC != DateTimeReplacement()) {
        if (DateTimeReplacement::IsFirstLater(LastPaidOutUTC, utcNow)) LastPaidOutUTC = utcNow;
        const auto elapsed = static_cast<float>((utcNow - LastPaidOutUTC).TotalSeconds());
        if (elapsed < secondsBlocked) secondsLeft = secondsBlocked - elapsed;
    }
    secondsLeft_.Set(secondsLeft);
}

void MissionCoolDown::End(const DateTimeReplacement& utcNow, float secondsBlocked) {
    LastPaidOutUTC = DateTimeReplacement(utcNow.DateTime().AddSeconds(-(static_cast<double>(secondsBlocked) + 1)));
    UpdateInSeconds(utcNow, secondsBlocked);
}

template <class TInterface>
MainMissionWithCoolDown<TInterface>::MainMissionWithCoolDown(GameBase& game, IMissionICallbacks* callbacks,
                                                             SimpleMonetaryValueStructBased option1Price,
                                                             SimpleMonetaryValueStructBased option2Price)
    : MainMissionBase(game, callbacks),
      coolDown_(game.GameContext().ObservableObjectContext()),
      playNowOption1Price_(std::move(option1Price)),
      playNowOption2Price_(std::move(option2Price)) {}

template <class TInterface>
void MainMissionWithCoolDown<TInterface>::TimeProgressedGame(const ITimeProgressedGameInfo& info) {
    coolDown_.UpdateInSeconds(info.UtcNowNeverGoingBackwards(), SecondsBlockedConsideringSkills());
    UpdateDerivedState();
}

template <class TInterface>
void MainMissionWithCoolDown<TInterface>::BeginCoolDown() {
    coolDown_.LastPaidOutUTC = game_.UTCNowNeverGoingBackwards();
    coolDown_.UpdateInSeconds(coolDown_.LastPaidOutUTC, SecondsBlockedConsideringSkills());
}

// Takes `price` from the player and ends the wait for the mission. Costs nothing if the wait is already over.
template <class TInterface>
Result<BuyResults> MainMissionWithCoolDown<TInterface>::BuyPlayNow(const SimpleMonetaryValueStructBased& price) {
    coolDown_.UpdateInSeconds(game_.UTCNowNeverGoingBackwards(), SecondsBlockedConsideringSkills());
    if (coolDown_.State() == IMainMissionStates::CanBePlayedLaterInTime) {
        if (!game_.Pay(price, "mnow_" + platform::EnumName(this->Type()), true))
            return Result<BuyResults>::Of(BuyResults::ErrorInsufficientFunds);
        coolDown_.End(game_.UTCNowNeverGoingBackwards(), SecondsBlockedConsideringSkills());
    }
    UpdateDerivedState();
    return Result<BuyResults>::Of(BuyResults::Success);
}

template class MainMissionWithCoolDown<IMainMissionStageBased>;
template class MainMissionWithCoolDown<IMainMissionTimeBased>;

} // namespace kt7
