#include "contracts/missions/MissionResults.h"
#include "contracts/texts/ILidManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/manager/WindowRecords.h"

namespace kt7 {

using PermissionResultExtensions::HasOrCanFix;

namespace {

// None, or one that may not be changed: nothing opens.
template <class T, class F>
std::shared_ptr<ContainerBase> Allowed(T* containerOrNull, F&& can) {
    return containerOrNull && BuyResultExtensions::IsSuccess(can(*containerOrNull))
               ? Hold(&containerOrNull->AsContainerBase())
               : nullptr;
}

} // namespace

Aquarium* UIManager::CheckAquariumSelected() {
    Aquarium* const aquarium = game_ ? game_->AquariumWorkingOn() : nullptr;
    if (!aquarium) ShowErrorMessage(Texts().ErrorNoAquariumSelected());
    return aquarium;
}

// Creatures

void UIManager::ShowAddCreature() {
    if (!CheckGameLoaded()) return;
    if (Aquarium* const aquarium = CheckAquariumSelected()) ShowAddCreature(aquarium);
}
void UIManager::ShowAddCreature(IContainerWithCreatures* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddCreatures(); }))
        windows_->Show(BuyCreatureWindow{container});
}
void UIManager::ShowCreatureInfo(IContainerWithCreatures* containerOrNull,
                                 const std::shared_ptr<EditCreatureEncapsulation>& current,
                                 const std::vector<std::shared_ptr<EditCreatureEncapsulation>>& all,
                                 ModalWindowCreatureInfoUseCases useCase) {
    if (CheckGameLoaded() && containerOrNull)
        windows_->Show(CreatureInfoWindow{Hold(&containerOrNull->AsContainerBase()), current, all, useCase});
}
void UIManager::ShowSelectCreaturePrototype(const std::vector<std::shared_ptr<CreaturePrototype>>& kinds,
                                            CreaturePrototype* initial, CreaturePrototype* exclusion,
                                            const Func<bool, CreaturePrototype&>& onSelect) {
    const auto held = [](CreaturePrototype* kind) { return kind ? Hold(kind) : nullptr; };
    if (CheckGameLoaded()) windows_->Show(SelectCreatureKindWindow{kinds, held(initial), held(exclusion), onSelect});
}

// Decorations and what lies around them

void UIManager::ShowDecorationsInContainer(IContainerWithDecorations* containerOrNull) {
    if (CheckGameLoaded() && containerOrNull)
        windows_->Show(DecorationsWindow{Hold(&containerOrNull->AsContainerBase())});
}
void UIManager::ShowAddDecoration() {
    if (!CheckGameLoaded()) return;
    if (Aquarium* const aquarium = CheckAquariumSelected()) ShowAddDecoration(aquarium);
}
void UIManager::ShowAddDecoration(IContainerWithDecorations* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddDecorations(); }))
        windows_->Show(BuyDecorationWindow{container});
}
void UIManager::ShowDecorationInfo(IContainerWithDecorations* containerOrNull,
                                   const std::shared_ptr<EditDecorationEncapsulation>& current,
                                   const std::vector<std::shared_ptr<EditDecorationEncapsulation>>& all,
                                   ModalWindowDecorationInfoUseCases) {
    if (CheckGameLoaded() && containerOrNull)
        windows_->Show(DecorationInfoWindow{Hold(&containerOrNull->AsContainerBase()), current, all});
}
void UIManager::ShowSelectDecorationPrototypeVariant(
    DecorationPrototype& kind, const DecorationPrototypeVariantInformation&,
    const DecorationPrototypeVariantInformation* exclusionOrNull,
    const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) {
    std::vector<std::shared_ptr<DecorationPrototypeVariantInformation>> variants;
    if (kind.CanViewVariants()) {
        auto all = kind.GetAllVariantInformationOrNullForTooMany();
        if (!all) return ShowErrorMessage(Texts().ErrorNotSupported());
        for (auto& variant : *all)
            if (!exclusionOrNull || !(*variant == *exclusionOrNull)) variants.push_back(std::move(variant));
    } else {
        variants.push_back(kind.GetNewDefaultVariantInformation());
    }
    if (CheckGameLoaded()) windows_->Show(SelectVariantWindow{Hold(&kind), std::move(variants), onSelect});
}
void UIManager::ShowSetBackground(IContainerWithBackgrounds* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddBackgrounds(); }))
        windows_->Show(BuyBackgroundWindow{container});
}
void UIManager::ShowSetLight(IContainerWithLights* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanChangeLights(true); }))
        windows_->Show(BuyLightWindow{container});
}
void UIManager::ShowSetGravel(IContainerWithGravels* containerOrNull, int32_t index) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddGravels(); }))
        windows_->Show(BuyGravelWindow{container, index});
}
void UIManager::ShowSetScattered(IContainerWithScattereds* containerOrNull, int32_t index) {
    if (CheckGameLoaded() && containerOrNull && containerOrNull->CanChangeScattereds(true))
        windows_->Show(BuyScatteredWindow{Hold(&containerOrNull->AsContainerBase()), index});
}

