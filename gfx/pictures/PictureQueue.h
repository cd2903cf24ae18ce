#pragma once

#include "core/callbacks/Action.h"
#include "platform/drawing/Texture.h"

#include <functional>
#include <memory>
#include <vector>

namespace platform {
class World;
}

namespace kt7 {

// Loads and draws pictures in later frames, so that a page full of them doesn't hold up the game. One per world.
class PictureQueue {
public:
    static constexpr double SecondsForFiles = 0.002; // time for loading files in each frame

    // A texture that is already shown and gets its pixels later. If it has been destroyed by then, it is skipped.
    struct Waiting {
        platform::Ref<platform::Texture2D> Target;
        bool IsForItsFile = false; // there is no target: only the file is wanted
        // Loads the picture; returns null if there is no valid file.
        std::function<platform::Ref<platform::Texture2D>()> Load;
        // Optional. Does a part of Draw's work in the frame before, and returns what must be kept until then. If that
        // is null, there was nothing to do, and Draw follows at once.
        std::function<std::shared_ptr<const void>()> Prepare = {};
        std::shared_ptr<const void> Prepared = nullptr;           // what Prepare has returned
        std::function<platform::Ref<platform::Texture2D>()> Draw; // takes about a frame
    };

    static PictureQueue& Get();
    explicit PictureQueue(platform::World& world);

    void Add(Waiting picture) { waiting_.push_back(std::move(picture)); }
    // Calls `draw` once at the next Work, however often this function is called until then.
    void DrawNextFrame(const Action<>& draw);

    int Count() const { return static_cast<int>(waiting_.size()); }
    void Work();
    void OnWorldEnd() { prepared_ = nullptr; }

private:
    std::vector<Waiting> waiting_; // the latest request is served first
    std::vector<Action<>> drawings_;
    // What Prepare has returned last. While the player tries colours, each frame drops a picture and asks for a new one
    // of the same fish: if its skin weren't kept, none would get further than Prepare.
    std::shared_ptr<const void> prepared_;
};

} // namespace kt7
