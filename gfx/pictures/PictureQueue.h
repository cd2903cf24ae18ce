#pragma once

#include "core/callbacks/Action.h"
#include "platform/drawing/Texture.h"

#include <functional>
#include <vector>

namespace platform {
class World;
}

namespace kt7 {

// Pictures that are asked for now and made in later frames, so that a page full of them never stops the game. One per
// world.
class PictureQueue {
public:
    static constexpr double SecondsForFiles = 0.004; // in each frame

    // Whoever shows it has the texture already; its pixels come later. Nothing is done for one that has ended.
    struct Waiting {
        platform::Ref<platform::Texture2D> Target;
        bool IsForItsFile = false;                                // nobody shows it
        std::function<platform::Ref<platform::Texture2D>()> Load; // out of its file; none when there is no good one
        std::function<platform::Ref<platform::Texture2D>()> Draw; // costs about a frame
    };

    static PictureQueue& Get();
    explicit PictureQueue(platform::World& world);

    void Add(Waiting picture) { waiting_.push_back(std::move(picture)); }
    // Runs once in the next frame, however often it is asked for until then.
    void DrawNextFrame(const Action<>& draw);

    int Count() const { return static_cast<int>(waiting_.size()); }
    void Work();

private:
    std::vector<Waiting> waiting_; // the latest request comes first
    std::vector<Action<>> drawings_;
};

} // namespace kt7
