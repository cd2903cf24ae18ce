/*
 * Edits a draft of up to three colour changes, which lives in Given().State and not in the window,
 * and sells the result. Configure makes the slider callbacks once; after that the pickers change
 * the draft and call Refresh, which shows the creature, the lines and the buttons again. A slider
 * takes a shorter path through OnStrength and ShowButtons. Both paths set drawsAt_, and OnFrame
 * draws the preview when that time has come. Prices, preview and purchase all use
 * State->Wanted(Count()), so they agree on which lines count.
 */
#include "ui/windows/looks/ModalWindowRecolorCreatureUI.h"

#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/windows/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/Creature.h"
#include "game/creatures/Creatures.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

#include <cmath>
#include <utility>

namespace kt7 {

namespace {

// Each preview needs a new texture, so small changes of a slider are only drawn once it has been still for this time.
// Changes of at least LargeStep (of 0 to 1) are drawn at once.
constexpr double RestOfSlider = 0.5; // seconds
constexpr float LargeStep = 0.02f;
constexpr platform::Color PlainTrack(0.35f, 0.5f, 0.6f);
constexpr platform::Color32 NoDrop(40, 90, 130);

} // namespace

void RecolorLineUI::Describe(platform::Fields<RecolorLineUI>& fields) {
    fields("Colors", &RecolorLineUI::Colors);
    fields("Source", &RecolorLineUI::Source);
    fields("Target", &RecolorLineUI::Target);
    fields("TextStrength", &RecolorLineUI::TextStrength);
    fields("Strength", &RecolorLineUI::Strength);
    fields("ButtonClear", &RecolorLineUI::ButtonClear);
    fields("ButtonAdd", &RecolorLineUI::ButtonAdd);
    fields("ButtonSkill", &RecolorLineUI::ButtonSkill);
}

ModalWindowRecolorCreatureUI::~ModalWindowRecolorCreatureUI() = default;

void ModalWindowRecolorCreatureUI::Describe(platform::Fields<ModalWindowRecolorCreatureUI>& fields) {
    using T = ModalWindowRecolorCreatureUI;
    fields("Commons", &T::Commons);
    fields("Picture", &T::Picture);
    fields("TextName", &T::TextName);
    fields("ButtonSelectCreature", &T::ButtonSelectCreature);
    fields("Line1", &T::Line1);
    fields("Line2", &T::Line2);
    fields("Line3", &T::Line3);
    fields("ButtonRandom", &T::ButtonRandom);
    fields("ButtonReset", &T::ButtonReset);
    fields("ButtonBuy", &T::ButtonBuy);
}

// Asks the game at each call instead of keeping the number, so a newly learnt skill takes effect
// at the next Refresh.
int ModalWindowRecolorCreatureUI::Count() const { return Given().Game->Creatures().MaximumRecolorSpecificationCount(); }
// Null if no container has been chosen, or if it is of a type that does not hold creatures.
IContainerWithCreatures* ModalWindowRecolorCreatureUI::Tank() const {
    return dynamic_cast<IContainerWithCreatures*>(Given().State->Container().get());
}

void ModalWindowRecolorCreatureUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    // The sliders read their strength from the draft, so they follow when a picker or random
    // colours change it. This loop must come before Refresh, because ShowLine dereferences
    // strengths_ for every line in use.
    for (size_t i = 0; i < strengths_.size(); ++i)
        strengths_.at(i) = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
            Fn([state = Given().State, i] { return state->Line(i).StrengthBetween0And1; }),
            Fn(this, [this, i](float strength) { OnStrength(i, strength); }), FloatRange::ZeroToOne(), true,
            UIContext()->ObservableObjectContext());
    Refresh();
}

