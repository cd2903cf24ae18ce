#include "core/ui/CoreTypes.h"

#include "core/components/RootCanvas.h"
#include "core/ui/Touchable.h"
#include "core/ui/WaveImage.h"
#include "platform/content/ComponentFields.h"

namespace kt7 {

void RegisterCoreTypes(platform::Content& content) {
    content.AddType<RootCanvas>();
    content.AddType<Touchable>();
    content.AddType<TouchableWithCutout>();
    content.AddType<WaveImage>();
}

} // namespace kt7
