/*
 * Fills the window about a caught creature from its CaughtWindow record. Configure wraps the
 * creature, fills the widgets and, for a newly discovered kind, prepares the effect for the reward
 * of its discovery mission. OnFullyShown then plays that effect once. The button for the storage
 * runs MoveToStorage, whose result decides whether the window closes.
 */
#include "ui/windows/creatures/ModalWindowCatchCreatureUIV2.h"

#include "contracts/screen/IParticleManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/texts/IString.h"
#include "game/containers/habitats/Habitat.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

using CatchView = ModalWindowCatchCreatureUIV2;

// Configure uses these references without checking them for null, so a widget added there must be
// listed here too.
void CatchView::Describe(platform::Fields<CatchView>& fields) {
    fields("Commons", &CatchView::Commons);
    fields("ThumbnailInUI", &CatchView::ThumbnailInUI);
    fields("TextKind", &CatchView::TextKind);
    fields("TextLevel", &CatchView::TextLevel);
    fields("TextDeliveryTime", &CatchView::TextDeliveryTime);
    fields("ImageSizeClass", &CatchView::ImageSizeClass);
    fields("Reward", &CatchView::Reward);
    fields("ExtendedImageAndText_MonetaryValueReward", &CatchView::ExtendedImageAndText_MonetaryValueReward);
    fields("ButtonMoveToStorage", &CatchView::ButtonMoveToStorage);
    fields("ButtonInfo", &CatchView::ButtonInfo);
}

void CatchView::Configure() {
    const IUIContext& ui = *UIContext();
    // Created before anything else is filled, because the texts, the thumbnail and both buttons
    // get their data from it.
    creature_ = std::make_shared<EditCreatureEncapsulation>(Given().Caught.Creature);
    Commons->Configure(Closer(), Header());
    ThumbnailInUI->Show(creature_->ToCreature()->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large));
    TextKind->Reconfigure(creature_->GetFixedName(ui));
    TextLevel->Reconfigure(creature_->GetGameLevelRequired(ui, false));
    ImageSizeClass->Reconfigure(ImageReplacementV2Callbacks(
        ui, LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(creature_->SizeClass())));
    TextDeliveryTime->Reconfigure(Texts().GetDeliveryTime(creature_->GetPostalDeliveryTimeInSeconds(true)));

    // The type of the window is the sole sign of a new kind. For other catches the mission isn't
    // looked up, and the null pointer hides the reward.
    const bool isNew = WindowType() == ModalWindowTypes::CatchCreatureCaughtNoMissionJustDiscovered;
    CreatureDiscoveryMission* const mission = isNew ? creature_->Kind().GetDiscoveryMission() : nullptr;
    Reward->SetActive(mission != nullptr);
    if (mission) {
        const SimpleMonetaryValueStructBased reward = mission->Reward();
        ExtendedImageAndText_MonetaryValueReward->Reconfigure(reward);
        // The check of reward_ keeps a repeated Configure from creating a second effect while the
        // first is still waiting. Without a particle manager there is no effect, but the amount is
        // still shown.
        if (!reward_ && ui.ParticleManager()) reward_ = ui.ParticleManager()->EmitMonetaryValue(reward);
    }

    ButtonMoveToStorage->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::MoveItem, Texts().Send(), {Closer(Bind<&CatchView::MoveToStorage>(this)), true}));
    const Action<> onInfo = Fn(this, [this] { creature_->OpenInfoUIPrototype(*UIContext()); });
    ButtonInfo->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Info, {onInfo, creature_->CanOpenInfoUIPrototype()}));
}

void CatchView::OnFullyShown() {
    // Takes the effect out of the member, so that a later call finds null and doesn't play it
    // again.
    if (const auto reward = std::exchange(reward_, nullptr))
        ExtendedImageAndText_MonetaryValueReward->EmitMonetaryValue(reward);
}

// Moves the creature to the storage and returns whether this window closes.
bool CatchView::MoveToStorage() {
    // Captures the game and the creature instead of `this`, so it doesn't depend on the window
    // still existing when the move is done.
    const Action<> onMoved = Fn([game = Given().Game, caught = Given().Caught.Creature] {
        GameReal* const career = game->AsReal();
        // Other modes of the game give null for AsReal, and a career may have no missions; the
        // creature is then moved without telling anyone.
        if (career && career->Missions()) career->Missions()->OnCreatureCaughtAndMovedToStorage(*caught);
    });
    // The habitat is dereferenced unchecked, so the record must contain one.
    return creature_->MoveToStorageWithUIIntegration(*Given().Caught.Habitat, *UIContext(), onMoved);
}

} // namespace kt7
