#include "ui/windows/looks/ModalWindowRecolorCreatureUI.h"

#include "contracts/managers/IUIManager.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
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
#include "ui/widgets/compounds/SpecialButtons.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

namespace kt7 {

namespace {

constexpr double RestOfSlider = 0.25; // seconds: each picture paints a new skin

} // namespace

void RecolorLineUI::Describe(platform::Fields<RecolorLineUI>& fields) {
    fields("Source", &RecolorLineUI::Source);
    fields("Target", &RecolorLineUI::Target);
    fields("Strength", &RecolorLineUI::Strength);
    fields("ButtonClear", &RecolorLineUI::ButtonClear);
    fields("ButtonSkill", &RecolorLineUI::ButtonSkill);
    fields("Colors", &RecolorLineUI::Colors);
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

int ModalWindowRecolorCreatureUI::Count() const { return Given().Game->Creatures().MaximumRecolorSpecificationCount(); }
IContainerWithCreatures* ModalWindowRecolorCreatureUI::Tank() const {
    return dynamic_cast<IContainerWithCreatures*>(Given().State->Container().get());
}

void ModalWindowRecolorCreatureUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    for (size_t i = 0; i < strengths_.size(); ++i)
        strengths_.at(i) = std::make_shared<SliderEncapsulationV2CallbacksImplFloat>(
            Fn([state = Given().State, i] { return state->Line(i).StrengthBetween0And1; }),
            Fn(this,
               [this, i](float strength) {
                   Given().State->SetStrength(i, strength);
                   drawsAt_ = DateTimeReplacement::SecondsSinceStartup() + RestOfSlider;
                   ShowButtons();
               }),
            FloatRange::ZeroToOne(), true, UIContext()->ObservableObjectContext());
    Refresh();
}

void ModalWindowRecolorCreatureUI::Refresh() {
    const IUIContext& ui = *UIContext();
    const auto& creature = Given().State->ItsCreature();
    creature_ = creature ? std::make_shared<EditCreatureEncapsulation>(creature) : nullptr;
    TextName->ReconfigureOrHide(creature_ ? AsDirectString(creature_->GivenName()) : nullptr);
    ButtonSelectCreature->Reconfigure(
        ButtonReplacementV2Callbacks(ui, creature_ ? IconTypesV2::Swap : IconTypesV2::Fish, Texts().PickFish(),
                                     {Bind<&ModalWindowRecolorCreatureUI::PickCreature>(this), true}));
    for (size_t i = 0; i < strengths_.size(); ++i) ShowLine(i);
    drawsAt_ = 0;
    ShowButtons();
}

void ModalWindowRecolorCreatureUI::ShowLine(size_t i) {
    const IUIContext& ui = *UIContext();
    RecolorLineUI& line = *std::array{Line1.Get(), Line2.Get(), Line3.Get()}.at(i);
    const RecolorSpecification& colors = Given().State->Line(i);
    const bool isLearnt = static_cast<int>(i) < Count();
    line.Colors->SetActive(isLearnt);
    line.ButtonSkill->SetEnabled(!isLearnt);
    line.ButtonSkill->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Locked, Texts().Skills(),
        {Fn([&ui] { ui.UIManager()->ShowDetailedSkillOverview(ILogicSkillTypes::ScientistRecolorUpgrade); }), true}));
    if (!isLearnt) return;
    const bool hasCreature = creature_ != nullptr;
    line.Source->Reconfigure({Fn(this, [this, i] { PickSource(i); }), hasCreature},
                             colors.IsSourceNone() ? IconTypesV2::Plus : IconTypesV2::None, colors.Source, false,
                             false);
    line.Target->Reconfigure({Fn(this, [this, i] { PickTarget(i); }), hasCreature && !colors.IsSourceNone()},
                             colors.IsTargetNone() ? IconTypesV2::Plus : IconTypesV2::None, colors.Target, false,
                             false);
    strengths_.at(i)->ResetInteractable(!colors.IsSourceNone() && !colors.IsTargetNone());
    line.Strength->Reconfigure(SliderReplacementV2Callbacks(strengths_.at(i)));
    line.ButtonClear->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Close,
                                                               {Fn(this,
                                                                   [this, i] {
                                                                       Given().State->Clear(i);
                                                                       Refresh();
                                                                   }),
                                                                !colors.IsNone()}));
}

