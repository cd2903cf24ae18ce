#pragma once

#include "contracts/gfx/IGfxProvider.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <utility>

namespace kt7 {

// The most that a twin may keep in the save, for each of its blocks.
inline constexpr size_t MaxGfxData = 1'048'576;

// Asks a twin, or a part of one, for its bytes. One that throws or gives too much loses its block, never the save.
SharedBytes GfxDataToSave(IGfxDataProvider& provider);

// Held by the owner of a twin: the game, a container or an item. It keeps the bytes from loading until the twin is
// made, at first need, and gives them to it once. Items whose twin has a second block, of variants or stickers, keep
// that here too.
template <class TGfx>
class GfxTwin {
public:
    explicit GfxTwin(SharedBytes data = nullptr, SharedBytes secondData = nullptr)
        : data_(std::move(data)), secondData_(std::move(secondData)) {}

    // create(std::span<const uint8_t> data, std::span<const uint8_t> secondData) answers a std::unique_ptr<TGfx>.
    // If it throws, the bytes are still here.
    template <class F>
    TGfx* Get(F&& create) {
        if (!twin_) {
            const SharedBytes data = data_, secondData = secondData_;
            twin_ = create(Span(data), Span(secondData));
            if (twin_) data_ = secondData_ = nullptr;
        }
        return twin_.get();
    }

    // None until it was made.
    TGfx* IfExists() const { return twin_.get(); }

    // Saving makes no twin: without one the bytes from loading go back into the save.
    SharedBytes DataToSave() const { return twin_ ? GfxDataToSave(*twin_) : data_; }
    // part(TGfx&) answers the part of the twin that owns the second block.
    template <class F>
    SharedBytes SecondDataToSave(F&& part) const {
        return twin_ ? GfxDataToSave(part(*twin_)) : secondData_;
    }

private:
    static std::span<const uint8_t> Span(const SharedBytes& bytes) {
        return bytes ? std::span<const uint8_t>(*bytes) : std::span<const uint8_t>();
    }

    std::unique_ptr<TGfx> twin_;
    SharedBytes data_;
    SharedBytes secondData_;
};

} // namespace kt7
