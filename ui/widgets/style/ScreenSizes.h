#pragma once

#include "contracts/screen/ScreenTypes.h"
#include "core/components/ComponentExtensionBase.h"

namespace kt7 {

namespace ScreenSizeGetHelper {
ScreenSizeTypesPotentiallyWrong Get(const IUIContext& uiContext);
}

// Keeps either the object for phones or the one for tablets. Nothing uses the classes of this file so far.
class ScreenSizeDifferentiator final : public ComponentExtensionBase {
public:
    platform::Ref<platform::SceneObject> Phone, Tablet;
    bool DestroyUnused = true;
    bool ReplaceThis = true; // the one that is kept moves up to the parent
    bool DestroyThis = true; // destroys this component's object afterwards

    static void Describe(platform::Fields<ScreenSizeDifferentiator>& fields);

protected:
    void AwakeInternal() override;
};

// Two values, of which GetObject returns the one for the current screen. Meant as a field of components.
template <class T>
struct ScreenSizeDifferentiatorSimpleType {
    T Phone{}, Tablet{};

    const T& GetObject(const IUIContext& uiContext) const {
        return ScreenSizeTypesPotentiallyWrongExtensions::IsPhone(ScreenSizeGetHelper::Get(uiContext)) ? Phone : Tablet;
    }
    static void Describe(platform::Fields<ScreenSizeDifferentiatorSimpleType>& fields) {
        fields("Phone", &ScreenSizeDifferentiatorSimpleType::Phone);
        fields("Tablet", &ScreenSizeDifferentiatorSimpleType::Tablet);
    }
};

// Two components, of which GetObject returns the one for the current screen. Its first call can destroy the object of
// the other one.
template <class T>
struct ScreenSizeDifferentiatorEngineComponent {
    platform::Ref<T> Phone, Tablet;
    bool DestroyUnused = true;

    T* GetObject(const IUIContext& uiContext) {
        const bool phone = ScreenSizeTypesPotentiallyWrongExtensions::IsPhone(ScreenSizeGetHelper::Get(uiContext));
        platform::Ref<T>& unused = phone ? Tablet : Phone;
        if (!std::exchange(decided_, true) && DestroyUnused && unused) {
            uiContext.EngineUIManager()->DestroySceneObject(&unused->Owner());
            unused = nullptr;
        }
        return phone ? Phone : Tablet;
    }
    static void Describe(platform::Fields<ScreenSizeDifferentiatorEngineComponent>& fields) {
        fields("Phone", &ScreenSizeDifferentiatorEngineComponent::Phone);
        fields("Tablet", &ScreenSizeDifferentiatorEngineComponent::Tablet);
        fields("DestroyUnused", &ScreenSizeDifferentiatorEngineComponent::DestroyUnused);
    }

private:
    bool decided_ = false;
};

} // namespace kt7
