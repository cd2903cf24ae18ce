/*
 * Opens two messages, that there is no store and the question about adverts, each in English,
 * German and Russian. A scene begins a career in its language first and then takes the texts from
 * that career. Since Begin sets the language anew each time, all six can share one career at level
 * 1.
 */
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

template <SupportedLanguages Language>
void NoStore() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    shown.UI().ShowInfoMessage(shown.UIContext().LidManager()->NoStore(), {}, {});
}
template <SupportedLanguages Language>
void Consent() {
    const ShownWindows shown = ShownWindows::Begin(Language);
    ILidManager& texts = *shown.UIContext().LidManager();
    shown.UI().ShowChooseMessage(texts.AdvertsQuestion(), {}, {}, texts.Yes(), texts.No(), {},
                                 texts.PrivacyOptionsHeader());
}

constexpr const char *Relieved = "a stranger is relieved, not refused",
                     *Fair = "neither answer looks like the right one";
} // namespace

std::span<const TestScene> ServiceScenes() {
    // Static, because the returned span only points at the table. The last field names the shared
    // start, whose level must match the one in ShownWindows::Begin, here the default of 1.
    static constexpr TestScene scenes[] = {
        {"NoStore", Relieved, NoStore<SupportedLanguages::English>, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"NoStoreInGerman", Relieved, NoStore<SupportedLanguages::German>, 30, 1280, 960, false, &CareerAtLevel<1>},
        {"NoStoreInRussian", Relieved, NoStore<SupportedLanguages::Russian>, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"Consent", Fair, Consent<SupportedLanguages::English>, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"ConsentInGerman", Fair, Consent<SupportedLanguages::German>, 30, 1280, 960, false, &CareerAtLevel<1>},
        {"ConsentInRussian", Fair, Consent<SupportedLanguages::Russian>, 30, 1200, 540, false, &CareerAtLevel<1>},
    };
    return scenes;
}

} // namespace scenes