// Calls ShowButtons and not Refresh: the price has to follow the strength, but the slider must not
// be configured anew while it is being dragged.
void ModalWindowRecolorCreatureUI::OnStrength(size_t i, float strength) {
    Given().State->SetStrength(i, strength);
    // Compares with the last large step, not with the last call, so a slow drag adds up. From
    // 0.50, a move to 0.51 waits for the slider to rest, and a further move to 0.53 is drawn in
    // the next frame and becomes the new reference.
    const bool isLarge = std::abs(strength - drawnStrengths_.at(i)) >= LargeStep;
    if (isLarge) drawnStrengths_.at(i) = strength;
    // Each small change moves the time half a second ahead again, so nothing is drawn until the
    // slider rests. 0 is a time already past, which means the next frame.
    drawsAt_ = isLarge ? 0 : DateTimeReplacement::SecondsSinceStartup() + RestOfSlider;
    ShowButtons();
}

void ModalWindowRecolorCreatureUI::Refresh() {
    const IUIContext& ui = *UIContext();
    const auto& creature = Given().State->ItsCreature();
    // ShowLine and ShowButtons read creature_, so it has to be replaced before they run. It always
    // wraps the creature of the draft, or is null if there is none.
    creature_ = creature ? std::make_shared<EditCreatureEncapsulation>(creature) : nullptr;
    TextName->ReconfigureOrHide(creature_ ? AsDirectString(creature_->GivenName()) : nullptr);
    ButtonSelectCreature->Reconfigure(ButtonReplacementV2Callbacks(
        ui, creature_ ? IconTypesV2::Swap : IconTypesV2::Fish, creature_ ? Texts().OtherFish() : Texts().PickFish(),
        {Bind<&ModalWindowRecolorCreatureUI::PickCreature>(this), true}));
    ButtonSelectCreature->SetHighlighted(!creature_);
    for (size_t i = 0; i < strengths_.size(); ++i) ShowLine(i);
    drawsAt_ = 0;
    ShowButtons();
}

void ModalWindowRecolorCreatureUI::ShowLine(size_t i) {
    const IUIContext& ui = *UIContext();
    RecolorLineUI& line = *std::array{Line1.Get(), Line2.Get(), Line3.Get()}.at(i);
    const RecolorSpecification& colors = Given().State->Line(i);
    const bool isLearnt = static_cast<int>(i) < Count(), isFree = colors.IsNone();
    line.Colors->SetActive(isLearnt && !isFree);
    line.ButtonAdd->SetEnabled(isLearnt && isFree);
    line.ButtonSkill->SetEnabled(!isLearnt);
    line.ButtonSkill->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Locked, Texts().Skills(),
        {Fn([&ui] { ui.UIManager()->ShowDetailedSkillOverview(ILogicSkillTypes::ScientistRecolorUpgrade); }), true}));
    const Action<> pickSource = Fn(this, [this, i] { PickSource(i); });
    // Looks at the whole draft and not just at this line: the text speaks of another colour as
    // soon as any line has one.
    const bool isFirst = Given().State->IsEmpty();
    // PickSource dereferences the creature, so the button works only once one is chosen.
    line.ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Plus, isFirst ? Texts().ChangeColor() : Texts().ChangeOtherColor(),
        {pickSource, creature_ != nullptr}));
    // The remaining controls belong to Colors, which was switched off above for such a line.
    if (!isLearnt || isFree) return;
    const auto show = [](ButtonWithColorV2& drop, platform::Color32 color, const Action<>& pick) {
        const bool isNone = color == RecolorSpecification::NoColor;
        drop.Reconfigure({pick, true}, isNone ? IconTypesV2::Plus : IconTypesV2::None, isNone ? NoDrop : color, false,
                         false);
        drop.Button->SetHighlighted(isNone); // to be chosen next
    };
    show(*line.Source, colors.Source, pickSource);
    show(*line.Target, colors.Target, Fn(this, [this, i] { PickTarget(i); }));
    // A new line gets its source first and has no target yet. Until both are set, the slider is
    // locked and its track plain; then the track runs from the old colour to the new one.
    const bool isWhole = !colors.IsSourceNone() && !colors.IsTargetNone();
    strengths_.at(i)->ResetInteractable(isWhole);
    line.TextStrength->Reconfigure(Texts().HowStrongly());
    line.Strength->Reconfigure(SliderReplacementV2Callbacks(strengths_.at(i)));
    line.Strength->SetColors(isWhole ? platform::Color(colors.Source) : PlainTrack,
                             isWhole ? platform::Color(colors.Target) : PlainTrack);
    // Empties only this line, and the others keep their places. Refresh then offers ButtonAdd here
    // again.
    const Action<> clear = Fn(this, [this, i] {
        Given().State->Clear(i);
        Refresh();
    });
    line.ButtonClear->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Close, {clear, !colors.IsNone()}));
}

