#include "ui/huds/ChosenMark.h"

#include "contracts/managers/ScreenPosition.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/maths/Maths.h"
#include "ui/widgets/base/TextReplacementV2.h"

namespace kt7 {

using platform::Vector2;

namespace {

// In units: air between the item and the corners, and how small and large they get.
constexpr float Air = 12;
constexpr Vector2 Smallest{64, 48}, Largest{420, 300};
constexpr float NameAbove = 18;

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

void ChosenMark::Follow(const ScreenPosition& place) {
    const platform::Rect& rect = place.Position;
    const bool isThere = rect.width > 0 && rect.height > 0;
    Corners->Owner().SetActive(isThere);
    Name->Owner().SetActive(isThere);
    if (!isThere) return;
    const Vector2 scale = UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale();
    const Vector2 size{platform::Clamp(rect.width / scale.x + 2 * Air, Smallest.x, Largest.x),
                       platform::Clamp(rect.height / scale.y + 2 * Air, Smallest.y, Largest.y)};
    const Vector2 middle{rect.x + rect.width / 2, rect.y + rect.height / 2};
    Corners->SetSizeDelta(size);
    Corners->SetPosition({middle.x, middle.y, 0});
    Name->Owner().Transform().SetPosition({middle.x, middle.y + (size.y / 2 + NameAbove) * scale.y, 0});
}

} // namespace kt7
