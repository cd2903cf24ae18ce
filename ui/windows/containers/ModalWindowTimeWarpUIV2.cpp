/*
 * Fills a window that offers four time warps for one container. Configure settles the kind of the
 * first option, chooses the warning and then calls ShowOptions, which is also the callback of the
 * four options and the listener for rewarded adverts. Each such call builds the options again from
 * the container.
 */
#include "ui/windows/containers/ModalWindowTimeWarpUIV2.h"

#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "game/containers/base/ContainerBase.h"
#include "game/items/TimeWarpOptionSpecification.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

void ModalWindowTimeWarpUIV2::Describe(platform::Fields<ModalWindowTimeWarpUIV2>& fields) {
    using View = ModalWindowTimeWarpUIV2;
    fields("Commons", &View::Commons);
    fields("TimeWarpOption1", &View::TimeWarpOption1);
    fields("TimeWarpOption2", &View::TimeWarpOption2);
    fields("TimeWarpOption3", &View::TimeWarpOption3);
    fields("TimeWarpOption4", &View::TimeWarpOption4);
    fields("TextWarning", &View::TextWarning);
}

void ModalWindowTimeWarpUIV2::Configure() {
    ContainerBase& container = *Given().Container;
    // Set only while empty, so a repeated Configure keeps the first answer: with 1 free warp left
    // at first and 0 later, the first option stays Free.
    if (!beginsFree_) beginsFree_ = container.FreeTimeWarpsLeft().Get() >= 1;
    Commons->Configure(Closer(), Header());
    const bool isNursery = container.ContainerType() == ILogicContainerPrototypeContainerTypes::Nursery;
    TextWarning->Reconfigure(isNursery ? Texts().TimeWarpWarning2Nursery() : Texts().TimeWarpWarning2());
    if (IAdManager* const adverts = UIContext()->AdManager()) {
        const Action<> show = Bind<&ModalWindowTimeWarpUIV2::ShowOptions>(this);
        // Removing the listener first keeps a repeated Configure from adding it twice.
        adverts->HasRewardedAd().Unlisten(show);
        adverts->HasRewardedAd().Listen(show, false);
    }
    ShowOptions();
}

void ModalWindowTimeWarpUIV2::ShowOptions() {
    using enum TimeWarpOptionSpecificationTimeWarpOptions;
    const auto show = [this](TimeWarpOptionV2& view, TimeWarpOptionSpecificationTimeWarpOptions option) {
        view.Reconfigure(TimeWarpOptionSpecification::GetOption(option, *Given().Container),
                         Bind<&ModalWindowTimeWarpUIV2::ShowOptions>(this));
    };
    // Needs beginsFree_ to be set, which Configure does before anything calls this.
    show(*TimeWarpOption1, *beginsFree_ ? Free : Ad);
    show(*TimeWarpOption2, Paid1);
    show(*TimeWarpOption3, Paid2);
    show(*TimeWarpOption4, Paid3);
}

} // namespace kt7