void ModalWindowRecolorCreatureUI::ShowButtons() {
    using Options = IRecolorableOptions;
    const IUIContext& ui = *UIContext();
    const RecolorSpecifications wanted = Given().State->Wanted(Count());
    // creature_ is tested first because the other calls dereference it. The callbacks below rely
    // on this too: they use creature_ without a test, since their buttons are disabled without a
    // creature.
    const bool canRandom = creature_ && RecolorResultExtensions::IsSuccess(creature_->CanRecolorAtAllIn(Tank())) &&
                           creature_->CanGetRandomRecolorSpecifications();
    const bool canReset = creature_ && RecolorResultExtensions::IsSuccess(creature_->CanResetColorIn(Tank()));
    ButtonRandom->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Random, {Bind<&ModalWindowRecolorCreatureUI::TakeRandomColors>(this), canRandom}));
    // The reset changes the creature, not the draft. The draft must therefore be loaded from the
    // creature again before Refresh shows it.
    const Action<> take = Fn(this, [this] {
        Given().State->TakePresent();
        Refresh();
    });
    ButtonReset->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Close, Texts().Reset(),
        {Fn(this, [this, take] { creature_->ResetColorInWithUIIntegration(Tank(), *UIContext(), take); }), canReset}));
    // If all lines are cleared, or none of them changes anything visible, there is nothing to
    // sell: the price is then not applicable and the button disabled.
    const bool changes = creature_ && !wanted.IsNone();
    const bool canBuy = changes && RecolorResultExtensions::TreatAsSuccessInUI(
                                       creature_->CanRecolorIn(Tank(), wanted, Options::NormalPrice));
    ButtonBuy->Reconfigure({Bind<&ModalWindowRecolorCreatureUI::Buy>(this), canBuy},
                           changes ? creature_->GetPriceRecolor(Options::NormalPrice, wanted)
                                   : SimpleMonetaryValueStructBased::NotApplicable(),
                           ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                           ButtonWithMonetaryValueV2RealOperationTypes::Basket, Texts().Recolor());
}

// Only fills the draft, so the player sees the colours in the preview and still has to buy them.
// If the draw is empty, the draft stays as it was.
void ModalWindowRecolorCreatureUI::TakeRandomColors() {
    const RecolorSpecifications drawn = creature_->GetRandomRecolorSpecifications();
    if (drawn.IsNone()) return TellThatNothingShows();
    Given().State->SetAll({drawn.Specification1, drawn.Specification2, drawn.Specification3, Count()});
    Refresh();
}

void ModalWindowRecolorCreatureUI::OnFrame() {
    if (drawsAt_ < 0 || DateTimeReplacement::SecondsSinceStartup() < drawsAt_) return;
    // Marks the preview as up to date before the early returns below, so that this work is not
    // repeated in every frame.
    drawsAt_ = -1;
    const auto& creature = Given().State->ItsCreature();
    const RecolorSpecifications wanted = Given().State->Wanted(Count());
    const std::pair<const Creature*, RecolorSpecifications> now(creature.get(), wanted);
    // Skips the new texture if the creature and its visible colours are the same as last time, for
    // example after a slider went back to where it was. drawn_ starts empty and so differs from
    // everything, which makes the first call hide or show the picture even without a creature. The
    // stored pointer is only compared, never dereferenced.
    if (std::exchange(drawn_, now) == now) return;
    Picture->Owner().SetActive(creature != nullptr);
    if (!creature) return Picture->Free();
    // Colours that the creature already has need no special preview; its ordinary picture shows
    // them.
    Picture->Show(wanted == creature->RecolorSpecifications().Get()
                      ? creature->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large)
                      : creature->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large, wanted));
}

