/*
 * Opens the windows for creatures, stickers, colours, kinds, decorations and container equipment.
 * A typical method stops when no game is loaded, tests its arguments or the container's
 * permission, packs the data into a window record and passes that to `windows_->Show`. Methods
 * without a container argument start from the selected aquarium and go on to the overload that
 * takes one. Choices come back through `onSelect` callbacks, and where there is only one candidate
 * some methods act on it at once instead of asking.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithCreatures.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/decorations/Decoration.h"
#include "game/missions/collection/CreatureMissions.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/containers/ContainerRecords.h"
#include "ui/windows/creatures/CreatureRecords.h"
#include "ui/windows/kinds/KindRecords.h"
#include "ui/windows/lab/LabRecords.h"
#include "ui/windows/looks/LookRecords.h"
#include "ui/windows/shop/ShopRecords.h"

#include <algorithm>

namespace kt7 {

using PermissionResultExtensions::HasOrCanFix;

namespace {

// Returns the container if `can` permits to add creatures, a light or the like to it, else null.
template <class T, class F>
std::shared_ptr<ContainerBase> Allowed(T* containerOrNull, F&& can) {
    // Null is tested first, so `can` may take its argument by reference. The interfaces passed as
    // `T` differ, and `AsContainerBase` brings them to the one type the window records take. A
    // refusal looks the same to the caller as a null container: nothing is opened, and no message
    // is shown from here.
    return containerOrNull && BuyResultExtensions::IsSuccess(can(*containerOrNull))
               ? Hold(&containerOrNull->AsContainerBase())
               : nullptr;
}

} // namespace

// Works on the selected aquarium. Without one, `CheckAquariumSelected` gives null and nothing is
// opened. The permission is left to the overload below.
void UIManager::ShowAddCreature() {
    if (!CheckGameLoaded()) return;
    if (Aquarium* const aquarium = CheckAquariumSelected()) ShowAddCreature(aquarium);
}
void UIManager::ShowAddCreature(IContainerWithCreatures* containerOrNull) {
    if (!CheckGameLoaded()) return;
    // The lambda is generic, so the same form serves each container interface; only the permission
    // asked for changes between the methods that use `Allowed`.
    const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddCreatures(); });
    if (container) windows_->Show(BuyCreatureWindow{container});
}
void UIManager::ShowCreatureInfo(IContainerWithCreatures* containerOrNull,
                                 const std::shared_ptr<EditCreatureEncapsulation>& current,
                                 const std::vector<std::shared_ptr<EditCreatureEncapsulation>>& all,
                                 ModalWindowCreatureInfoUseCases useCase) {
    // Showing details changes nothing in the container, so no permission is asked for here, only
    // that the container and the current creature exist.
    if (CheckGameLoaded() && containerOrNull && current)
        windows_->Show(CreatureInfoWindow{Hold(&containerOrNull->AsContainerBase()), {current, all}, useCase});
}

// Opens the creature window for a stored item. The window works with `EditCreatureEncapsulation`,
// so the storage items are wrapped anew, and the current one has to be found again among the new
// wrappers.
void UIManager::ShowStorageItemInfoCreature(Storage* storageOrNull,
                                            const std::shared_ptr<StorageItemEncapsulation>& current,
                                            const std::vector<std::shared_ptr<StorageItemEncapsulation>>& all,
                                            ModalWindowCreatureInfoUseCases useCase) {
    // `ToCreature` gives null for an item that is not a creature, so a current item that is a
    // decoration opens nothing.
    if (!CheckGameLoaded() || !storageOrNull || !current || !current->ToCreature()) return;
    std::vector<std::shared_ptr<EditCreatureEncapsulation>> creatures; // decorations are left out
    std::shared_ptr<EditCreatureEncapsulation> shown;
    for (const auto& item : all) {
        if (!item->ToCreature()) continue;
        creatures.push_back(std::make_shared<EditCreatureEncapsulation>(Hold(item->ToCreature())));
        // Compares the creatures, not the wrappers, because each wrapper was made just now.
        // `shown` shares its object with the entry in the list. With a decoration, creature A and
        // creature B in `all` and B as current, `creatures` becomes A, B and `shown` is the second
        // entry.
        if (item->ToCreature() == current->ToCreature()) shown = creatures.back();
    }
    // Reached when `all` does not hold the current creature, for example when it is empty. The
    // creature is still shown, but it is not added to `creatures`.
    if (!shown) shown = std::make_shared<EditCreatureEncapsulation>(Hold(current->ToCreature()));
    windows_->Show(CreatureInfoWindow{Hold(&storageOrNull->AsContainerBase()), {shown, creatures}, useCase});
}

void UIManager::ShowSelectCreatureFromAquariums(
    Aquarium* initialAquarium, Creature* initialCreature,
    const std::optional<std::vector<std::shared_ptr<Aquarium>>>& aquariumsOrNoneForAll,
    const std::shared_ptr<const IFilter<EditCreatureEncapsulation>>& available, MultipleWaterTypes supported,
    const Func<bool, Aquarium&, Creature&>& onSelect) {
    if (!CheckGameLoaded()) return;
    // No list means all aquariums of the game. An empty list is something else: it offers none and
    // ends in the error message below.
    const auto aquariums = aquariumsOrNoneForAll ? *aquariumsOrNoneForAll : game_->Aquariums().Items().ToArray();
    // Judges by the water the aquarium has at this moment, so the result can differ from one call
    // to the next.
    const auto fits = [supported](const std::shared_ptr<Aquarium>& aquarium) {
        return MultipleWaterTypesExtensions::Contains(supported, aquarium->CurrentWaterType());
    };
    // Begin with `initialAquarium` or, if it is null, with the current aquarium. If there is none or its water is
    // unsuitable, begin with the last aquarium that has suitable water.
    std::shared_ptr<Aquarium> first = initialAquarium ? Hold(initialAquarium) : nullptr;
    if (!first) {
        // The projection compares the raw pointers inside the shared ones with the aquarium being
        // worked on. If that aquarium is not in the given list, `first` stays null and the search
        // below decides.
        const auto shown = std::ranges::find(aquariums, game_->AquariumWorkingOn(), &std::shared_ptr<Aquarium>::get);
        if (shown != aquariums.end()) first = *shown;
    }
    // An empty list is refused even if `initialAquarium` would fit, since the window would have
    // nothing to offer.
    if (aquariums.empty() || !first || !fits(first)) {
        // Searching from the back finds the last match. If the first and second of three aquariums
        // fit and the third does not, the second is taken.
        const auto last = std::ranges::find_if(aquariums.rbegin(), aquariums.rend(), fits);
        // Tells apart having no aquariums at all from having some, none of which has suitable
        // water.
        if (last == aquariums.rend())
            return ShowErrorMessage(aquariums.empty() ? Texts().GetLocalizedString("aquarium.notyet")
                                                      : Texts().ErrorNoMatchingAquariumAvailable());
        first = *last;
    }
    windows_->Show(SelectCreatureWindow{aquariums, first, initialCreature ? Hold(initialCreature) : nullptr, available,
                                        supported, onSelect});
}

// Returns the data for a window that changes a creature's looks. Without a creature, the player chooses one there.
template <class TWindow, class TState>
static TWindow ChangeOf(const std::shared_ptr<GameBase>& game, Creature* creatureOrNull,
                        ContainerBase* containerOrNull) {
    // The state is shared, so copies of the window record keep referring to the same choice, and a
    // caller can still adjust it before the window is shown.
    const auto state = std::make_shared<TState>();
    // Both arguments may be null. `Choose` is called in either case, so the state is always set up
    // in the same way.
    state->Choose(creatureOrNull ? Hold(creatureOrNull) : nullptr, containerOrNull ? Hold(containerOrNull) : nullptr);
    return {game, state};
}

void UIManager::ShowRecolorCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) {
    if (CheckGameLoaded()) windows_->Show(ChangeOf<RecolorWindow, Recoloring>(game_, creatureOrNull, containerOrNull));
}
void UIManager::ShowPersonalizeCreature(Creature* creatureOrNull, ContainerBase* containerOrNull) {
    if (!CheckGameLoaded()) return;
    // The record is const, but the state it points to is not, which is why the sticker can still
    // be set below.
    const PersonalizeWindow window = ChangeOf<PersonalizeWindow, Stickering>(game_, creatureOrNull, containerOrNull);
    const auto last = uiContext_->SessionManager()->WindowData().Get<ModalWindowPersonalizeCreatureSessionData>(
        PersonalizeWindow::Type);
    // Preselects the sticker kept in the session data under this window's type. There may be no
    // data yet, or data without a sticker; then the state stays as `ChangeOf` made it. This has to
    // come before `Show` so that the window starts with the sticker.
    if (last && last->Sticker) window.State->SetSticker(last->Sticker);
    windows_->Show(window);
}
void UIManager::ShowSelectStickerPrototype(StickerPrototype* initial, StickerPrototype* exclusion,
                                           const Func<bool, StickerPrototype&>& onSelect) {
    if (CheckGameLoaded()) windows_->Show(SelectStickerWindow{game_, initial, exclusion, onSelect});
}
void UIManager::ShowStickerPackContents(StickerPack& pack) {
    // Uses the same window as the sticker selection, but with a pack and without a callback. The
    // members not named here keep their defaults.
    if (CheckGameLoaded()) windows_->Show(SelectStickerWindow{.Game = game_, .Pack = &pack});
}
void UIManager::ShowSelectColor(platform::Color32 initial, ModalWindowSelectColorOptions option,
                                const Func<bool, platform::Color32>& onSelect) {
    if (CheckGameLoaded()) windows_->Show(SelectColorWindow{initial, option, onSelect});
}
// Offers a fixed set of colours, while the overload above takes an option instead. Disabled
// colours are handed over beside the available ones and are not removed from them here.
void UIManager::ShowSelectColor(platform::Color32 initial, const std::vector<platform::Color32>& available,
                                const Func<bool, platform::Color32>& onSelect,
                                const std::vector<platform::Color32>& disabled) {
    if (CheckGameLoaded()) windows_->Show(SelectColorFromSetWindow{available, disabled, initial, onSelect});
}

void UIManager::ShowLab() {
    if (CheckGameLoaded()) windows_->Show(LabWindow{game_});
}
void UIManager::ShowBreedLab() {
    // Needs a permission on top of the loaded game, unlike the lab above. The game is checked
    // first because `game_` is used to ask for it.
    if (CheckGameLoaded() && HasOrCanFix(game_->Permissions().CanXBreedAtAll())) windows_->Show(BreedLabWindow{game_});
}
// Common path of the three mission methods further down, which differ only in the window type they
// pass. The kind shown is the mission's target.
void UIManager::ShowKind(CreatureCollectionMission& mission, ModalWindowTypes type) {
    if (CheckGameLoaded()) windows_->Show(CreatureKindWindow{type, game_, mission.TargetPrototype(), &mission});
}
void UIManager::ShowCreaturePrototypeInfoGeneral(CreaturePrototype& kind) {
    const bool isCrossed = kind.BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed;
    if (CheckGameLoaded())
        windows_->Show(CreatureKindWindow{isCrossed ? ModalWindowTypes::CreaturePrototypeInfoGeneralCrossed
                                                    : ModalWindowTypes::CreaturePrototypeInfoGeneral,
                                          game_, Hold(&kind)});
}
void UIManager::ShowCreaturePrototypeInfoBreedLibrary(CreaturePrototype& kind) {
    if (!CheckGameLoaded()) return;
    // Can be null. The kind then counts as already viewed, and the ordinary breed lab type is
    // chosen.
    IUnviewedKinds* const unviewed = uiContext_->SessionManager()->VariousLogic().UnviewedInBreedLibrary();
    const bool isNew = unviewed && unviewed->CountOf({&kind}) > 0; // hasn't been viewed since it was bred
    windows_->Show(CreatureKindWindow{isNew ? ModalWindowTypes::CreaturePrototypeInfoCollectionJustBred
                                            : ModalWindowTypes::CreaturePrototypeInfoBreedLab,
                                      game_, Hold(&kind)});
}
// Leads to the shop window for one hybrid. It first collects the aquariums that offer this kind,
// then asks the player for one of them unless there is exactly one.
void UIManager::ShowBuyHybrid(CreaturePrototype& kind) {
    if (!CheckGameLoaded()) return;
    const auto hybrid = Hold(&kind);
    const auto takesIt = [&hybrid](Aquarium& tank) {
        const auto isAmong = [&hybrid](const auto& kinds) { return std::ranges::find(kinds, hybrid) != kinds.end(); };
        // Either source is enough: the breed library's kinds or those from the collections.
        // `isAmong` compares pointers, so it looks for this very prototype object.
        return isAmong(tank.GetAvailableCreaturePrototypesBreedLibrary()) ||
               isAmong(tank.GetAvailableCreaturesCollections(true));
    };
    SelectAquariumOrHabitat choice;
    choice.DetailType = ModalWindowSelectAquariumOrHabitatListDetailTypes::Creatures;
    choice.ShowHabitats = false;
    // The optional must hold a list before the loop below can add to it through `->`.
    choice.Aquariums.emplace();
    choice.Habitats.emplace();
    for (const auto& tank : game_->Aquariums().TheItems())
        if (takesIt(*tank)) choice.Aquariums->push_back(tank);
    // Captures `hybrid` by value, because the callback may run long after this method has
    // returned. `takesIt` can capture by reference, as it is used only within this call.
    choice.OnSelect = Fn(this, [this, hybrid](ContainerBase& tank) {
        windows_->Show(BuyCreatureWindow{Hold(&tank), hybrid});
        return true;
    });
    // With one match the callback is run directly and the shop opens at once. With none, the
    // selection is still called, with an empty list.
    if (choice.Aquariums->size() == 1)
        choice.OnSelect(*choice.Aquariums->front());
    else
        ShowSelectAquariumOrHabitat(choice);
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
void UIManager::ShowSelectCreaturePrototype(const std::vector<std::shared_ptr<CreaturePrototype>>& kinds,
                                            CreaturePrototype* initial, CreaturePrototype* exclusion,
                                            const Func<bool, CreaturePrototype&>& onSelect) {
    // `initial` and `exclusion` are optional, so null is passed through and only real kinds are
    // held. The exclusion is applied by the window, not here: `kinds` is passed on unchanged.
    const auto held = [](CreaturePrototype* kind) { return kind ? Hold(kind) : nullptr; };
    if (CheckGameLoaded()) windows_->Show(SelectCreatureKindWindow{kinds, held(initial), held(exclusion), onSelect});
}

void UIManager::ShowDecorationsInContainer(IContainerWithDecorations* containerOrNull) {
    if (CheckGameLoaded() && containerOrNull)
        windows_->Show(DecorationsWindow{Hold(&containerOrNull->AsContainerBase())});
}
void UIManager::ShowAddDecoration() {
    if (!CheckGameLoaded()) return;
    if (Aquarium* const aquarium = CheckAquariumSelected()) ShowAddDecoration(aquarium);
}
// Also opens nothing when the container refuses decorations, whereas the list of decorations above
// can be opened regardless of that permission.
void UIManager::ShowAddDecoration(IContainerWithDecorations* containerOrNull) {
    if (!CheckGameLoaded()) return;
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddDecorations(); }))
        windows_->Show(BuyDecorationWindow{container});
}

void UIManager::ShowDecorationInfo(IContainerWithDecorations* containerOrNull,
                                   const std::shared_ptr<EditDecorationEncapsulation>& current,
                                   const std::vector<std::shared_ptr<EditDecorationEncapsulation>>& all,
                                   ModalWindowDecorationInfoUseCases useCase) {
    if (!CheckGameLoaded() || !containerOrNull || !current) return;
    // Combines the current item and the list into an index and a list, both of which the record
    // needs.
    const Pages pages(current, all);
    windows_->Show(DecorationInfoWindow{.UseCase = useCase,
                                        .First = *pages.Index,
                                        .Container = Hold(&containerOrNull->AsContainerBase()),
                                        .Placed = pages.All});
}

void UIManager::ShowStorageItemInfoDecoration(Storage* storageOrNull,
                                              const std::shared_ptr<StorageItemEncapsulation>& current,
                                              const std::vector<std::shared_ptr<StorageItemEncapsulation>>& all,
                                              ModalWindowDecorationInfoUseCases useCase) {
    if (!CheckGameLoaded() || !storageOrNull || !current) return;
    const Pages pages(current, all);
    // Fills `Storage` and `Stored` where the method for placed decorations fills `Container` and
    // `Placed`. The pair left out keeps its defaults.
    windows_->Show(DecorationInfoWindow{
        .UseCase = useCase, .First = *pages.Index, .Storage = Hold(storageOrNull), .Stored = pages.All});
}

void UIManager::ShowDecorationPrototypeInfo(DecorationPrototype& kind) {
    if (CheckGameLoaded()) windows_->Show(DecorationKindWindow{Hold(&kind)});
}
void UIManager::ShowDecorationPrototypeInfo(Decoration& decoration) {
    ShowDecorationPrototypeInfo(decoration.DecorationPrototype());
}

// Lets the player pick a variant of a decoration kind, or reports the only one straight to
// `onSelect`.
void UIManager::ShowSelectDecorationPrototypeVariant(
    DecorationPrototype& kind, const DecorationPrototypeVariantInformation* presentOrNull,
    const DecorationPrototypeVariantInformation* exclusionOrNull,
    const Func<bool, const DecorationPrototypeVariantInformation&>& onSelect) {
    std::vector<std::shared_ptr<DecorationPrototypeVariantInformation>> variants;
    if (kind.CanViewVariants()) {
        // Null means there are too many variants to list, which ends in an error message instead
        // of a window.
        auto all = kind.GetAllVariantInformationOrNullForTooMany();
        if (!all) return ShowErrorMessage(Texts().ErrorNotSupported());
        // Compares by value, so the exclusion need not be the same object as the entry in the
        // list. Entries can be moved out because `all` is not used afterwards.
        for (auto& variant : *all)
            if (!exclusionOrNull || !(*variant == *exclusionOrNull)) variants.push_back(std::move(variant));
    } else {
        // A kind whose variants can't be viewed offers just its default, and the exclusion is not
        // applied to it.
        variants.push_back(kind.GetNewDefaultVariantInformation());
    }
    if (!CheckGameLoaded()) return;
    // Counts what is left after the exclusion: two variants with one excluded call `onSelect` at
    // once, three with one excluded open the window. The cast drops the callback's result, since
    // this method returns nothing.
    if (variants.size() == 1) return static_cast<void>(onSelect(*variants[0])); // there is nothing to pick
    // Finds the list's own entry equal to the present variant. If `presentOrNull` is null or its
    // variant was excluded, nothing matches and the window gets null.
    const auto present = std::ranges::find_if(
        variants, [presentOrNull](const auto& variant) { return presentOrNull && *variant == *presentOrNull; });
    windows_->Show(
        SelectVariantWindow{Hold(&kind), variants, present == variants.end() ? nullptr : *present, onSelect});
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
    // The permission is asked for the container as a whole. `index` plays no part in it and goes
    // to the window unchecked.
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddGravels(); }))
        windows_->Show(BuyGravelWindow{container, index});
}
void UIManager::ShowSetScattered(IContainerWithScattereds* containerOrNull, int32_t index) {
    // `CanChangeScattereds` is tested directly as a condition and not through `Allowed`, which
    // expects a result that `BuyResultExtensions::IsSuccess` can judge. The null test must
    // therefore be made here, before the call.
    if (CheckGameLoaded() && containerOrNull && containerOrNull->CanChangeScattereds(true))
        windows_->Show(BuyScatteredWindow{Hold(&containerOrNull->AsContainerBase()), index});
}
void UIManager::ShowEquipmentFilters(IContainerWithEquipmentFilterAndCreatures* containerOrNull) {
    if (!CheckGameLoaded()) return;
    // The window needs a container that has both filters and creatures, as the parameter type
    // demands, but the permission asked for concerns the filters alone.
    if (const auto container = Allowed(containerOrNull, [](auto& tank) { return tank.CanAddEquipmentFilters(); }))
        windows_->Show(EquipmentFiltersWindow{container});
}

} // namespace kt7
