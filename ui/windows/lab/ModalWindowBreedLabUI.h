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

// Two kinds are crossed into a third; what came of it before stands in the library.
class ModalWindowBreedLabUI final : public ModalWindowUI<BreedLabWindow> {
public:
    struct Slot { // of a parent
        platform::Ref<ThumbnailInUIV2> Picture;
        platform::Ref<TextReplacementV2> TextName, TextDetails;
        platform::Ref<ButtonReplacementV2> ButtonSet, ButtonRandom, ButtonReset;
        platform::Ref<platform::SceneObject> Silhouette; // while it is empty
        platform::Ref<EffectV2Base> EffectsNext;         // the one to be filled next
        static void Describe(platform::Fields<Slot>& fields);
    };

    ~ModalWindowBreedLabUI() override;

    platform::Ref<ModalWindowFullscreenCommonUIV2> Commons;
    platform::Ref<TabRow> UIFilterTabs;

    platform::Ref<platform::SceneObject> Lab;
    Slot Parent1, Parent2;
    platform::Ref<platform::SceneObject> Child;  // what is known of it
    platform::Ref<platform::SceneObject> Unborn; // in its place, until there are two parents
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

private:
    using Item = BreedLibraryCreaturePrototypeEncapsulation;
    using ItemPtr = std::shared_ptr<Item>;
    using Memory = ListMemory<Item>;
    using KindPtr = std::shared_ptr<CreaturePrototype>;
    using CrossResult = ICrossableCreaturePrototypeICreaturePrototypeCrossResult;

    BreedLibrary& Library() const;

    // The lab
    std::vector<KindPtr> Candidates(size_t slot) const;
    void PickParent(size_t slot);
    void PickRandomParent(size_t slot);
    bool SetParent(size_t slot, const KindPtr& kind); // false: refused, and the player knows why
    void ShowLab();
    void ShowParent(size_t slot);
    void ShowChild();
    void ShowBuyButton(ButtonWithMonetaryValueV2Real& button, BreedLibraryBuyUseCases useCase);
    void Buy(BreedLibraryBuyUseCases useCase);

    // The library
    std::shared_ptr<Memory> MakeMemory();
    std::vector<ItemPtr> Items() const;
    std::shared_ptr<ItemModelBase> CardOf(const ItemPtr& item);
    Operation MoreRoom();
    std::vector<ScrollModelBase::Ptr> CardsBehind();
    void OnMade();

    std::array<KindPtr, 2> parents_; // none: not chosen yet
    std::shared_ptr<CrossResult> result_;
    WindowList<Item> list_;
};

} // namespace kt7