void ModalWindowRecolorCreatureUI::PickCreature() {
    UIContext()->UIManager()->ShowSelectCreatureFromAquariums(
        dynamic_cast<Aquarium*>(Given().State->Container().get()), Given().State->ItsCreature().get(), {},
        SimpleEditCreatureEncapsulationFilterCanRecolor::Instance(), MultipleWaterTypes::SaltAndFreshAndJelly,
        Fn([state = Given().State, refresh = Action<>(Bind<&ModalWindowRecolorCreatureUI::Refresh>(this))](
               Aquarium& aquarium, Creature& creature) {
            // Choose replaces all lines by the present colours of the new creature, so an
            // unfinished draft is lost. It must come before refresh, which reads the draft.
            state->Choose(Hold(&creature), Hold<ContainerBase>(&aquarium));
            refresh();
            return true;
        }));
}

void ModalWindowRecolorCreatureUI::TellThatNothingShows() {
    UIContext()->UIManager()->ShowErrorMessage(Texts().GetLocalizedString("error.nocolors"));
}

void ModalWindowRecolorCreatureUI::PickSource(size_t i) {
    // Only colours that can be seen on the creature are offered for replacement. This needs a
    // chosen creature.
    const std::vector<platform::Color32> visible = Given().State->ItsCreature()->GetVisibleSourceColors();
    if (visible.empty()) return TellThatNothingShows();
    std::vector<platform::Color32> taken;
    // Collects the sources of the other lines for the picker. The line's own source is left out,
    // so it is not reported as taken when the player opens the picker again.
    for (size_t other = 0; other < strengths_.size(); ++other)
        if (other != i) taken.push_back(Given().State->Line(other).Source);
    UIContext()->UIManager()->ShowSelectColor(
        Given().State->Line(i).Source, visible,
        Fn([state = Given().State, i,
            refresh = Action<>(Bind<&ModalWindowRecolorCreatureUI::Refresh>(this))](platform::Color32 color) {
            state->SetSource(i, color);
            refresh();
            return true;
        }),
        taken);
}

void ModalWindowRecolorCreatureUI::PickTarget(size_t i) {
    const RecolorSpecification& line = Given().State->Line(i);
    UIContext()->UIManager()->ShowSelectColor(
        line.IsTargetNone() ? line.Source : line.Target, ModalWindowSelectColorOptions::HSV_Hex,
        Fn([state = Given().State, i,
            refresh = Action<>(Bind<&ModalWindowRecolorCreatureUI::Refresh>(this))](platform::Color32 color) {
            state->SetTarget(i, color);
            refresh();
            return true;
        }));
}

// Recolours the creature after the player has paid. The missions count this even if the window has closed by then.
void ModalWindowRecolorCreatureUI::Buy() {
    // After the purchase the creature is the authority: its new colours become the draft again,
    // and the window is shown anew from them.
    const Action<> refresh = Fn(this, [this] {
        Given().State->TakePresent();
        Refresh();
    });
    creature_->RecolorInWithUIIntegration(Tank(), Given().State->Wanted(Count()), IRecolorableOptions::NormalPrice,
                                          *UIContext(),
                                          Fn([game = Given().Game, creature = Given().State->ItsCreature(), refresh] {
                                              // Both tests are needed: a game may have no GameReal
                                              // behind it, and a GameReal may have no missions.
                                              // The refresh follows in either case.
                                              GameReal* const career = game->AsReal();
                                              if (career && career->Missions())
                                                  career->Missions()->OnCreatureRecoloredForMoneyOrAd(*creature);
                                              refresh();
                                          }));
}

} // namespace kt7
