// Compares the renderer with the same OpenGL calls in a plain loop. It should take at most 1.5 times as long for many
// renderers, 1.2 times for meshes that change in each frame, and 1.3 times for many small passes.
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Drawing.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/ShaderFile.h"
#include "platform/drawing/gpu/GlObjects.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <memory>

namespace platform {
namespace {

struct Stage {
    Stage() {
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 64, .Height = 64, .Title = ""});
        world = std::make_unique<World>(WorldSettings{.ContentFolder = CONTENT_FOLDER});
        AddDrawing(*world);
        SceneObject& eye = Create("Eye");
        camera = &eye.Add<Camera>([](Camera& made) { made.SetEnabled(false); });
        camera->SetClear(ClearMode::Color);
        camera->SetTarget(New<RenderTexture>(4, 4, 24));
    }
    ~Stage() {
        world.reset();
        Device::Stop();
    }
    std::unique_ptr<World> world;
    Camera* camera;
};

Ref<Mesh> Strip(int vertices) {
    const Ref<Mesh> mesh = New<Mesh>();
    std::vector<Vector3> positions;
    std::vector<int> triangles;
    for (int i = 0; i < vertices; ++i) {
        positions.push_back({static_cast<float>(i % 2) * 0.1f, static_cast<float>(i / 2) * 0.001f, 0});
        if (i >= 2) triangles.insert(triangles.end(), {i - 2, i - 1, i});
    }
    mesh->SetPositions(std::move(positions));
    mesh->SetTriangles(triangles);
    return mesh;
}

void Spread(const Ref<Mesh>& mesh, const std::vector<Ref<Material>>& materials, int index) {
    SceneObject& object = Create("Thing");
    object.Transform().SetPosition({static_cast<float>(index % 10) - 5, static_cast<float>(index / 10 % 10) - 5,
                                    20 + static_cast<float>(index) * 0.01f});
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({materials[static_cast<size_t>(index) % materials.size()]});
}

std::vector<Ref<Material>> Colors(int count) {
    std::vector<Ref<Material>> materials;
    for (int i = 0; i < count; ++i) {
        materials.push_back(New<Material>(Shader::Find("Unlit")));
        materials.back()->Set("_Color", Color(static_cast<float>(i) / 20, 1, 1, 1));
    }
    return materials;
}

// Makes the same OpenGL calls as the renderer, but directly, with the same program and buffers.
class Plain {
public:
    Plain(const Stage& stage, int blocks, bool depth = true)
        : program_(Shader::Find("Unlit")->File().Program(Shader::Find("Unlit")->File().Passes.front(), {})),
          texture_(1, 1, TextureFormat::Argb32, false, false),
          target_(TargetSettings{.Width = 4, .Height = 4, .DepthBits = depth ? 24 : 0}) {
        const Color32 white(255, 255, 255);
        texture_.Upload(0, 0, std::span(&white, 1));
        ViewBlock view;
        view.WorldToClip = stage.camera->Projection() * stage.camera->WorldToCamera();
        glGenBuffers(1, &view_);
        glBindBuffer(GL_UNIFORM_BUFFER, view_);
        glBufferData(GL_UNIFORM_BUFFER, sizeof view, &view, GL_DYNAMIC_DRAW);
        for (int i = 0; i < blocks; ++i) {
            const std::array<float, 8> values{1, 1, 1, 1, 0, 0, 0, 0};
            GLuint& block = blocks_.emplace_back();
            glGenBuffers(1, &block);
            glBindBuffer(GL_UNIFORM_BUFFER, block);
            glBufferData(GL_UNIFORM_BUFFER, sizeof values, values.data(), GL_DYNAMIC_DRAW);
        }
    }
    void Begin() {
        glBindFramebuffer(GL_FRAMEBUFFER, target_.Framebuffer(nullptr, 0));
        glViewport(0, 0, 4, 4);
        glScissor(0, 0, 4, 4);
        glBindBufferBase(GL_UNIFORM_BUFFER, GlProgram::ViewBinding, view_);
        glDepthMask(GL_TRUE);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        glUseProgram(program_.Name);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, texture_.Name());
        glEnable(GL_DEPTH_TEST);
        glDisable(GL_BLEND);
        glEnable(GL_CULL_FACE);
        glFrontFace(GL_CW);
    }
    void Draw(GlMesh& mesh, const Matrix4& object, int block) {
        glBindBufferBase(GL_UNIFORM_BUFFER, GlProgram::MaterialBinding, blocks_[static_cast<size_t>(block)]);
        DrawBlock numbers{};
        for (int row = 0; row < 3; ++row)
            numbers.Object[static_cast<size_t>(row)] = {object.At(row, 0), object.At(row, 1), object.At(row, 2),
                                                        object.At(row, 3)};
        glUniform4fv(program_.DrawValues, sizeof numbers / sizeof(Vector4), &numbers.Object[0].x);
        mesh.Bind(-1);
        mesh.Draw(0, 1, false);
    }

