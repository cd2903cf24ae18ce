/*
 * Puts together a report of labelled lines about a game, its device and the shop.
 * CollectSupportInformation first gathers the clocks, screen, graphics data and shop, then appends
 * line after line to one text. Both clocks go through SecondsSince1970, so their difference can be
 * printed in seconds.
 */
#include "services/device/SupportManager.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/services/IIAPManager.h"
#include "core/dates/DeviceClock.h"
#include "core/engine/IEngineManager.h"
#include "core/helpers/RoundingHelper.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameBase.h"
#include "platform/drawing/Device.h"
#include "platform/host/Machine.h"

#include <algorithm>
#include <fmt/core.h>

namespace kt7 {
namespace {

// Divides as double, so the fraction survives until the rounding: ticks worth 90.6 seconds give
// 91. An int32_t can hold such times until January 2038.
int32_t SecondsSince1970(const DateTimeReplacement& time) {
    const int64_t ticks = time.DateTime().Ticks() - DeviceClock::TicksAt1970;
    return RoundingHelper::RoundToInt(static_cast<double>(ticks) / DeviceClock::TicksPerSecond,
                                      RoundingOptions::RoundArithmetic);
}

} // namespace

std::string SupportManager::CollectSupportInformation(GameBase& game) {
    const int32_t gameTime = SecondsSince1970(game.UTCNowNeverGoingBackwards());
    const int32_t deviceTime = SecondsSince1970(DateTimeReplacement::UTCNowCachedCanBeCheated());
    const SupportContext support = game.GetSupportContext();
    // The managers of the screen, the shop and the engine must be registered before this function
    // is called.
    const IScreenProperties& screen = *InjectionManager()->Get<IScreenManager>()->ScreenProperties().Get();
    const platform::DeviceAbilities& graphics = platform::Device::Abilities();
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    // Leaves out habitats of types that can't be bought: of 5 habitats with 2 such ones, the
    // report shows H:3.
    const auto bought = std::ranges::count_if(game.Habitats().TheItems(), [](const auto& habitat) {
        return HabitatAbstractedTypeExtensions::CanBuy(habitat->AbstractedType());
    });
    IGame::IFunds& funds = game.Funds();

    std::string text = "-------Internal data-------\n";
    // The heading is the first line, so this is the second one, as the class promises. A line
    // inserted above would move the ids.
    text += fmt::format("IS 1: {} : {}\n", support.Guid.ToString(), support.CaseId);
    text += fmt::format("IS 2: {}\n", InjectionManager()->Get<IEngineManager>()->AppVersion());
    text += fmt::format("IS 3: {}/{}\n", platform::DeviceModel(), platform::SystemDescription());
    text += fmt::format("IS 4: {}x{}@{} ({}x{})\n", screen.FullSize().x, screen.FullSize().y, screen.DPI(),
                        static_cast<int>(screen.SafeArea().width), static_cast<int>(screen.SafeArea().height));
    text += fmt::format("IS 5: {}/{}/{}\n", graphics.Version, graphics.MemoryMegabytes, graphics.ShaderLevel);
    text += fmt::format("IS 6: {}\n", game.GfxSupportInformation());
    // Availability is printed as the enumerator's number, so reordering that enum changes how
    // reports must be read.
    text += fmt::format("PU: AV:{}/TA:{}\n", static_cast<int>(shop->Availability().Get()), shop->PurchasesPaidOut());
    text += fmt::format("FU: C:{}/D:{}/S:{}/B:{}\n", funds.Coins().Get().ToString(), funds.Diamonds().Get().ToString(),
                        funds.SkillPoints().Get().ToString(), funds.Bubbles().Get().ToString());
    text += fmt::format("PR: L:{}/P:{}\n", game.Level(), game.GamePoints().Points().Get().ToString());
    text += fmt::format("CO: A:{}/N:{}/H:{}\n", game.Aquariums().Count(), game.Nurseries().Count(), bought);
    // The number in brackets is game time minus device time: 1000 and 940 give 60, so the game's
    // clock is a minute ahead. A negative number means that the device's clock is ahead.
    text += fmt::format("TI: NG:{}/NC:{}({})/D:{}\n", gameTime, deviceTime, gameTime - deviceTime,
                        game.GetDaysPlayedZeroBased(game.UTCNowNeverGoingBackwards()));
    return text;
}

} // namespace kt7
