/*
 * Presents one creature kind with its picture, name and three buttons, and a reward if a mission
 * was given. Configure reads the record that the window was opened with and may start a reward
 * animation. Its handle waits in flight_ until OnFullyShown hands it to the Reward widget.
 */
#include "ui/windows/kinds/ModalWindowJustBredUI.h"

#include "contracts/screen/IParticleManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/collection/CreatureMissions.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/missions/MissionEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <utility>

namespace kt7 {

ModalWindowJustBredUI::~ModalWindowJustBredUI() = default;

void ModalWindowJustBredUI::Describe(platform::Fields<ModalWindowJustBredUI>& fields) {
    using T = ModalWindowJustBredUI;
    fields("Picture", &T::Picture);
    fields("TextName", &T::TextName);
    fields("TextDetails", &T::TextDetails);
    fields("Reward", &T::Reward);
    fields("ButtonOkay", &T::ButtonOkay);
    fields("ButtonBuy", &T::ButtonBuy);
    fields("ButtonInfo", &T::ButtonInfo);
}

void ModalWindowJustBredUI::Configure() {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<CreaturePrototype> kind = Given().Creature;
    Picture->Show(kind->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large));
    TextName->Reconfigure(kind->GetFixedName(ui));
    TextDetails->Reconfigure(Texts().GetLocalizedString("creature.xbreed.new"));
    ButtonOkay->Reconfigure(ButtonReplacementV2Callbacks(Texts().Okay(), {Closer(), true}));
    // The lambda holds its own shared_ptr to the kind, so the creature outlives Configure for as
    // long as the button can be pressed.
    const Func<bool> buy = Fn([&ui, kind] {
        ui.UIManager()->ShowBuyHybrid(*kind);
        return true;
    });
    ButtonBuy->Reconfigure(ButtonReplacementV2Callbacks(Texts().Buy(), {Closer(buy), true}));
    ButtonInfo->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Info, Texts().Info(),
        {WhileOpen([&ui, kind] { ui.UIManager()->ShowCreaturePrototypeInfoGeneral(*kind); }), true}));
    // Must come before the early return, so that the reward is also switched off when there is no
    // mission.
    Reward->Owner().SetActive(Given().Mission != nullptr);
    if (!Given().Mission) return;
    const SimpleMonetaryValueStructBased reward = MissionCollectionItemEncapsulation(*Given().Mission).GetReward();
    Reward->Reconfigure(reward);
    // Starts one animation at most while the window opens: a repeated Configure finds flight_ set,
    // and once the window is fully shown nothing is emitted, as OnFullyShown would have emptied
    // flight_ by then.
    if (!flight_ && !IsFullyShown()) flight_ = ui.ParticleManager()->EmitMonetaryValue(reward);
}

void ModalWindowJustBredUI::OnFullyShown() {
    // The exchange empties flight_ first, so a second call finds null and does nothing, just as
    // when no mission was given.
    if (const auto flight = std::exchange(flight_, nullptr)) Reward->EmitMonetaryValue(flight);
}

} // namespace kt7