private:
    GlProgram program_;
    GlTexture texture_, target_;
    GLuint view_ = 0;
    std::vector<GLuint> blocks_;
};

void ManyRenderers(benchmark::State& state) {
    Stage stage;
    const Ref<Mesh> mesh = Strip(24);
    const std::vector<Ref<Material>> materials = Colors(20);
    for (int i = 0; i < 1000; ++i) Spread(mesh, materials, i);
    for (auto _ : state) {
        stage.camera->Render();
        glFinish();
    }
    state.counters["draws"] = Backend::Now().Counts.Draws / static_cast<double>(state.iterations());
}
BENCHMARK(ManyRenderers)->Unit(benchmark::kMicrosecond);

void ManyRenderersPlain(benchmark::State& state) {
    Stage stage;
    const Ref<Mesh> mesh = Strip(24);
    GlMesh gpu;
    gpu.Update(*mesh, Mesh::AllStreams);
    Plain plain(stage, 20);
    std::vector<Matrix4> objects;
    for (int i = 0; i < 1000; ++i)
        objects.push_back(Translation(
            {static_cast<float>(i % 10) - 5, static_cast<float>(i / 10 % 10) - 5, 20 + static_cast<float>(i) * 0.01f}));
    for (auto _ : state) {
        plain.Begin();
        for (int i = 0; i < 1000; ++i) plain.Draw(gpu, objects[static_cast<size_t>(i)], i % 20);
        glFinish();
    }
}
BENCHMARK(ManyRenderersPlain)->Unit(benchmark::kMicrosecond);

// The data of a fin's mesh, which is uploaded again in every frame.
struct Fin {
    std::vector<Vector3> Positions, Normals;
    std::vector<int> Triangles;
    explicit Fin(const Mesh& mesh)
        : Positions(mesh.Positions()),
          Normals(mesh.Positions().size(), Vector3(0, 0, -1)),
          Triangles(mesh.Triangles().begin(), mesh.Triangles().end()) {}
    void Move() {
        for (Vector3& position : Positions) position.z += 0.0001f;
    }
};

void RewrittenMeshes(benchmark::State& state) {
    Stage stage;
    const std::vector<Ref<Material>> materials = Colors(1);
    std::vector<Ref<Mesh>> meshes;
    for (int i = 0; i < 100; ++i) {
        meshes.push_back(Strip(2000));
        meshes.back()->MarkDynamic();
        meshes.back()->SetBounds(meshes.back()->Bounds());
        Spread(meshes.back(), materials, i);
    }
    Fin fin(*meshes.front());
    for (auto _ : state) {
        for (const Ref<Mesh>& mesh : meshes) {
            fin.Move();
            mesh->SetPositions(fin.Positions);
            mesh->SetNormals(fin.Normals);
            mesh->SetTriangles(fin.Triangles);
        }
        stage.camera->Render();
        glFinish();
    }
}
BENCHMARK(RewrittenMeshes)->Unit(benchmark::kMicrosecond);

