/*
 * Lets the player design a new tank and buy it. From the first Configure on there are two plans,
 * one rectangular and one round, each with a tank of its own that is not yet in the game. The
 * chosen water decides which plan is current, and the sliders work directly on the size of its
 * tank. Changes of size or water lead to ShowFigures, which reads everything it shows back from
 * that tank. Buy offers the current tank to the game, OnClosing stores the choices for the next
 * opening, and DestroyInternal destroys the tanks that the game did not take.
 */
#include "ui/windows/containers/ModalWindowAddAquariumUIV2.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/widgets/SliderEncapsulationV2Callbacks.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/screen/IScreenManager.h"
#include "core/texts/IString.h"
#include "game/containers/aquariums/AquariumPrototype.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/modes/GameReal.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/RectTransform.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/InputFieldReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"
#include "ui/widgets/values/ValueListReplacementV2.h"
#include "ui/windows/HelpPages.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/EnterPlace.h"
#include "ui/windows/containers/PlannedPlaces.h"
#include "ui/windows/containers/TankShape.h"

namespace kt7 {

using Types = ILogicAquariumPrototypeAquariumTypes;
using AddTankView = ModalWindowAddAquariumUIV2;
using Size = SimpleContainerSizeStructBased;

namespace {

// This gap disappears together with the choices, so ShowOnlyTheTank adds it to their width.
constexpr float GapToChoices = 20; // UI units

Size SizeOf(const EditAquariumEncapsulation& tank) { return tank.ToAquarium()->ContainerSize().AsStruct(); }

// Takes the maximum of each side on its own and reads only the ranges that fit the type. Ranges
// that end at 100, 50 and 40 give a box of 100 by 50 by 40.
Size LargestOf(const ContainerSizeRangeStructBased& sizes) {
    return sizes.Type == IContainerSizeTypes::Round
               ? Size::CreateRound(sizes.Round.RadiusInternalRange.Max(), sizes.Round.HeightInternalRange.Max())
               : Size::CreateRect(sizes.Rect.XInternalRange.Max(), sizes.Rect.YInternalRange.Max(),
                                  sizes.Rect.ZInternalRange.Max());
}

// The logic of a toggle that only sets a bool.
class Switch final : public ToggleEncapsulationV2CallbacksSimpleBase {
public:
    Switch(bool& value, const ObservableObjectBaseContext& context)
        : ToggleEncapsulationV2CallbacksSimpleBase(true, context), value_(value) {}
    bool Get() override { return value_; }
    bool SetAndReturnIfSet(bool value) override {
        // The bool is written before the listeners are told, because OnKeepsProportions calls
        // MakeSliders, which reads the bool itself and not the value passed along.
        value_ = value;
        InvokeOnChanged(value);
        return true;
    }

private:
    // Belongs to the creator of the switch, which must keep it alive for as long as the switch is
    // used. Here it is the window's keepsProportions_.
    bool& value_;
};

} // namespace

AddTankView::ModalWindowAddAquariumUIV2() = default;
AddTankView::~ModalWindowAddAquariumUIV2() = default;

void AddTankView::Describe(platform::Fields<AddTankView>& fields) {
    fields("Commons", &AddTankView::Commons);
    fields("Shape", &AddTankView::Shape);
    fields("InputFieldName", &AddTankView::InputFieldName);
    fields("ValueListWaterType", &AddTankView::ValueListWaterType);
    fields("RectSliderLength", &AddTankView::RectSliderLength);
    fields("RectSliderHeight", &AddTankView::RectSliderHeight);
    fields("RectSliderDepth", &AddTankView::RectSliderDepth);
    fields("RoundSliderRadius", &AddTankView::RoundSliderRadius);
    fields("RoundSliderHeight", &AddTankView::RoundSliderHeight);
    fields("TextSliderRectLength", &AddTankView::TextSliderRectLength);
    fields("TextSliderRectHeight", &AddTankView::TextSliderRectHeight);
    fields("TextSliderRectDepth", &AddTankView::TextSliderRectDepth);
    fields("TextSliderRoundRadius", &AddTankView::TextSliderRoundRadius);
    fields("TextSliderRoundHeight", &AddTankView::TextSliderRoundHeight);
    fields("Choices", &AddTankView::Choices);
    fields("RectOnly", &AddTankView::RectOnly);
    fields("RoundOnly", &AddTankView::RoundOnly);
    fields("TextKeepAspectRatio", &AddTankView::TextKeepAspectRatio);
    fields("RectToggleKeepAspectRatio", &AddTankView::RectToggleKeepAspectRatio);
    fields("TextSize", &AddTankView::TextSize);
    fields("TextVolume", &AddTankView::TextVolume);
    fields("TextRoom", &AddTankView::TextRoom);
    fields("ButtonBuy", &AddTankView::ButtonBuy);
}

// Builds a tank that is not yet in the game's list. A remembered size comes first. Without one, a
// GameReal starts with the largest size that the skill for this shape supports, and other games
// keep the default size of the prototype.
AddTankView::Plan AddTankView::PlanOf(Types type, const std::optional<Size>& remembered) {
    GameBase& game = *Given().Game;
    AquariumPrototype* const kind = game.Aquariums().GetTheOnePrototype(type);
    AquariumCreationParameters parameters = kind->GetDefaultCreationParameters(Identifier::None);
    GameReal* const career = game.AsReal();
    if (remembered)
        parameters.CreationData.ContainerSize = *remembered;
    else if (career && type == Types::Round)
        parameters.CreationData.ContainerSize =
            LargestOf(career->Skills().AquaristLargerTanksRound().GetSupportedSize(type, true, false, false));
    else if (career)
        parameters.CreationData.ContainerSize =
            LargestOf(career->Skills().AquaristLargerTanksRect().GetSupportedSize(type, true, false, false));
    return {type, std::make_shared<EditAquariumEncapsulation>(parameters.Create(game)), kind->GetSupportedSizes(true)};
}

void AddTankView::Begin() {
    GameBase& game = *Given().Game;
    // Null if nothing has been remembered for this window type yet. A default-constructed record
    // then stands in, so the code below needs no second path.
    const auto last = UIContext()->SessionManager()->WindowData().Get<ModalWindowAddAquariumSessionData>(WindowType());
    const ModalWindowAddAquariumSessionData known = last ? *last : ModalWindowAddAquariumSessionData();
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // The tutorial's tank is offered only if the player has no tank at all, there is a tutorial
    // manager, and that manager does not ask for the special aquarium.
    const bool isFirst = game.Aquariums().Count() == 0 && tutorial && !tutorial->ShouldUseSpecialAquarium();
    rect_ = PlanOf(isFirst ? Types::RectTutorial : Types::Rect, known.RectSize);
    round_ = PlanOf(Types::Round, known.RoundSize);
    keepsProportions_ = known.RectKeepAspectRatio;
    // There is one name for both plans. It starts as that of the rectangular tank, even if the
    // player ends up buying the round one.
    name_ = rect_.Tank->GivenName();

    // Joins the water types of both shapes into one set, since the player picks shape and water in
    // a single list. If the rectangular tank supports two types and the round one a third, the
    // list covers three.
    const auto waters = [this](bool considerSkills) {
        return rect_.Tank->GetSupportedWaterTypes(considerSkills) | round_.Tank->GetSupportedWaterTypes(considerSkills);
    };
    waterChoice_ =
        ChoiceOfWater(waters(false), waters(true),
                      known.WaterType.value_or(AquariumTypeExtensions::GetDefaultWaterType(rect_.Type)), *UIContext());
    keepsChoice_ = std::make_shared<Switch>(keepsProportions_, UIContext()->ObservableObjectContext());
    // Needs both plans and keepsProportions_, so it comes after they have been set.
    MakeSliders();
    waterChoice_->Listen(Action<ValueListEntryV2>(Bind<&AddTankView::OnWaterChanged>(this)), true);
    keepsChoice_->Listen(Action<bool>(Bind<&AddTankView::OnKeepsProportions>(this)), true);
}

// Hides the choices and narrows the dialog. In the player's first minutes, the window offers the tutorial's tank, and
// the tutorial needs the room for its messages.
void AddTankView::ShowOnlyTheTank() {
    Choices->Owner().SetActive(false);
    // If the choices are 300 units wide, the frame becomes 300 + 20 = 320 units narrower. The
    // height stays the same.
    const platform::Vector2 less(Choices->Size().x + GapToChoices, 0);
    auto& frame = *Commons->Owner().Get<platform::RectTransform>();
    frame.SetSizeDelta(frame.SizeDelta() - less);
    // A child whose two anchors coincide has a fixed size and does not follow the frame, so it is
    // narrowed here. A child with anchors set apart horizontally already shrinks with the frame
    // and would otherwise be narrowed twice.
    for (platform::Transform* const part : frame.Children())
        if (auto& rect = dynamic_cast<platform::RectTransform&>(*part); rect.AnchorMin() == rect.AnchorMax())
            rect.SetSizeDelta(rect.SizeDelta() - less);
}

void AddTankView::Configure() {
    // Configure can run again while the window exists. The tank serves as the mark that Begin has
    // run, so a repeat does not throw away the player's choices.
    if (!rect_.Tank) Begin();
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    // The test for active choices makes sure that the dialog is narrowed only once. A second pass
    // would subtract the same width again.
    if (tutorial && !tutorial->IsExplained(TutorialTypes::None) && Choices->Owner().Active()) ShowOnlyTheTank();
    Commons->Configure(Closer(), Header(), Help(), {}, HelpPages::IconOf(WindowType()));
    TextSliderRectLength->Reconfigure(Texts().RectLength());
    TextSliderRectHeight->Reconfigure(Texts().RectHeight());
    TextSliderRectDepth->Reconfigure(Texts().RectDepth());
    TextSliderRoundRadius->Reconfigure(Texts().RoundRadius());
    TextSliderRoundHeight->Reconfigure(Texts().RoundHeight());
    ValueListWaterType->Reconfigure(ValueListReplacementV2Callbacks::WithNextAndPreviousInfoAndCallbacksForSelector(
        *UIContext(), nullptr, IconTypesV2::Previous, nullptr, IconTypesV2::Next, waterChoice_));
    TextKeepAspectRatio->Reconfigure(Texts().RectKeepDisplayAspectRatio());
    RectToggleKeepAspectRatio->Reconfigure(ToggleReplacementV2Callbacks(DirectString::Empty(), keepsChoice_));
    AskForName(*InputFieldName, *this, name_, Texts().AquariumGivenNamePlaceholder(), *UIContext());
    ShowFigures();
}

void AddTankView::OnWaterChanged(const ValueListEntryV2& entry) {
    // Set before Current() is asked, because the water decides which plan that is.
    water_ = entry.GetObject<IndividualWaterTypes>();
    Current().Tank->ResetWaterType(water_);
    // Compares addresses, not contents: the plan is round if Current() refers to the member round_
    // itself. The controls of the other shape are hidden.
    const bool isRound = &Current() == &round_;
    RectOnly->SetActive(!isRound);
    RoundOnly->SetActive(isRound);
    ShowFigures();
    OnWaterChosen(water_, *UIContext());
}

// The type of `size` picks the skill and the plan to test against, whichever plan is current.
// Without a career there are no skills, so no size is too large.
bool AddTankView::IsOversize(const Size& size) {
    GameReal* const career = Given().Game->AsReal();
    if (!career) return false;
    return size.Type == IContainerSizeTypes::Round
               ? career->Skills().AquaristLargerTanksRound().IsOversize(round_.Type, size, true).OverSize()
               : career->Skills().AquaristLargerTanksRect().IsOversize(rect_.Type, size, true).OverSize();
}

// Creates the sliders for the tank's sides. Each gets a function that returns whether a value is too large for the
// player's skill even if all other sides are at their minimum.
void AddTankView::MakeSliders() {
    const ObservableObjectBaseContext context = UIContext()->ObservableObjectContext();
    IRectContainerSizeWritetable& box = rect_.Tank->ContainerSize().AsRect()->AsWritable();
    IRoundContainerSizeWritetable& cylinder = round_.Tank->ContainerSize().AsRound()->AsWritable();
    const auto& boxes = rect_.Sizes.Rect;
    const auto& cylinders = round_.Sizes.Round;
    // The sliders receive the ratio when they are made, which is why OnKeepsProportions makes new
    // ones. It stays empty if the sides are independent or the screen is unknown. A screen of 1920
    // by 1080 gives about 1.78.
    std::optional<float> ratio;
    const IScreenProperties* const screen = UIContext()->ScreenManager()->ScreenProperties().Get();
    if (keepsProportions_ && screen) {
        const platform::Vector2 size(screen->FullSize());
        ratio = size.x / size.y;
    }
    const float above = rect_.Tank->AdditionalHeightInCentimetresForAspectAwareSizeCalculation();
    // The minimums stand in for the sides that a slider does not control. If height and depth
    // start at 20, a length of 150 is tested as 150 by 20 by 20, so it counts as too large only if
    // smaller other sides could not help.
    const int lowX = boxes.XInternalRange.Min(), lowY = boxes.YInternalRange.Min(), lowZ = boxes.ZInternalRange.Min();
    const int lowRadius = cylinders.RadiusInternalRange.Min(), lowHeight = cylinders.HeightInternalRange.Min();
    length_ = box.GetNewSliderEncapsulationV2CallbacksX(
        context, boxes, ratio, above, [=, this](int32_t x) { return IsOversize(Size::CreateRect(x, lowY, lowZ)); });
    height_ = box.GetNewSliderEncapsulationV2CallbacksY(
        context, boxes, ratio, above, [=, this](int32_t y) { return IsOversize(Size::CreateRect(lowX, y, lowZ)); });
    // Depth gets no ratio, as only length and height are tied to the proportions of the screen.
    depth_ = box.GetNewSliderEncapsulationV2CallbacksZ(
        context, boxes, [=, this](int32_t z) { return IsOversize(Size::CreateRect(lowX, lowY, z)); });
    radius_ = cylinder.GetNewSliderEncapsulationV2CallbacksRadius(
        context, cylinders, [=, this](int32_t radius) { return IsOversize(Size::CreateRound(radius, lowHeight)); });
    roundHeight_ = cylinder.GetNewSliderEncapsulationV2CallbacksHeight(
        context, cylinders, [=, this](int32_t height) { return IsOversize(Size::CreateRound(lowRadius, height)); });

    // With fixed proportions, the sliders for length and height move each other. The one that follows must be shown
    // again, but not the one that the player is dragging.
    const auto listen = [this](const auto& logic, const auto& follower, SliderReplacementV2* place) {
        // Length and height listen to each other. The weak pointer avoids a cycle of ownership
        // that would keep both alive after MakeSliders has replaced them.
        logic->Listen(Action<float>(Fn(this,
                                       [this, follower = std::weak_ptr(follower), place](float) {
                                           const auto other = follower.lock();
                                           if (keepsProportions_ && other && place) ShowSlider(*place, other);
                                           ShowFigures();
                                       })),
                      false);
    };
    listen(length_, height_, RectSliderHeight.Get());
    listen(height_, length_, RectSliderLength.Get());
    // These three move no other slider. They name themselves as follower only to fill the
    // parameter, and the null place means that just the figures are refreshed.
    listen(depth_, depth_, nullptr);
    listen(radius_, radius_, nullptr);
    listen(roundHeight_, roundHeight_, nullptr);
    // Each run creates new logic objects, so all five widgets must be given theirs again.
    // Otherwise they would go on working with the previous ones.
    ShowSlider(*RectSliderLength, length_);
    ShowSlider(*RectSliderHeight, height_);
    ShowSlider(*RectSliderDepth, depth_);
    ShowSlider(*RoundSliderRadius, radius_);
    ShowSlider(*RoundSliderHeight, roundHeight_);
}

void AddTankView::ShowSlider(SliderReplacementV2& place,
                             const std::shared_ptr<ISliderEncapsulationV2Callbacks>& logic) {
    // The text is empty because the names of the sides are shown by separate labels, which
    // ShowFigures can colour.
    place.Reconfigure(SliderReplacementV2Callbacks(DirectString::Empty(), logic));
}

void AddTankView::OnKeepsProportions(bool keeps) {
    const IScreenProperties* const screen = UIContext()->ScreenManager()->ScreenProperties().Get();
    // Switching the option on fits the tank to the screen at once, with preference for the length.
    // Switching it off leaves the size alone. The fitting comes before MakeSliders, so that the
    // new sliders start from the final size.
    if (keeps && screen) {
        const platform::Vector2 size(screen->FullSize());
        rect_.Tank->ContainerSize().AsRect()->AsWritable().ApplyAspectRatioPreferringX(
            size.x / size.y, rect_.Tank->AdditionalHeightInCentimetresForAspectAwareSizeCalculation(),
            rect_.Sizes.Rect);
    }
    MakeSliders();
    ShowFigures();
}

// Shows the chosen tank: its shape, size, volume, room for creatures and price.
void AddTankView::ShowFigures() {
    EditAquariumEncapsulation& tank = *Current().Tank;
    const IUIContext& ui = *UIContext();
    Shape->Show(SizeOf(tank), LargestOf(Current().Sizes));
    TextSize->Reconfigure(tank.GetSize(ui));
    TextVolume->Reconfigure(AsDirectString(tank.GetVolume(ui)));
    // The number of creatures for which the tank has room before the player buys a filter
    const auto room = tank.GetMaxCreatures(IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true);
    TextRoom->Reconfigure(EquipmentFilterLevelUIV2::RoomInWords(room, false, "equipmentfilter.room", Texts()));
    // If a side is larger than the player's skill allows, the whole tank costs diamonds instead of coins: the names of
    // such sides turn red.
    const Size now = SizeOf(tank);
    const auto mark = [this](TextReplacementV2& label, const Size& side) {
        // The normal colour is assigned as well, so a label loses its red as soon as its side is
        // small enough again.
        label.Overwrites.Color = IsOversize(side) ? ColorsV2::AlertRed : ColorsV2::DarkText;
        label.ReapplyOverwrites();
    };
    // Each side is tested with the others set to 1, so that only the side at fault is marked. A
    // box of 200 by 60 by 50 is tested as 200 by 1 by 1, then 1 by 60 by 1, then 1 by 1 by 50.
    if (now.Type == IContainerSizeTypes::Round) {
        mark(*TextSliderRoundRadius, Size::CreateRound(now.Round.RadiusInternal, 1));
        mark(*TextSliderRoundHeight, Size::CreateRound(1, now.Round.HeightInternal));
    } else {
        mark(*TextSliderRectLength, Size::CreateRect(now.Rect.XInternal, 1, 1));
        mark(*TextSliderRectHeight, Size::CreateRect(1, now.Rect.YInternal, 1));
        mark(*TextSliderRectDepth, Size::CreateRect(1, 1, now.Rect.ZInternal));
    }
    ButtonBuy->Reconfigure({Bind<&AddTankView::Buy>(this), true}, tank.GetCurrentPrice(Given().Game->Aquariums()),
                           ButtonWithMonetaryValueV2RealOperationDirection::Spend,
                           ButtonWithMonetaryValueV2RealOperationTypes::Basket);
}

void AddTankView::Buy() {
    // Ignores a press during the opening or closing of the window, so that a purchase cannot start
    // from a window that is on its way out.
    if (!IsFullyShown()) return;
    const std::shared_ptr<EditAquariumEncapsulation> tank = Current().Tank;
    // The name is handed over only now, because until the purchase the player can still switch to
    // the other tank.
    static_cast<void>(tank->ToAquarium()->SetGivenName(name_));
    // What follows a purchase belongs in OnBought. Code placed after this call could not rely on
    // the tank having been bought.
    tank->AddToWithUIIntegration(Given().Game->Aquariums(), *UIContext(), Bind<&AddTankView::OnBought>(this));
}

// Leads the player into the new tank and closes the window. The record's `OnBought` may have led him there already.
void AddTankView::OnBought(const std::shared_ptr<EditAquariumEncapsulation>& tank) {
    // The game and the callback are copied out of the record first, so both stay valid whatever
    // the callback does to the window.
    const std::shared_ptr<GameBase> game = Given().Game;
    const auto tell = Given().OnBought;
    Aquarium* const aquarium = tank->ToAquarium();
    tell(tank);
    // A tank that is in the game's list, but is not the one the player works on, still has to be
    // entered. EnterPlace closes the window itself, so Close is needed only in the other case.
    if (game->Aquariums().Items().Contains(aquarium) && game->AquariumWorkingOn() != aquarium)
        EnterPlace(*UIContext(), *this, *aquarium);
    else
        Close();
}

// Stores the sizes of both tanks, not just the current one, and PlanOf receives them at the next
// opening. Both tanks are dereferenced, so this must run after Begin and before DestroyInternal
// clears them. The name is not stored.
void AddTankView::OnClosing() {
    const auto last = std::make_shared<ModalWindowAddAquariumSessionData>();
    last->RectKeepAspectRatio = keepsProportions_;
    last->RectSize = SizeOf(*rect_.Tank);
    last->RoundSize = SizeOf(*round_.Tank);
    last->WaterType = water_;
    UIContext()->SessionManager()->WindowData().Remember(WindowType(), last);
}

void AddTankView::DestroyInternal() {
    for (Plan* const plan : {&rect_, &round_}) {
        // The tank is null if the window goes away before its first Configure.
        Aquarium* const tank = plan->Tank ? plan->Tank->ToAquarium() : nullptr;
        // A tank in the game's list has been bought and belongs to the game, so it must survive
        // the window. After a purchase, the other plan's tank is still destroyed here.
        if (tank && !Given().Game->Aquariums().Items().Contains(tank)) tank->DestroyContainer();
        plan->Tank = nullptr;
    }
}

} // namespace kt7
