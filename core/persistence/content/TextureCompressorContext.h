#pragma once

namespace kt7 {

class IInjectionManager;
class IThreadingManager;

class TextureCompressorContext {
public:
    explicit TextureCompressorContext(const IInjectionManager& injectionManager);
    static TextureCompressorContext Create(const IInjectionManager& injectionManager) {
        return TextureCompressorContext(injectionManager);
    }

    IThreadingManager* ThreadingManager() const { return threadingManager_; }

private:
    IThreadingManager* threadingManager_;
};

} // namespace kt7