void RewrittenMeshesPlain(benchmark::State& state) {
    Stage stage;
    Plain plain(stage, 1);
    struct Buffers {
        GLuint Layout = 0, Positions = 0, Normals = 0, Indices = 0;
    };
    const Ref<Mesh> strip = Strip(2000);
    Fin fin(*strip);
    std::vector<Buffers> meshes(100);
    for (Buffers& mesh : meshes) {
        glGenVertexArrays(1, &mesh.Layout);
        glGenBuffers(3, &mesh.Positions);
        glBindVertexArray(mesh.Layout);
        for (const GLuint place : {0u, 1u}) {
            glBindBuffer(GL_ARRAY_BUFFER, place == 0 ? mesh.Positions : mesh.Normals);
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, 3, GL_FLOAT, GL_FALSE, 0, nullptr);
        }
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.Indices);
    }
    std::vector<uint16_t> indices(fin.Triangles.begin(), fin.Triangles.end());
    GlMesh none;
    none.Update(*New<Mesh>(), Mesh::AllStreams);
    const auto size = [](const auto& list) { return static_cast<GLsizeiptr>(list.size() * sizeof list[0]); };
    for (auto _ : state) {
        plain.Begin();
        for (size_t i = 0; i < meshes.size(); ++i) {
            fin.Move();
            plain.Draw(none, Translation({static_cast<float>(i % 10) - 5, static_cast<float>(i / 10) - 5, 20}), 0);
            glBindVertexArray(meshes[i].Layout);
            glBindBuffer(GL_ARRAY_BUFFER, meshes[i].Positions);
            glBufferData(GL_ARRAY_BUFFER, size(fin.Positions), fin.Positions.data(), GL_STREAM_DRAW);
            glBindBuffer(GL_ARRAY_BUFFER, meshes[i].Normals);
            glBufferData(GL_ARRAY_BUFFER, size(fin.Normals), fin.Normals.data(), GL_STREAM_DRAW);
            glBufferData(GL_ELEMENT_ARRAY_BUFFER, size(indices), indices.data(), GL_STREAM_DRAW);
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices.size()), GL_UNSIGNED_SHORT, nullptr);
        }
        glFinish();
    }
}
BENCHMARK(RewrittenMeshesPlain)->Unit(benchmark::kMicrosecond);

// Draws in many small passes. Each reads the result of the previous one.
void SmallPasses(benchmark::State& state) {
    Stage stage;
    const Ref<Material> copy = New<Material>(Shader::Find("Copy"));
    const TargetSettings settings{.Width = 64, .Height = 64};
    for (auto _ : state) {
        TemporaryTexture last(settings);
        for (int i = 0; i < 30; ++i) {
            TemporaryTexture next(settings);
            Blit(*last, *next, copy);
            last = std::move(next);
        }
        glFinish();
    }
}
BENCHMARK(SmallPasses)->Unit(benchmark::kMicrosecond);

void SmallPassesPlain(benchmark::State& state) {
    Stage stage;
    const ShaderFile& file = Shader::Find("Copy")->File();
    const GlProgram program(file.Program(file.Passes.front(), {}));
    GlTexture targets[2] = {GlTexture(TargetSettings{.Width = 64, .Height = 64}),
                            GlTexture(TargetSettings{.Width = 64, .Height = 64})};
    const GLuint frames[2] = {targets[0].Framebuffer(nullptr, 0), targets[1].Framebuffer(nullptr, 0)};
    const Ref<Mesh> quad = New<Mesh>();
    quad->SetPositions({{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}});
    quad->SetUvs(0, {{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    quad->SetTriangles({0, 1, 2, 0, 2, 3});
    GlMesh gpu;
    gpu.Update(*quad, Mesh::AllStreams);
    GLuint view = 0;
    glGenBuffers(1, &view);
    const ViewBlock block{};
    for (auto _ : state) {
        for (size_t i = 0; i < 30; ++i) {
            glBindFramebuffer(GL_FRAMEBUFFER, frames[i % 2]);
            glViewport(0, 0, 64, 64);
            glScissor(0, 0, 64, 64);
            glBindBuffer(GL_UNIFORM_BUFFER, view);
            glBufferData(GL_UNIFORM_BUFFER, sizeof block, &block, GL_DYNAMIC_DRAW);
            glBindBufferBase(GL_UNIFORM_BUFFER, GlProgram::ViewBinding, view);
            glActiveTexture(GL_TEXTURE1);
            glBindTexture(GL_TEXTURE_2D, targets[1 - i % 2].Name());
            glUseProgram(program.Name);
            glDisable(GL_CULL_FACE);
            glDisable(GL_DEPTH_TEST);
            DrawBlock numbers{};
            numbers.Extra.z = 1;
            glUniform4fv(program.DrawValues, sizeof numbers / sizeof(Vector4), &numbers.Object[0].x);
            gpu.Bind(-1);
            gpu.Draw(0, 1, false);
        }
        glFinish();
    }
}
BENCHMARK(SmallPassesPlain)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace platform
