#include "gfx/pictures/PictureQueue.h"

#include "core/callbacks/Guard.h"
#include "platform/drawing/Pictures.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <chrono>

namespace kt7 {

using platform::Ref;
using platform::Texture2D;

namespace {

// Makes a picture and copies its pixels to `target`, if there is one. Returns false if that fails or the sizes differ.
bool Fill(Texture2D* target, const std::function<Ref<Texture2D>()>& make) {
    bool fits = false;
    Guarded("a picture", [&] {
        const Ref<Texture2D> made = make ? make() : nullptr;
        if (!made) return;
        fits = !target || (made->Width() == target->Width() && made->Height() == target->Height());
        if (fits && target) target->Take({made->Width(), made->Height(), made->Pixels()});
        platform::DestroyNow(made);
    });
    return fits;
}

// Draws the picture or, if that takes too long for one frame, does the first half. Returns whether it is complete.
bool Draw(PictureQueue::Waiting& picture) {
    if (const auto prepare = std::exchange(picture.Prepare, nullptr)) {
        Guarded("a picture", [&] { picture.Prepared = prepare(); });
        if (picture.Prepared) return false;
    }
    Fill(picture.Target, picture.Draw);
    return true;
}

} // namespace

PictureQueue& PictureQueue::Get() { return platform::World::Now().Service<PictureQueue>(); }

PictureQueue::PictureQueue(platform::World& world) {
    world.AddStep(platform::FrameStep::Tweens, [this] { Work(); });
}

void PictureQueue::DrawNextFrame(const Action<>& draw) {
    if (std::ranges::find(drawings_, draw) == drawings_.end()) drawings_.push_back(draw);
}

void PictureQueue::Work() {
    for (const Action<>& draw : std::exchange(drawings_, {})) Guarded("a live picture", [&] { draw(); });

    using Clock = std::chrono::steady_clock;
    const Clock::time_point begin = Clock::now();
    std::vector<Waiting> toDraw; // the latest request comes first
    bool hasLoaded = false;
    while (!waiting_.empty() && std::chrono::duration<double>(Clock::now() - begin).count() < SecondsForFiles) {
        Waiting next = std::move(waiting_.back());
        waiting_.pop_back();
        if (!next.Target && !next.IsForItsFile) continue;
        hasLoaded |= next.Load != nullptr;
        if (Fill(next.Target, next.Load)) continue;
        next.Load = nullptr; // loading has failed
        toDraw.push_back(std::move(next));
    }
    // Files take long enough, even those that don't exist: their names depend on the whole record of a species.
    if (!toDraw.empty() && !hasLoaded && platform::World::Now().ClaimFrame()) {
        if (Draw(toDraw.front()))
            toDraw.erase(toDraw.begin());
        else
            prepared_ = toDraw.front().Prepared;
    }
    waiting_.insert(waiting_.end(), std::make_move_iterator(toDraw.rbegin()), std::make_move_iterator(toDraw.rend()));
}

} // namespace kt7