// Containers

void UIManager::ShowEquipmentFilters(IContainerWithEquipmentFilterAndCreatures* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddEquipmentFilters(); }))
        windows_->Show(EquipmentFiltersWindow{container});
}
void UIManager::ShowMilestones(GameReal& game, bool) {
    if (CheckGameLoaded()) windows_->Show(MilestonesWindow{Hold<GameBase>(&game)});
}
void UIManager::ShowPublishAquariums(Aquarium*) {
    if (!CheckGameLoaded()) return;
    PlainContent content;
    for (const auto& aquarium : game_->Aquariums().TheItems())
        content.Buttons.push_back({AsDirectString(aquarium->GivenName()), Fn(this, [this, aquarium] {
                                       ShowPublishedAquariumDetails(
                                           std::make_shared<EditAquariumEncapsulation>(aquarium));
                                       return false;
                                   })});
    windows_->Show(DialogWindow{ModalWindowTypes::PublishAquariums, std::move(content)});
}
void UIManager::ShowPublishedAquariumDetails(const std::shared_ptr<EditAquariumEncapsulation>& aquarium) {
    if (!CheckGameLoaded() || !aquarium) return;
    PlainContent content{.Title = AsDirectString(aquarium->GivenName())};
    content.Picture = aquarium->GetThumbnailInfo(*uiContext_);
    if (aquarium->IsPublished()) {
        content.Message = AsDirectString(aquarium->ServerAssignedPublicationIdUserFacing());
        content.Buttons = {{Texts().AquariumCopyCode(), Fn(this, [this, aquarium] {
                                aquarium->CopyCodeWithUIIntegration(*uiContext_);
                                return false;
                            })}};
    } else {
        content.Buttons = {{Texts().AquariumPublish(), Fn(this, [this, aquarium] {
                                aquarium->PublishWithUIIntegration(*uiContext_, {});
                                return true;
                            })}};
    }
    windows_->Show(DialogWindow{ModalWindowTypes::DetailedPublishedAquariumInfo, std::move(content)});
}
void UIManager::ShowCloneAquariumMessage(const Price& tankCoins, const Price& tankDiamonds,
                                         const Price& decorationCoins, const Price& decorationDiamonds,
                                         const Func<bool>& onClone) {
    if (!CheckGameLoaded() || uiContext_->ModalWindowManager()->IsOpen(ModalWindowTypes::CloneAquarium)) return;
    const auto line = [this](const Text& what, const Price& coins, const Price& diamonds) {
        std::string text = "\n" + what->Value() + ":";
        for (const Price& price : {coins, diamonds})
            if (price.IsRealAmount()) text += " " + price.GetText(*uiContext_, true);
        return text;
    };
    PlainContent content;
    content.Message = AsDirectString(Texts().CloneAquariumInfo()->Value() +
                                     line(Texts().CloneAquariumAqua(), tankCoins, tankDiamonds) +
                                     line(Texts().CloneAquariumDecos(), decorationCoins, decorationDiamonds));
    content.Buttons = {{Texts().Cancel(), {}}, {Texts().CloneAquarium(), onClone}};
    windows_->Show(DialogWindow{ModalWindowTypes::CloneAquarium, std::move(content)});
}
void UIManager::ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) {
    if (!CheckGameLoaded()) return;
    const bool noAquarium = choice.Aquariums ? choice.Aquariums->empty() : game_->Aquariums().Count() == 0;
    const bool noHabitat = choice.Habitats ? choice.Habitats->empty() : game_->Habitats().Count() == 0;
    if (noAquarium && noHabitat && !choice.ShowStorage)
        return ShowErrorMessage(Texts().ErrorNoMatchingAquariumOrHabitatAvailable());
    windows_->Show(SelectContainerWindow{game_, choice});
}

