// Moving 100,000 particles and writing them to a mesh should take at most 1.5 times as long as a plain loop over
// arrays.
#include "platform/drawing/Drawing.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <benchmark/benchmark.h>

namespace platform {
namespace {

constexpr int Amount = 100000;

void ParticlesOfASystem(benchmark::State& state) {
    World world;
    AddDrawing(world);
    AddParticles(world);
    ParticleSystem& system = Create("Cloud").Add<ParticleSystem>([](ParticleSystem& made) {
        made.SetRate(0);
        made.SetMaxParticles(Amount);
        made.SetLifetime({1e9f, 1e9f});
        made.SetAcceleration({0, 1, 0});
        made.SetDrag(0.5f);
    });
    for (int i = 0; i < Amount; ++i) system.Emit({});
    for (auto _ : state) world.Frame(0.016);
    if (system.Count() != Amount) std::abort();
}
BENCHMARK(ParticlesOfASystem)->Unit(benchmark::kMillisecond);

void ParticlesInABareLoop(benchmark::State& state) {
    struct Particle {
        Vector3 position, velocity;
        float age, lifetime, size, turn;
        Color tint;
    };
    std::vector<Particle> particles(Amount, Particle{{1, 2, 3}, {1, 0, 0}, 0, 1e9f, 1, 0, White});
    std::vector<Vector3> positions(Amount * 4);
    std::vector<Color> colors(Amount * 4);
    std::vector<Vector4> uvs(Amount * 4);
    const Matrix4 toLocal = PoseMatrix({1, 2, 3}, FromEuler(10, 20, 30)).Inverse();
    for (auto _ : state) {
        for (Particle& p : particles) {
            p.age += 0.016f;
            p.velocity += Vector3(0, 1, 0) * 0.016f;
            p.velocity *= 1 - 0.5f * 0.016f;
            p.position += p.velocity * 0.016f;
        }
        for (size_t i = 0; i < particles.size(); ++i) {
            const Vector3 place = toLocal.Point(particles[i].position);
            for (size_t corner = 0; corner < 4; ++corner) {
                positions[i * 4 + corner] = place;
                colors[i * 4 + corner] = particles[i].tint;
                uvs[i * 4 + corner] = {corner & 1 ? 1.0f : 0.0f, corner & 2 ? 1.0f : 0.0f, particles[i].size,
                                       particles[i].turn};
            }
        }
        benchmark::DoNotOptimize(positions.data());
        benchmark::DoNotOptimize(colors.data());
        benchmark::DoNotOptimize(uvs.data());
    }
}
BENCHMARK(ParticlesInABareLoop)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace platform
