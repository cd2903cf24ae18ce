/*
 * Places a frame and a name around an item on the screen and keeps them, as far as the item
 * allows, inside this component's own rectangle. Follow adds some air to the item's rectangle,
 * cuts the result to the free area and puts the name below it. Positions are in screen pixels,
 * sizes and distances in canvas units; the screen scale converts between them.
 */
#include "ui/huds/ChosenMark.h"

#include "contracts/screen/ScreenPosition.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <algorithm>

namespace kt7 {

using platform::Vector2;

namespace {

// In canvas units. Air is the gap between the item and the four corner marks around it.
constexpr float Air = 4, NameBelow = 18, HeightOfName = 30;
constexpr Vector2 Smallest{64, 48};

struct Span {
    float Low, High;
    float Length() const { return High - Low; }
};

// Returns the part of `item` that is inside `free`, but at least a piece of the length `least`.
Span Cut(Span item, Span free, float least) {
    // A small item is first widened around its middle: with `least` 64, an item from 100 to 110
    // becomes 73 to 137.
    const float middle = (item.Low + item.High) / 2, half = std::max(item.Length(), least) / 2;
    item = {middle - half, middle + half};
    const Span seen{std::max(item.Low, free.Low), std::min(item.High, free.High)};
    if (seen.Length() >= least) return seen;
    // Too little is visible, so a piece of the length `least` is kept at one end of the item. With
    // `free` from 0 to 1000 and `least` 64, an item from -100 to 20 gives -44 to 20.
    return item.Low < free.Low ? Span{item.High - least, item.High} : Span{item.Low, item.Low + least};
}

} // namespace

void ChosenMark::Describe(platform::Fields<ChosenMark>& fields) {
    fields("Corners", &ChosenMark::Corners);
    fields("Name", &ChosenMark::Name);
}

void ChosenMark::ShowName(std::shared_ptr<const IString> name) { Name->Reconfigure(std::move(name)); }

void ChosenMark::Hide() {
    Corners->Owner().SetActive(false);
    Name->Owner().SetActive(false);
}

void ChosenMark::Follow(const ScreenPosition& place, bool hasCorners) {
    const platform::Rect& rect = place.Position;
    const bool isThere = rect.width > 0 && rect.height > 0;
    Corners->Owner().SetActive(isThere && hasCorners);
    Name->Owner().SetActive(isThere);
    if (!isThere) return;
    const Vector2 scale = UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale(), air = scale * Air;
    const platform::Rect free = RectTransformExtensions::GetRectInScreenCoordinates(
        dynamic_cast<const platform::RectTransform&>(Owner().Transform()), scale);
    const Vector2 low = rect.Min() - air, high = rect.Max() + air;
    // The lower limit is raised to leave room for the name. At scale 2, with enough free space, an
    // item from 100 to 200 vertically gets 8 pixels of air: the frame runs from 92 to 208, is 58
    // canvas units tall, and the name sits at 56.
    const Span wide = Cut({low.x, high.x}, {free.Min().x, free.Max().x}, Smallest.x * scale.x),
               tall = Cut({low.y, high.y}, {free.Min().y + HeightOfName * scale.y, free.Max().y}, Smallest.y * scale.y);
    const float middle = (wide.Low + wide.High) / 2;
    Corners->SetSizeDelta({wide.Length() / scale.x, tall.Length() / scale.y});
    Corners->SetPosition({middle, (tall.Low + tall.High) / 2, 0});
    Name->Owner().Transform().SetPosition({middle, tall.Low - NameBelow * scale.y, 0}); // y points upwards
}

} // namespace kt7