// Missions. A run that ends for several reasons at once has one end window, which books it.

std::shared_ptr<GameReal> UIManager::CareerWithMissions() {
    return CheckGameLoaded() && HasOrCanFix(game_->Permissions().SupportsMissions()) ? Career() : nullptr;
}
void UIManager::ShowMissionEnd(IMainMission* missionOrNull, ModalWindowTypes won, ModalWindowTypes lost) {
    if (!CareerWithMissions()) return;
    IModalWindowManager& stack = *uiContext_->ModalWindowManager();
    const auto mission = MainMissionEncapsulation::Create(missionOrNull);
    if (mission && !stack.IsOpen(won) && !stack.IsOpen(lost))
        windows_->Show(MissionEndWindow{mission->IsSuccess() ? won : lost, mission});
}
void UIManager::ShowMainMissionInfoOrStartScreenIfAlreadyStarted(IMainMission& mission) {
    const std::shared_ptr<GameReal> career = CareerWithMissions();
    const auto facade = career ? MainMissionEncapsulation::Create(&mission) : nullptr;
    if (!facade) return;
    ModalWindowTypes window;
    switch (facade->MainMissionType()) {
    case IMainMissionTypes::TakePictureTimeBased: window = ModalWindowTypes::MissionTakePictureInfoOrStart; break;
    case IMainMissionTypes::CatchTimeBased: window = ModalWindowTypes::MissionCatchCreatureInfoOrStart; break;
    case IMainMissionTypes::CleanTimeBased: window = ModalWindowTypes::MissionCleanGarbageInfoOrStart; break;
    case IMainMissionTypes::EatCreatureStageBased: window = ModalWindowTypes::MissionEatCreatureInfoOrStart; break;
    default: return;
    }
    windows_->Show(MissionStartWindow{window, facade, career->CurrentMissionOrNull() == &mission});
}
void UIManager::ShowMainMissionTakePictureEndScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                                    const HabitatTakePictureResult*) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionTakePictureEndWon, ModalWindowTypes::MissionTakePictureEndLost);
}
void UIManager::ShowMainMissionTakePictureTakenScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                                      const HabitatTakePictureResult& result) {
    if (result.Rating.IsSuccess()) return ShowMainMissionTakePictureEndScreen(mission, &result);
    if (!CareerWithMissions()) return;
    PlainContent content{.Title = Texts().PictureTaken(),
                         .Message = Texts().GetMissionTakePictureRatingText(result.Rating.Rating)};
    content.Buttons = {{Texts().Continue(), {}}};
    windows_->Show(DialogWindow{ModalWindowTypes::MissionTakePictureTaken, std::move(content)});
}
void UIManager::ShowMainMissionCatchCreatureEndScreen(const HabitatMissionCatchResult& result) {
    ShowMissionEnd(result.Mission, ModalWindowTypes::MissionCatchCreatureEndWon,
                   ModalWindowTypes::MissionCatchCreatureEndLost);
}
void UIManager::ShowMainMissionCleanGarbageEndScreen(const HabitatMissionCleanResult& result) {
    ShowMissionEnd(result.Mission, ModalWindowTypes::MissionCleanGarbageEndWon,
                   ModalWindowTypes::MissionCleanGarbageEndLost);
}
void UIManager::ShowMainMissionEatCreatureSucceededScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionEatCreatureSucceeded, ModalWindowTypes::MissionEatCreatureFailed);
}
void UIManager::ShowMainMissionEatCreatureFailedScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionEatCreatureSucceeded, ModalWindowTypes::MissionEatCreatureFailed);
}
void UIManager::ShowMainMissionEatCreatureGetReadyScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    if (!CareerWithMissions()) return;
    PlainContent content{.Title = Texts().GetReady()};
    content.Buttons = {{Texts().Start(), {}}};
    windows_->Show(DialogWindow{ModalWindowTypes::MissionEatCreatureGetReady, std::move(content)});
}

} // namespace kt7