void ModalWindowRecolorCreatureUI::ShowButtons() {
    using Options = IRecolorableOptions;
    const IUIContext& ui = *UIContext();
    const RecolorSpecifications wanted = Given().State->Wanted(Count());
    const bool canRandom = creature_ && creature_->CanGetRandomRecolorSpecifications();
    const bool canReset = creature_ && RecolorResultExtensions::IsSuccess(creature_->CanResetColorIn(Tank()));
    ButtonRandom->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Random,
                                                           {Fn(this,
                                                               [this] {
                                                                   Given().State->SetAll(
                                                                       creature_->GetRandomRecolorSpecifications());
                                                                   Refresh();
                                                               }),
                                                            canRandom}));
    const Action<> take = Fn(this, [this] {
        Given().State->TakePresent();
        Refresh();
    });
    ButtonReset->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Close, Texts().Reset(),
        {Fn(this, [this, take] { creature_->ResetColorInWithUIIntegration(Tank(), *UIContext(), take); }), canReset}));
    const bool changes = creature_ && !wanted.IsNone();
    const bool canBuy = changes && RecolorResultExtensions::TreatAsSuccessInUI(
                                       creature_->CanRecolorIn(Tank(), wanted, Options::NormalPrice));
    ButtonBuy->Reconfigure({Bind<&ModalWindowRecolorCreatureUI::Buy>(this), canBuy},
                           changes ? creature_->GetPriceRecolor(Options::NormalPrice, wanted)
                                   : SimpleMonetaryValueStructBased::NotApplicable(),
                           ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                           ButtonWithMonetaryValueV2RealOperationTypes::Basket);
}

void ModalWindowRecolorCreatureUI::OnFrame() {
    if (drawsAt_ < 0 || DateTimeReplacement::SecondsSinceStartup() < drawsAt_) return;
    drawsAt_ = -1;
    const auto& creature = Given().State->ItsCreature();
    Picture->Owner().SetActive(creature != nullptr);
    if (!creature) return Picture->Free();
    const RecolorSpecifications wanted = Given().State->Wanted(Count());
    Picture->Show(wanted.IsNone() ? creature->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Large)
                                  : creature->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::TemporaryOnly, wanted));
}

void ModalWindowRecolorCreatureUI::PickCreature() {
    UIContext()->UIManager()->ShowSelectCreatureFromAquariums(
        dynamic_cast<Aquarium*>(Given().State->Container().get()), Given().State->ItsCreature().get(), {},
        SimpleEditCreatureEncapsulationFilterCanRecolor::Instance(), MultipleWaterTypes::SaltAndFreshAndJelly,
        Fn([state = Given().State, refresh = Action<>(Bind<&ModalWindowRecolorCreatureUI::Refresh>(this))](
               Aquarium& aquarium, Creature& creature) {
            state->Choose(Hold(&creature), Hold<ContainerBase>(&aquarium));
            refresh();
            return true;
        }));
}

void ModalWindowRecolorCreatureUI::PickSource(size_t i) {
    std::vector<platform::Color32> taken;
    for (size_t other = 0; other < strengths_.size(); ++other)
        if (other != i) taken.push_back(Given().State->Line(other).Source);
    UIContext()->UIManager()->ShowSelectColor(
        Given().State->Line(i).Source, Given().State->ItsCreature()->GetAvailableSourceColors(),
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

// It counts also when the window is gone by then.
void ModalWindowRecolorCreatureUI::Buy() {
    const Action<> refresh = Fn(this, [this] {
        Given().State->TakePresent();
        Refresh();
    });
    creature_->RecolorInWithUIIntegration(Tank(), Given().State->Wanted(Count()), IRecolorableOptions::NormalPrice,
                                          *UIContext(),
                                          Fn([game = Given().Game, creature = Given().State->ItsCreature(), refresh] {
                                              GameReal* const career = game->AsReal();
                                              if (career && career->Missions())
                                                  career->Missions()->OnCreatureRecoloredForMoneyOrAd(*creature);
                                              refresh();
                                          }));
}

} // namespace kt7
