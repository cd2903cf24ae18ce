/*
 * Opens the game's windows for creatures, decorations, containers, stickers, colours and missions.
 * No window opens without a loaded game; past that check, an opener tests its arguments and any
 * permission, packs what the window needs into a window record and passes it to windows_->Show. A
 * request that can't be met ends either in silence or in an error message, depending on the
 * opener. Container and creature pointers become shared pointers through Hold on their way into a
 * record, so null is tested before that. Mission windows pass a further gate, CareerWithMissions,
 * and the mission end screens meet in ShowMissionEnd, where the mission's own state picks the won
 * or the lost window.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/Screenshots.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/texts/ILidManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/missions/collection/CreatureMissions.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "platform/drawing/Texture.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/containers/ContainerRecords.h"
#include "ui/windows/creatures/CreatureRecords.h"
#include "ui/windows/dialogs/DialogRecords.h"
#include "ui/windows/kinds/KindRecords.h"
#include "ui/windows/looks/LookRecords.h"
#include "ui/windows/missions/MissionRecords.h"
#include "ui/windows/progress/ProgressRecords.h"
#include "ui/windows/shop/ShopRecords.h"
#include "ui/windows/social/SocialRecords.h"

namespace kt7 {

using PermissionResultExtensions::HasOrCanFix;

namespace {

// None, or one that may not be changed: nothing opens.
template <class T, class F>
std::shared_ptr<ContainerBase> Allowed(T* containerOrNull, F&& can) {
    // The null test must stay in front, since can receives a reference. Callers get one null
    // result for both a missing and a refused container, so a single test is enough for them.
    return containerOrNull && BuyResultExtensions::IsSuccess(can(*containerOrNull))
               ? Hold(&containerOrNull->AsContainerBase())
               : nullptr;
}

} // namespace

// Returns the aquarium being worked on, or null after telling the player that none is selected. A
// missing game gives the same message, so callers check for a loaded game first.
Aquarium* UIManager::CheckAquariumSelected() {
    Aquarium* const aquarium = game_ ? game_->AquariumWorkingOn() : nullptr;
    if (!aquarium) ShowErrorMessage(Texts().ErrorNoAquariumSelected());
    return aquarium;
}

// Creatures

void UIManager::ShowAddCreature() {
    // This check has to precede CheckAquariumSelected, which would otherwise report a missing game
    // as a missing aquarium selection.
    if (!CheckGameLoaded()) return;
    if (Aquarium* const aquarium = CheckAquariumSelected()) ShowAddCreature(aquarium);
}
void UIManager::ShowAddCreature(IContainerWithCreatures* containerOrNull) {
    if (!CheckGameLoaded()) return;
    // The lambda names the permission that matters for this window, and Allowed calls it only for
    // a container that exists. On refusal this opener adds no message of its own.
    const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddCreatures(); });
    if (container) windows_->Show(BuyCreatureWindow{container});
}
void UIManager::ShowCreatureInfo(IContainerWithCreatures* containerOrNull,
                                 const std::shared_ptr<EditCreatureEncapsulation>& current,
                                 const std::vector<std::shared_ptr<EditCreatureEncapsulation>>& all,
                                 ModalWindowCreatureInfoUseCases useCase) {
    // Both the container and the creature to show are required; if either is null the call does
    // nothing. The list in all is passed on as it is.
    if (CheckGameLoaded() && containerOrNull && current)
        windows_->Show(CreatureInfoWindow{Hold(&containerOrNull->AsContainerBase()), {current, all}, useCase});
}
// Shows a stored creature in the same window as one living in a container. That window takes
// creature facades, so the storage items are converted first. Does nothing when current isn't a
// creature.
void UIManager::ShowStorageItemInfoCreature(Storage* storageOrNull,
                                            const std::shared_ptr<StorageItemEncapsulation>& current,
                                            const std::vector<std::shared_ptr<StorageItemEncapsulation>>& all,
                                            ModalWindowCreatureInfoUseCases useCase) {
    if (!CheckGameLoaded() || !storageOrNull || !current || !current->ToCreature()) return;
    std::vector<std::shared_ptr<EditCreatureEncapsulation>> creatures; // decorations are left out
    std::shared_ptr<EditCreatureEncapsulation> shown;
    // Entries of all are dereferenced without a test, so the list must not contain null.
    for (const auto& item : all) {
        if (!item->ToCreature()) continue;
        creatures.push_back(std::make_shared<EditCreatureEncapsulation>(Hold(item->ToCreature())));
        // Facades are made anew here, so the match is by the creature behind them. Example: for
        // items creature A, a decoration, creature B with current B, creatures becomes A, B and
        // shown is the very facade stored at index 1, not a second one for B.
        if (item->ToCreature() == current->ToCreature()) shown = creatures.back();
    }
    // Reached when all doesn't hold the current creature. The window still gets a facade to show,
    // but this one isn't added to creatures.
    if (!shown) shown = std::make_shared<EditCreatureEncapsulation>(Hold(current->ToCreature()));
    windows_->Show(CreatureInfoWindow{Hold(&storageOrNull->AsContainerBase()), {shown, creatures}, useCase});
}

// All pages of a window, and the first to be seen.
template <class T>
static std::pair<size_t, std::vector<std::shared_ptr<T>>> PagesAt(const std::shared_ptr<T>& current,
                                                                  std::vector<std::shared_ptr<T>> all) {
    // Comparing the shared pointers would miss a match, because two facades of one model are
    // different objects; the facade itself decides whether both stand for the same model.
    auto found = std::ranges::find_if(all, [&current](const std::shared_ptr<T>& each) {
        return each->ConsiderSameUnderlyingModel(current.get()); // each opener has facades of its own
    });
    // insert may move the elements and makes found invalid, so its return value has to replace
    // found. Example: current D with pages A, B, C gives D, A, B, C and index 0, while current B
    // gives index 1 and an unchanged list. As all is a copy, the caller's list never grows.
    if (found == all.end()) found = all.insert(all.begin(), current);
    // The index is worked out before the pair takes over the vector; it must not be computed from
    // all after the move.
    return {static_cast<size_t>(found - all.begin()), std::move(all)};
}
void UIManager::ShowStorageItemInfoDecoration(Storage* storageOrNull,
                                              const std::shared_ptr<StorageItemEncapsulation>& current,
                                              const std::vector<std::shared_ptr<StorageItemEncapsulation>>& all,
                                              ModalWindowDecorationInfoUseCases useCase) {
    if (!CheckGameLoaded() || !storageOrNull || !current) return;
    // Ensures that the current item is among the pages, so first is a valid index even when all is
    // empty.
    auto [first, pages] = PagesAt(current, all);
    // Sets Storage and Stored, while ShowDecorationInfo sets Container and Placed for items that
    // stand in a container. Fields not named here keep their defaults, so one record type serves
    // both cases.
    windows_->Show(DecorationInfoWindow{
        .UseCase = useCase, .First = first, .Storage = Hold(storageOrNull), .Stored = std::move(pages)});
}

// Without a creature the player picks one there.
template <class TWindow, class TState>
static TWindow ChangeOf(const std::shared_ptr<GameBase>& game, Creature* creatureOrNull,
                        ContainerBase* containerOrNull) {
    // The state is shared between the window record and whoever else holds the pointer, so a
    // caller can still adjust it after this function returns, as ShowPersonalizeCreature does.
    const auto state = std::make_shared<TState>();
    // Choose is called even when both arguments are null, which leaves the choice to the player.
    // Creature and container are tested separately, so either may be given alone.
    state->Choose(creatureOrNull ? Hold(creatureOrNull) : nullptr, containerOrNull ? Hold(containerOrNull) : nullptr);
    return {game, state};
}
void UIManager::ShowRecolorCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) {
    if (CheckGameLoaded()) windows_->Show(ChangeOf<RecolorWindow, Recoloring>(game_, creatureOrNull, containerOrNull));
}
void UIManager::ShowPersonalizeCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) {
    if (!CheckGameLoaded()) return;
    // The record is const, but its State is a pointer, so the sticker can still be set on the
    // state behind it.
    const PersonalizeWindow window = ChangeOf<PersonalizeWindow, Stickering>(game_, creatureOrNull, containerOrNull);
    // Picks up what the session remembers for this window type, so that the player finds the last
    // used sticker again. There may be no such data, or data without a sticker; the window then
    // opens with the state as Choose left it.
    const auto last = uiContext_->SessionManager()->WindowData().Get<ModalWindowPersonalizeCreatureSessionData>(
        PersonalizeWindow::Type);
    // Must run before Show, so that the window starts with the sticker already in place.
    if (last && last->Sticker) window.State->SetSticker(last->Sticker);
    windows_->Show(window);
}

// Crossed kinds get a window type of their own; the record is otherwise the same for both.
void UIManager::ShowCreaturePrototypeInfoGeneral(CreaturePrototype& kind) {
    const bool isCrossed = kind.BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed;
    if (CheckGameLoaded())
        windows_->Show(CreatureKindWindow{isCrossed ? ModalWindowTypes::CreaturePrototypeInfoGeneralCrossed
                                                    : ModalWindowTypes::CreaturePrototypeInfoGeneral,
                                          game_, Hold(&kind)});
}
void UIManager::ShowCreaturePrototypeInfoBreedLibrary(CreaturePrototype& kind) {
    if (CheckGameLoaded())
        windows_->Show(CreatureKindWindow{ModalWindowTypes::CreaturePrototypeInfoBreedLab, game_, Hold(&kind)});
}
// Common path of the three collection openers below, which differ only in the window type. The
// kind comes from the mission's target, and the mission goes along as a plain pointer, so the
// record doesn't keep it alive.
void UIManager::ShowKind(CreatureCollectionMission& mission, ModalWindowTypes type) {
    if (CheckGameLoaded()) windows_->Show(CreatureKindWindow{type, game_, mission.TargetPrototype(), &mission});
}
void UIManager::ShowCreaturePrototypeInfoCollectionJustBred(CreatureCollectionMission& mission) {
    ShowKind(mission, ModalWindowTypes::CreaturePrototypeInfoCollectionJustBred);
}
void UIManager::ShowCreaturePrototypeInfoCollectionBredBefore(CreatureCollectionMission& mission) {
    ShowKind(mission, ModalWindowTypes::CreaturePrototypeInfoCollectionBredBefore);
}
void UIManager::ShowCreaturePrototypeInfoCollectionMission(CreatureCollectionMission& mission) {
    ShowKind(mission, ModalWindowTypes::CreaturePrototypeInfoCollectionMission);
}

// Lets the player pick a creature, starting in an aquarium whose water is among the supported
// types. The supported set and the filter are both passed on to the window, because the aquarium
// list itself isn't narrowed here.
void UIManager::ShowSelectCreatureFromAquariums(
    Aquarium* initialAquarium, Creature* initialCreature,
    const std::optional<std::vector<std::shared_ptr<Aquarium>>>& aquariumsOrNoneForAll,
    const std::shared_ptr<const IFilter<EditCreatureEncapsulation>>& available, MultipleWaterTypes supported,
    const Func<bool, Aquarium&, Creature&>& onSelect) {
    if (!CheckGameLoaded()) return;
    // No list means all aquariums of the game, whereas an empty list means that there are none to
    // offer and leads to the error message below.
    const auto aquariums = aquariumsOrNoneForAll ? *aquariumsOrNoneForAll : game_->Aquariums().Items().ToArray();
    const auto fits = [supported](const std::shared_ptr<Aquarium>& aquarium) {
        return MultipleWaterTypesExtensions::Contains(supported, aquarium->CurrentWaterType());
    };
    // That of the caller, else the one worked on, else the last one with such water.
    std::shared_ptr<Aquarium> first = initialAquarium ? Hold(initialAquarium) : nullptr;
    if (!first) {
        // The aquarium worked on counts only if it's in the offered list; the caller's own choice
        // above isn't checked for that.
        const auto shown = std::ranges::find(aquariums, game_->AquariumWorkingOn(), &std::shared_ptr<Aquarium>::get);
        if (shown != aquariums.end()) first = *shown;
    }
    // The test for null has to come before fits, which dereferences its argument. An empty list
    // enters this branch even if the caller's aquarium fits, and then ends in the error message.
    if (aquariums.empty() || !first || !fits(first)) {
        // Searches from the back. Example: with aquariums P, Q, R, where only Q and R have
        // supported water, and P being worked on, P fails the water test and R is chosen.
        const auto last = std::ranges::find_if(aquariums.rbegin(), aquariums.rend(), fits);
        if (last == aquariums.rend()) return ShowErrorMessage(Texts().ErrorNoMatchingAquariumAvailable());
        first = *last;
    }
    windows_->Show(SelectCreatureWindow{aquariums, first, initialCreature ? Hold(initialCreature) : nullptr, available,
                                        supported, onSelect});
}
void UIManager::ShowSelectCreaturePrototype(const std::vector<std::shared_ptr<CreaturePrototype>>& kinds,
                                            CreaturePrototype* initial, CreaturePrototype* exclusion,
                                            const Func<bool, CreaturePrototype&>& onSelect) {
    // Keeps null as null, since both the initial kind and the excluded one are optional.
    const auto held = [](CreaturePrototype* kind) { return kind ? Hold(kind) : nullptr; };
    if (CheckGameLoaded()) windows_->Show(SelectCreatureKindWindow{kinds, held(initial), held(exclusion), onSelect});
}

// Decorations and what lies around them

void UIManager::ShowDecorationsInContainer(IContainerWithDecorations* containerOrNull) {
    // Viewing needs no permission, so Allowed isn't used here; a container that exists is enough.
    if (CheckGameLoaded() && containerOrNull)
        windows_->Show(DecorationsWindow{Hold(&containerOrNull->AsContainerBase())});
}
void UIManager::ShowAddDecoration() {
    if (!CheckGameLoaded()) return;
    // Passing an Aquarium pointer selects the overload below, which asks for the permission.
    // Without a selection the message has already been shown.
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
                                   ModalWindowDecorationInfoUseCases useCase) {
    // The null tests come before PagesAt, which calls a method on the pages with current as its
    // argument and may insert current into the list.
    if (!CheckGameLoaded() || !containerOrNull || !current) return;
    auto [first, pages] = PagesAt(current, all);
    windows_->Show(DecorationInfoWindow{.UseCase = useCase,
                                        .First = first,
                                        .Container = Hold(&containerOrNull->AsContainerBase()),
                                        .Placed = std::move(pages)});
}
void UIManager::ShowDecorationPrototypeInfo(DecorationPrototype& kind) {
    if (CheckGameLoaded()) windows_->Show(DecorationKindWindow{Hold(&kind)});
}
void UIManager::ShowDecorationPrototypeInfo(Decoration& decoration) {
    ShowDecorationPrototypeInfo(decoration.DecorationPrototype());
}
// Offers the variants of a decoration kind, without the excluded one, and marks the present one. A
// kind whose variants can't be viewed is offered with its default variant alone, and the exclusion
// isn't applied to it.
void UIManager::ShowSelectDecorationPrototypeVariant(
    DecorationPrototype& kind, const DecorationPrototypeVariantInformation* presentOrNull,
    const DecorationPrototypeVariantInformation* exclusionOrNull,
    const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) {
    std::vector<std::shared_ptr<DecorationPrototypeVariantInformation>> variants;
    if (kind.CanViewVariants()) {
        // Null means that the kind has too many variants to list, which is reported to the player
        // instead of opening a window.
        auto all = kind.GetAllVariantInformationOrNullForTooMany();
        if (!all) return ShowErrorMessage(Texts().ErrorNotSupported());
        // Variants are compared by value, as the caller's object is a different one from those
        // just created. Each is moved out of the temporary list, so all must not be read
        // afterwards.
        for (auto& variant : *all)
            if (!exclusionOrNull || !(*variant == *exclusionOrNull)) variants.push_back(std::move(variant));
    } else {
        variants.push_back(kind.GetNewDefaultVariantInformation());
    }
    // Looks for the present variant among those left over, so the window gets a pointer to an
    // entry of its own list. Null results if the caller gave none, or if the present one was
    // excluded. Example: variants X, Y, Z with exclusion X and present Y give the list Y, Z and
    // the entry Y.
    const auto present = std::ranges::find_if(
        variants, [presentOrNull](const auto& variant) { return presentOrNull && *variant == *presentOrNull; });
    if (CheckGameLoaded())
        windows_->Show(
            SelectVariantWindow{Hold(&kind), variants, present == variants.end() ? nullptr : *present, onSelect});
}
// The openers for backgrounds, lights and gravel work like the one for adding creatures: ask the
// container for the matching permission through Allowed, then open the shop window for it.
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
// The index is handed to the window unchecked, so the caller must supply one that suits this
// container.
void UIManager::ShowSetGravel(IContainerWithGravels* containerOrNull, int32_t index) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddGravels(); }))
        windows_->Show(BuyGravelWindow{container, index});
}
void UIManager::ShowSetScattered(IContainerWithScattereds* containerOrNull, int32_t index) {
    // The permission is tested directly as a condition here and not as a buy result, which is why
    // this opener doesn't go through Allowed and does its own null test.
    if (CheckGameLoaded() && containerOrNull && containerOrNull->CanChangeScattereds(true))
        windows_->Show(BuyScatteredWindow{Hold(&containerOrNull->AsContainerBase()), index});
}

// Stickers and colours

void UIManager::ShowSelectStickerPrototype(StickerPrototype* initial, StickerPrototype* exclusion,
                                           const Func<bool, StickerPrototype&>& onSelect) {
    if (CheckGameLoaded()) windows_->Show(SelectStickerWindow{game_, initial, exclusion, onSelect});
}
void UIManager::ShowStickerPackContents(StickerPack& pack) {
    // Uses the sticker window to show a pack: only the game and the pack are set, and no selection
    // callback is passed. The pack is held by plain pointer, so it must outlive its use by the
    // window.
    if (CheckGameLoaded()) windows_->Show(SelectStickerWindow{.Game = game_, .Pack = &pack});
}
void UIManager::ShowSelectColor(platform::Color32 initial, ModalWindowSelectColorOptions option,
                                const Func<bool, platform::Color32>& onSelect) {
    if (CheckGameLoaded()) windows_->Show(SelectColorWindow{initial, option, onSelect});
}
void UIManager::ShowSelectColor(platform::Color32 initial, const std::vector<platform::Color32>& available,
                                const Func<bool, platform::Color32>& onSelect,
                                const std::vector<platform::Color32>& disabled) {
    // Unlike the overload above, this one restricts the player to a given set, and the disabled
    // colours are passed separately and not removed from available.
    if (CheckGameLoaded()) windows_->Show(SelectColorFromSetWindow{available, disabled, initial, onSelect});
}

// Containers

void UIManager::ShowEquipmentFilters(IContainerWithEquipmentFilterAndCreatures* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddEquipmentFilters(); }))
        windows_->Show(EquipmentFiltersWindow{container});
}
void UIManager::ShowMilestones(GameReal& game, bool) {
    // The window works on the game passed in, not on game_. The explicit type makes Hold return a
    // pointer to the base class that the record takes.
    if (CheckGameLoaded()) windows_->Show(MilestonesWindow{Hold<GameBase>(&game)});
}
void UIManager::ShowPublishAquariums(Aquarium* initialSelection) {
    if (CheckGameLoaded()) windows_->Show(PublishWindow{game_, initialSelection ? Hold(initialSelection) : nullptr});
}
void UIManager::ShowPublishedAquariumDetails(const std::shared_ptr<EditAquariumEncapsulation>& aquarium) {
    if (CheckGameLoaded() && aquarium) windows_->Show(PublicationWindow{aquarium});
}
void UIManager::ShowCloneAquariumMessage(const Price& tankCoins, const Price& tankDiamonds,
                                         const Price& decorationCoins, const Price& decorationDiamonds,
                                         const Func<bool>& onClone) {
    // Asking again while the question is still open does nothing, so there's one window with one
    // onClone callback at a time.
    if (!CheckGameLoaded() || uiContext_->ModalWindowManager()->IsOpen(ModalWindowTypes::CloneAquarium)) return;
    windows_->Show(CloneAquariumWindow{tankCoins, tankDiamonds, decorationCoins, decorationDiamonds, onClone});
}
void UIManager::ShowSelectAquariumOrHabitat(const SelectAquariumOrHabitat& choice) {
    if (!CheckGameLoaded()) return;
    // A list given by the caller replaces the game's own; without one, everything of that sort in
    // the game counts.
    const bool noAquarium = choice.Aquariums ? choice.Aquariums->empty() : game_->Aquariums().Count() == 0;
    const bool noHabitat = choice.Habitats ? choice.Habitats->empty() : game_->Habitats().Count() == 0;
    // The error needs all three to be missing. Example: an empty aquarium list, no habitat list
    // and one habitat in the game still open the window, and so does ShowStorage with nothing else
    // to offer.
    if (noAquarium && noHabitat && !choice.ShowStorage)
        return ShowErrorMessage(Texts().ErrorNoMatchingAquariumOrHabitatAvailable());
    windows_->Show(SelectContainerWindow{game_, choice});
}

// Missions. A run that ends for several reasons at once has one end window, which books it.

std::shared_ptr<GameReal> UIManager::CareerWithMissions() {
    // The game check must come first, because game_ is dereferenced right after it. The result is
    // null if any condition fails, so callers can use it as a plain yes or no as well as for the
    // career itself.
    return CheckGameLoaded() && HasOrCanFix(game_->Permissions().SupportsMissions()) ? Career() : nullptr;
}
// Opens the end window of a mission. The caller names both windows, but the mission's success
// decides between them, so a call made for one outcome can show the other.
void UIManager::ShowMissionEnd(IMainMission* missionOrNull, ModalWindowTypes won, ModalWindowTypes lost,
                               const Text& reason, const std::shared_ptr<IScreenshot>& photo) {
    if (!CareerWithMissions()) return;
    IModalWindowManager& stack = *uiContext_->ModalWindowManager();
    const auto mission = MainMissionEncapsulation::Create(missionOrNull);
    // Both windows are checked, not just the one about to open. Once either is open, a second call
    // for the same pair is dropped, even if the outcome now reads differently.
    if (!mission || stack.IsOpen(won) || stack.IsOpen(lost)) return;
    // The reason is used only for a lost mission, so callers may pass one without knowing the
    // outcome.
    if (mission->IsSuccess())
        windows_->Show(MissionWonWindow{{won, game_, mission}, photo});
    else
        windows_->Show(MissionLostWindow{{lost, game_, mission}, reason, photo});
}
void UIManager::ShowMainMissionInfoOrStartScreenIfAlreadyStarted(IMainMission& mission) {
    const std::shared_ptr<GameReal> career = CareerWithMissions();
    const auto facade = career ? MainMissionEncapsulation::Create(&mission) : nullptr;
    if (!facade) return;
    ModalWindowTypes window;
    // Kinds that aren't listed return without opening anything. The default must keep returning,
    // as window has no value of its own before the switch.
    switch (facade->MainMissionType()) {
    case IMainMissionTypes::TakePictureTimeBased: window = ModalWindowTypes::MissionTakePictureInfoOrStart; break;
    case IMainMissionTypes::CatchTimeBased: window = ModalWindowTypes::MissionCatchCreatureInfoOrStart; break;
    case IMainMissionTypes::CleanTimeBased: window = ModalWindowTypes::MissionCleanGarbageInfoOrStart; break;
    case IMainMissionTypes::EatCreatureStageBased: window = ModalWindowTypes::MissionEatCreatureInfoOrStart; break;
    default: return;
    }
    // The flag tells whether this mission is already the career's current one. It's compared by
    // address, so mission must be the career's own object and not a copy.
    windows_->Show(MissionStartWindow{{window, game_, facade}, career->CurrentMissionOrNull() == &mission});
}
void UIManager::ShowMainMissionTakePictureEndScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                                    const HabitatTakePictureResult* result) {
    // The photo of the last successful shot takes precedence over the one in result. Example: shot
    // 1 succeeds and shot 2, passed as result, fails; the window then gets the photo of shot 1.
    // With neither a successful shot nor a result there's no photo.
    const auto counts = mission.LastSuccessfulShot(); // another one may have come later
    ShowMissionEnd(&mission, ModalWindowTypes::MissionTakePictureEndWon, ModalWindowTypes::MissionTakePictureEndLost,
                   result ? Texts().GetMissionTakePictureRatingText(result->Rating.Rating) : nullptr,
                   counts   ? counts->Screenshot
                   : result ? result->Screenshot
                            : nullptr);
}
void UIManager::ShowMainMissionTakePictureTakenScreen(MainMissionTimeBasedHabitatTakePicture& mission,
                                                      const HabitatTakePictureResult& result) {
    // A successful shot goes straight to the end screen, and only one that failed gets the window
    // below, with its photo and its rating.
    if (result.Rating.IsSuccess()) return ShowMainMissionTakePictureEndScreen(mission, &result);
    if (!CareerWithMissions()) return;
    windows_->Show(MissionPhotoWindow{
        {ModalWindowTypes::MissionTakePictureTaken, game_, MainMissionEncapsulation::Create(&mission)},
        result.Screenshot,
        Texts().GetMissionTakePictureRatingText(result.Rating.Rating)});
}
// A creature in the result supplies the text about a wrong catch, which is shown only if the
// mission is lost; without a creature there's no reason text.
void UIManager::ShowMainMissionCatchCreatureEndScreen(const HabitatMissionCatchResult& result) {
    ShowMissionEnd(result.Mission, ModalWindowTypes::MissionCatchCreatureEndWon,
                   ModalWindowTypes::MissionCatchCreatureEndLost,
                   result.Creature ? Texts().WrongCreatureCaught() : nullptr);
}
void UIManager::ShowMainMissionCleanGarbageEndScreen(const HabitatMissionCleanResult& result) {
    ShowMissionEnd(result.Mission, ModalWindowTypes::MissionCleanGarbageEndWon,
                   ModalWindowTypes::MissionCleanGarbageEndLost);
}
// Makes the same call as the failed screen below, since ShowMissionEnd reads the outcome from the
// mission. The mission must therefore have settled its result before either is called.
void UIManager::ShowMainMissionEatCreatureSucceededScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionEatCreatureSucceeded, ModalWindowTypes::MissionEatCreatureFailed);
}
void UIManager::ShowMainMissionEatCreatureFailedScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    ShowMissionEnd(&mission, ModalWindowTypes::MissionEatCreatureSucceeded, ModalWindowTypes::MissionEatCreatureFailed);
}
// Comes between stages and ends nothing, so it bypasses ShowMissionEnd and its test for open end
// windows; only the mission gate applies.
void UIManager::ShowMainMissionEatCreatureGetReadyScreen(MainMissionStageBasedMiniGameContainerEat& mission) {
    if (CareerWithMissions())
        windows_->Show(MissionStageWindow{
            {ModalWindowTypes::MissionEatCreatureGetReady, game_, MainMissionEncapsulation::Create(&mission)}});
}

} // namespace kt7
