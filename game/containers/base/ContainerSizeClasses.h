#pragma once

#include "contracts/containers/ContainerSizes.h"
#include "core/ranges/Ranges.h"

namespace kt7 {

// The size of a rectangular container, with callbacks for the sliders that change it.
class RectContainerSizeClassBased final : public IContainerSize, public IRectContainerSizeWritetable {
public:
    RectContainerSizeClassBased(int32_t x, int32_t y, int32_t z) : size_(x, y, z) {}
    explicit RectContainerSizeClassBased(const SimpleRectContainerSizeStructBased& size)
        : RectContainerSizeClassBased(size.XInternal, size.YInternal, size.ZInternal) {}

    IRectContainerSize* AsRect() override { return this; }
    IRoundContainerSize* AsRound() override { return nullptr; }
    float VolumeInLitres() const override { return size_.VolumeInLitres; }
    IContainerSizeTypes Type() const override { return IContainerSizeTypes::Rect; }
    SimpleContainerSizeStructBased AsStruct() const override;
    std::string GetVolumeText(const IUIContext& uiContext) const override;
    std::shared_ptr<const IString> GetSizeText(const IUIContext& uiContext) const override;
    ContainerSizeTexts GetSizeComplex(const IUIContext& uiContext) const override;
    ContainerVolumeTexts GetVolumeComplex(const IUIContext& uiContext) const override;

    int32_t XInternal() const override { return size_.XInternal; }
    int32_t YInternal() const override { return size_.YInternal; }
    int32_t ZInternal() const override { return size_.ZInternal; }
    IRectContainerSizeWritetable& AsWritable() override { return *this; }
    float XInCentimetres() const override { return static_cast<float>(XInternal()) * InternalToCentimetres; }
    float YInCentimetres() const override { return static_cast<float>(YInternal()) * InternalToCentimetres; }
    float ZInCentimetres() const override { return static_cast<float>(ZInternal()) * InternalToCentimetres; }
    float AspectRatio() const override { return size_.AspectRatio; }

    void SetXInternal(int32_t value) override { size_ = {value, YInternal(), ZInternal()}; }
    void SetYInternal(int32_t value) override { size_ = {XInternal(), value, ZInternal()}; }
    void SetZInternal(int32_t value) override { size_ = {XInternal(), YInternal(), value}; }
    bool SetXInternal(int32_t value, const RectContainerSizeRangeStructBased& range) override;
    bool SetYInternal(int32_t value, const RectContainerSizeRangeStructBased& range) override;
    bool SetZInternal(int32_t value, const RectContainerSizeRangeStructBased& range) override;

    // Create the callbacks for the slider of one side. They change this object and must be destroyed before it.
    std::unique_ptr<ISliderEncapsulationV2Callbacks> GetNewSliderEncapsulationV2CallbacksX(
        const ObservableObjectBaseContext& context, const RectContainerSizeRangeStructBased& range,
        std::optional<float> aspectRatioToKeep, float additionalHeightInCentimetresForAspectAwareSizeCalculation,
        std::function<bool(int32_t)> isInEffectFunc) override;
    std::unique_ptr<ISliderEncapsulationV2Callbacks> GetNewSliderEncapsulationV2CallbacksY(
        const ObservableObjectBaseContext& context, const RectContainerSizeRangeStructBased& range,
        std::optional<float> aspectRatioToKeep, float additionalHeightInCentimetresForAspectAwareSizeCalculation,
        std::function<bool(int32_t)> isInEffectFunc) override;
    std::unique_ptr<ISliderEncapsulationV2Callbacks>
    GetNewSliderEncapsulationV2CallbacksZ(const ObservableObjectBaseContext& context,
                                          const RectContainerSizeRangeStructBased& range,
                                          std::function<bool(int32_t)> isInEffectFunc) override;

    void ApplyAspectRatioPreferringX(float aspectRatio,
                                     float additionalHeightInCentimetresForAspectAwareSizeCalculation,
                                     const RectContainerSizeRangeStructBased& range) override;
    void ApplyAspectRatioPreferringY(float aspectRatio,
                                     float additionalHeightInCentimetresForAspectAwareSizeCalculation,
                                     const RectContainerSizeRangeStructBased& range) override;

private:
    SimpleRectContainerSizeStructBased size_;
};

// The size of a cylindrical container, with callbacks for the sliders that change it.
class RoundContainerSizeClassBased final : public IContainerSize, public IRoundContainerSizeWritetable {
public:
    RoundContainerSizeClassBased(int32_t radius, int32_t height) : size_(radius, height) {}
    explicit RoundContainerSizeClassBased(const SimpleRoundContainerSizeStructBased& size)
        : RoundContainerSizeClassBased(size.RadiusInternal, size.HeightInternal) {}

    IRectContainerSize* AsRect() override { return nullptr; }
    IRoundContainerSize* AsRound() override { return this; }
    float VolumeInLitres() const override { return size_.VolumeInLitres; }
    IContainerSizeTypes Type() const override { return IContainerSizeTypes::Round; }
    SimpleContainerSizeStructBased AsStruct() const override;
    std::string GetVolumeText(const IUIContext& uiContext) const override;
    std::shared_ptr<const IString> GetSizeText(const IUIContext& uiContext) const override;
    ContainerSizeTexts GetSizeComplex(const IUIContext& uiContext) const override;
    ContainerVolumeTexts GetVolumeComplex(const IUIContext& uiContext) const override;

    int32_t RadiusInternal() const override { return size_.RadiusInternal; }
    int32_t HeightInternal() const override { return size_.HeightInternal; }
    IRoundContainerSizeWritetable& AsWritable() override { return *this; }
    float RadiusInCentimetres() const override { return static_cast<float>(RadiusInternal()) * InternalToCentimetres; }
    float HeightInCentimetres() const override { return static_cast<float>(HeightInternal()) * InternalToCentimetres; }

    void SetRadiusInternal(int32_t value) override { size_ = {value, HeightInternal()}; }
    void SetHeightInternal(int32_t value) override { size_ = {RadiusInternal(), value}; }
    bool SetRadiusInternal(int32_t value, const RoundContainerSizeRangeStructBased& range) override;
    bool SetHeightInternal(int32_t value, const RoundContainerSizeRangeStructBased& range) override;

    // Create the callbacks for the slider of the radius or height. They change this object and must be destroyed before
    // it.
    std::unique_ptr<ISliderEncapsulationV2Callbacks>
    GetNewSliderEncapsulationV2CallbacksRadius(const ObservableObjectBaseContext& context,
                                               const RoundContainerSizeRangeStructBased& range,
                                               std::function<bool(int32_t)> isInEffectFunc) override;
    std::unique_ptr<ISliderEncapsulationV2Callbacks>
    GetNewSliderEncapsulationV2CallbacksHeight(const ObservableObjectBaseContext& context,
                                               const RoundContainerSizeRangeStructBased& range,
                                               std::function<bool(int32_t)> isInEffectFunc) override;

private:
    SimpleRoundContainerSizeStructBased size_;
};

// Converts a plain size to an object that can be changed.
std::unique_ptr<IContainerSize> AsComplexClass(const SimpleContainerSizeStructBased& size);

// Whether all sides, or radius and height, are within the range.
bool HasSidesWithin(const SimpleContainerSizeStructBased& size, IntRange range);

} // namespace kt7
