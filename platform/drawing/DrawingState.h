#pragma once

#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Surroundings.h"
#include "platform/drawing/gpu/Gpu.h"

#include <algorithm>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace platform {

class Camera;
struct CameraLists;
class ComputeProgram;
class Light;
class ReflectionProbe;
class Renderer;
class World;

// What drawing keeps for one world. Nobody outside this package needs it.
class DrawingState {
public:
    explicit DrawingState(World&);
    DrawingState(const DrawingState&) = delete;
    DrawingState& operator=(const DrawingState&) = delete;
    ~DrawingState();

    static DrawingState& Now();
    static DrawingState* IfAny(); // none while there is no world

    // Enabled ones, the oldest first.
    std::vector<Renderer*> Renderers;
    std::vector<Camera*> Cameras;
    std::vector<Light*> Lights;
    std::vector<ReflectionProbe*> Probes;
    template <class T>
    static void Keep(std::vector<T*>& list, T& entry, bool on);

    // Values and keywords for all materials. The versions rise with every change.
    const Value* FindGlobal(PropertyId id) const;
    void SetGlobal(PropertyId id, const Value& value);
    void ResetGlobals();
    void SetKeyword(const std::string& name, bool on);
    void SetKeywords(std::set<std::string, std::less<>> all);
    const std::set<std::string, std::less<>>& Keywords() const { return keywords_; }
    uint32_t GlobalsVersion = 1, KeywordsVersion = 1;
    // Whether a value that the shader declares has changed after that version.
    bool GlobalsChanged(const ShaderFile& shader, uint32_t since) const;
    uint32_t KeywordsOf(const ShaderFile& shader) const; // a bit for each that is on for all materials

    Surroundings Around;

    Ref<Shader> FindShader(std::string_view name);
    Ref<ComputeProgram> FindCompute(std::string_view name);
    Material& EngineMaterial(const char* shader); // of a shader of the engine, for its own passes

    Texture& PlainTexture(std::string_view name); // white, black, grey, flat or clear
    CubeTexture& PlainCube();
    std::unique_ptr<RenderTexture> SkyCube; // none before the first RefreshSky
    Mesh& Quad();                           // 0..1 in x and y

    RenderTexture& TakeTemporary(const TargetSettings&);
    void GiveBack(RenderTexture&);

    // Empty ones, as large as they once had to be. A hook may render another camera meanwhile.
    std::unique_ptr<CameraLists> TakeLists();
    void GiveBack(std::unique_ptr<CameraLists>);

    // Mesh copies that wait for one camera's next render.
    struct InstancedDraw {
        Ref<Camera> For;
        int Layer = 0;
        Ref<const Mesh> Shape;
        int SubMesh = 0;
        Ref<const Material> Look;
        std::vector<Matrix4> Matrices;
    };
    std::vector<InstancedDraw> Instanced;

    void DrawFrame();    // all cameras in their order, then the overlays
    bool Unseen = false; // frames pass without being drawn: where time only has to pass
    void Trim();         // frees what only waits to be used again

private:
    template <class T>
    using Named = std::map<std::string, std::unique_ptr<T>, std::less<>>;

    std::optional<std::string> ReadShaderText(const std::string& path) const;
    // A shader or compute program by its file, read when first asked for.
    template <class T>
    Ref<T> FindFile(Named<T>& known, std::string_view name, const char* extension);

    Ref<Shader> MakeFaulty(std::string_view name);

    struct Pooled {
        std::unique_ptr<RenderTexture> Target;
        int Frame = 0; // when it came back
    };

    World& world_;
    struct Global {
        std::optional<Value> Now;
        uint32_t Changed = 0; // at which GlobalsVersion
    };
    std::deque<Global> globals_; // by the number of the property; materials point to the values
    uint32_t resetAt_ = 0;
    std::set<std::string, std::less<>> keywords_;
    Named<Shader> shaders_;
    Named<ComputeProgram> computes_;
    Named<Material> engineMaterials_;
    Named<Texture2D> plainTextures_;
    std::unique_ptr<CubeTexture> plainCube_;
    std::unique_ptr<Mesh> quad_;
    std::vector<Pooled> pool_;
    std::vector<std::unique_ptr<CameraLists>> lists_;
    int temporariesOut_ = 0;
};

template <class T>
void DrawingState::Keep(std::vector<T*>& list, T& entry, bool on) {
    const auto at = std::ranges::lower_bound(list, entry.Id(), {}, [](const T* other) { return other->Id(); });
    const bool listed = at != list.end() && *at == &entry;
    if (on && !listed) list.insert(at, &entry);
    if (!on && listed) list.erase(at);
}

} // namespace platform
