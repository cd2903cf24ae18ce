#pragma once

#include "contracts/services/GalleryImages.h"
#include "ui/flows/Flow.h"

#include <string>

namespace kt7 {

// Lets the player choose a picture from his device and loads it.
class SelectGalleryImageClass final : public Flow<LoadGalleryImageResult> {
public:
    static constexpr int LongestSide = 4096; // pixels; larger pictures are scaled down when they are read

    SelectGalleryImageClass(const FlowContext& context, Action<LoadGalleryImageResult> onResult);

protected:
    void Begin() override;
    void CancelAdditionalCode() override;

private:
    void Pick();
    void Load(const std::string& path);
};

} // namespace kt7
