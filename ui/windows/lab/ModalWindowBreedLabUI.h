#pragma once

#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"
#include "ui/windows/WindowList.h"
#include "ui/windows/lab/LabRecords.h"

#include <array>

namespace kt7 {

class BreedLibrary;
class ButtonWithMonetaryValueV2Real;
class CreaturePrototype;
class EffectV2Base;
class ICrossableCreaturePrototypeICreaturePrototypeCrossResult;
class ItemCount;
class ModalWindowFullscreenCommonUIV2;
class TabRow;
enum class BreedLibraryBuyUseCases : int32_t;

// Lets the player cross two kinds. The second tab is the breed library.
class ModalWindowBreedLabUI final : public ModalWindowUI<BreedLabWindow> {
public:
    struct Slot { // controls for one parent
        platform::Ref<ThumbnailInUIV2> Picture;
        platform::Ref<TextReplacementV2> TextName, TextDetails;
        platform::Ref<ButtonReplacementV2> ButtonSet, ButtonRandom, ButtonReset;
        platform::Ref<platform::SceneObject> Silhouette; // shown while no parent is chosen
        platform::Ref<EffectV2Base> EffectsNext;         // highlights the parent to be chosen next
        static void Describe(platform::Fields<Slot>& fields);
    };

    ~ModalWindowBreedLabUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<TabRow> UIFilterTabs;

    platform::Ref<platform::SceneObject> Lab;
    Slot Parent1, Parent2;
    platform::Ref<platform::SceneObject> Child;  // contains all that is shown of the hybrid
    platform::Ref<platform::SceneObject> Unborn; // replaces Child until both parents are chosen
    platform::Ref<ThumbnailInUIV2> PictureChild;
    platform::Ref<TextReplacementV2> TextChild, TextPickParents;
    platform::Ref<ButtonReplacementV2> ButtonPrevious, ButtonNext;
    platform::Ref<ButtonWithMonetaryValueV2Real> ButtonBuySpecific, ButtonBuyRandom;

    platform::Ref<CardList> List;
    platform::Ref<UIDisjunctiveFilterV2> UIFilterSizeClass;
    platform::Ref<kt7::ItemCount> ItemCount;

    static void Describe(platform::Fields<ModalWindowBreedLabUI>& fields);

protected:
    void Configure() override;
    void OnClosing() override;
    void OnTopmostAgain() override { list_.Changed(); } // also shows badge and prices again

private:
    using Item = BreedLibraryCreaturePrototypeEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;
    using KindPtr = std::shared_ptr<CreaturePrototype>;
    using CrossResult = ICrossableCreaturePrototypeICreaturePrototypeCrossResult;

    BreedLibrary& Library() const;

    std::vector<KindPtr> Candidates(size_t slot) const;
    void PickParent(size_t slot);
    void PickRandomParent(size_t slot);
    // If the kind can't be crossed with the other parent, shows an error and returns false.
    bool SetParent(size_t slot, const KindPtr& kind);
    void ShowLab();
    void ShowParent(size_t slot);
    void ShowChild();
    void ShowBuyButton(ButtonWithMonetaryValueV2Real& button, BreedLibraryBuyUseCases useCase);
    void Buy(BreedLibraryBuyUseCases useCase);

    std::shared_ptr<Memory> MakeMemory();
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    Operation MoreRoom();
    std::vector<ScrollModelBase::Ptr> CardsBehind();
    void OnMade();

    std::array<KindPtr, 2> parents_; // null: not chosen yet
    std::shared_ptr<CrossResult> result_;
    WindowList<Item> list_;
};

} // namespace kt7
