#include "platform/drawing/Device.h"

#include "platform/base/FreedMemory.h"
#include "platform/drawing/Texture.h"
#include "platform/drawing/gpu/Gpu.h"
#include "platform/scene/SceneWorks.h"

#include <algorithm>
#include <cassert>
#include <vector>

namespace platform {
namespace {

struct Listed {
    Overlay* Drawn;
    int Order;
};

// State that exists once per process: the device, and what stays when it is replaced.
struct Process {
    std::unique_ptr<Backend> Started;
    int Generation = 1;
    std::vector<Listed> Overlays;
    FrameCounts Last;
};

Process& Here() {
    static Process process;
    return process;
}

} // namespace

int DeviceGeneration() { return Here().Generation; }

Backend& Backend::Now() {
    assert(!SceneWorks::NowOrNone() || SceneWorks::Now().OnMainThread());
    std::unique_ptr<Backend>& backend = Here().Started;
    if (!backend) backend = MakeNull({});
    return *backend;
}

void Device::Start(const DeviceSettings& settings) {
    Stop();
    KeepFreedMemory();
    Here().Started = settings.Kind == DeviceKind::Null ? Backend::MakeNull(settings) : Backend::MakeGl(settings);
    Here().Started->StrictShaders = settings.StrictShaders;
}

void Device::Stop() {
    Here().Started.reset();
    ++Here().Generation;
}

void Device::SetSyncCount(int count) { Backend::Now().SetSyncCount(std::clamp(count, 0, 4)); }
Vector2Int Device::Size() { return Backend::Now().Size(); }
SDL_Window* Device::Window() { return Backend::Now().Window(); }
void Device::Present() { Backend::Now().Present(); }
void Device::Finish(const Texture& drawn) {
    if (GpuTexture* const texture = drawn.Gpu()) Backend::Now().Finish(*texture);
}
DeviceAbilities& Device::Abilities() { return Backend::Now().Abilities; }
FrameCounts Device::Counts() { return Here().Last; }
DeviceMemory Device::Memory() { return Backend::Now().Memory(); }

void Device::EndCounts(int temporaries) {
#ifndef NDEBUG
    Backend::Now().CheckErrors();
#endif
    FrameCounts& counts = Backend::Now().Counts;
    counts.Temporaries = temporaries;
    Here().Last = std::exchange(counts, {});
}

void Device::AddOverlay(Overlay& overlay, int order) {
    RemoveOverlay(overlay);
    std::vector<Listed>& all = Here().Overlays;
    all.insert(std::ranges::upper_bound(all, order, {}, &Listed::Order), {&overlay, order});
}

void Device::RemoveOverlay(Overlay& overlay) {
    std::erase_if(Here().Overlays, [&](const Listed& listed) { return listed.Drawn == &overlay; });
}

void Device::ForOverlays(const std::function<void(Overlay&)>& call) {
    const std::vector<Listed> all = Here().Overlays;
    for (const Listed& listed : all)
        if (std::ranges::find(Here().Overlays, listed.Drawn, &Listed::Drawn) != Here().Overlays.end())
            call(*listed.Drawn);
}

} // namespace platform
