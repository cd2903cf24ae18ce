#include "platform/drawing/ShaderVariants.h"

#include "platform/base/Log.h"
#include "platform/drawing/DrawingState.h"
#include "platform/drawing/ShaderFile.h"

#include <algorithm>
#include <cstring>

namespace platform {

GpuProgram* ShaderVariants::Find(const ShaderFile& file, int pass, uint32_t keywords, uint32_t ways) {
    if (generation_ != DeviceGeneration()) programs_.clear();
    generation_ = DeviceGeneration();
    keywords &= file.Passes[static_cast<size_t>(pass)].Keywords;
    const auto [entry, fresh] = programs_.try_emplace({pass, keywords, ways});
    if (!fresh) return entry->second.get();

    std::vector<std::string> defines;
    for (size_t i = 0; i < file.Keywords.size(); ++i)
        if (keywords >> i & 1) defines.push_back(file.Keywords[i].substr(0, file.Keywords[i].find('|')));
    if (ways & SkinnedVertices) defines.emplace_back("SKINNED");
    if (ways & InstancedVertices) defines.emplace_back("INSTANCED");
    if (ways & ShapedVertices) defines.emplace_back("SHAPED");
    try {
        entry->second = Backend::Now().MakeProgram(file.Program(file.Passes[static_cast<size_t>(pass)], defines));
    } catch (const ShaderFault& fault) {
        if (Backend::Now().StrictShaders) {
            programs_.erase(entry);
            throw;
        }
        Log(LogLevel::Error, fault.what());
        const Ref<Shader> magenta = file.Name == "Fault" ? Ref<Shader>() : Shader::Find("Fault");
        if (magenta) {
            magenta->Variants().Find(magenta->File(), 0, 0, ways);
            entry->second = magenta->Variants().programs_.at({0, 0, ways});
        }
    }
    return entry->second.get();
}

namespace {

// Writes a value as the shader declares it, whatever kind it was set as.
void WriteNumbers(const ShaderProperty& property, const Value& value, std::byte* into) {
    const auto write = [&](const auto& number) { std::memcpy(into, &number, sizeof number); };
    Vector4 first;
    if (const float* number = std::get_if<float>(&value))
        first.x = *number;
    else if (const int* whole = std::get_if<int>(&value))
        first.x = static_cast<float>(*whole);
    else if (const Vector4* vector = std::get_if<Vector4>(&value))
        first = *vector;
    else if (const Color* color = std::get_if<Color>(&value))
        first = {color->r, color->g, color->b, color->a};
    else if (const std::vector<Vector4>* all = std::get_if<std::vector<Vector4>>(&value)) {
        if (property.Count > 1) {
            std::memcpy(into, all->data(),
                        sizeof(Vector4) * std::min(all->size(), static_cast<size_t>(property.Count)));
            return;
        }
        if (!all->empty()) first = all->front();
    }
    if (property.Kind == PropertyKind::Float)
        write(first.x);
    else if (property.Kind == PropertyKind::Int)
        write(std::holds_alternative<int>(value) ? std::get<int>(value) : RoundToInt(first.x));
    else
        write(first);
}

} // namespace

bool Material::Cache::Refresh(const Material& material, DrawingState& state) {
    const platform::Shader* shader = material.Shader();
    if (!shader) return false;
    Variants = &shader->Variants();
    Refresh(shader->File(), material, state);
    return true;
}

bool Material::Cache::SameAs(const Cache& other) const {
    const auto same = [](const Value* a, const Value* b) { return a == b || (a && b && *a == *b); };
    if (File != other.File || Keywords != other.Keywords) return false;
    // Caches of the same file have equally many bytes. `==` would compare these one by one.
    return (bytes_.empty() || std::memcmp(bytes_.data(), other.bytes_.data(), bytes_.size()) == 0) &&
           std::ranges::equal(values_, other.values_, same);
}

void Material::Cache::Refresh(const ShaderFile& file, const Material& material, DrawingState& state) {
    const bool anew = File != &file || materialVersion_ != material.Version() || generation_ != DeviceGeneration();
    if (!anew && globalsVersion_ == state.GlobalsVersion && keywordsVersion_ == state.KeywordsVersion) return;
    const bool valuesChanged =
        anew || (globalsVersion_ != state.GlobalsVersion && state.GlobalsChanged(file, globalsVersion_));
    File = &file;
    materialVersion_ = material.Version();
    globalsVersion_ = state.GlobalsVersion;
    keywordsVersion_ = state.KeywordsVersion;
    generation_ = DeviceGeneration();

    if (anew) {
        ownKeywords_ = 0;
        for (size_t i = 0; i < file.Keywords.size(); ++i)
            if (IsKeywordOn(file.Keywords[i], [&](std::string_view name) { return material.HasKeyword(name); }))
                ownKeywords_ |= 1u << i;
    }
    Keywords = ownKeywords_ | state.KeywordsOf(file);
    if (!valuesChanged) return;

    std::vector<std::byte> bytes(static_cast<size_t>(file.BlockSize));
    slots_.assign(static_cast<size_t>(file.TextureCount), nullptr);
    values_.assign(slots_.size(), nullptr);
    Textures.resize(slots_.size());
    for (const ShaderProperty& property : file.Properties) {
        const Value* value = material.Own(property.Id);
        if (!value) value = state.FindGlobal(property.Id);
        if (property.Kind < PropertyKind::Texture) {
            if (value && !std::holds_alternative<Ref<Texture>>(*value))
                WriteNumbers(property, *value, &bytes[static_cast<size_t>(property.Offset)]);
            else
                for (int i = 0; i < property.Count; ++i)
                    WriteNumbers(property, property.Default, &bytes[static_cast<size_t>(property.Offset + 16 * i)]);
        } else if (property.Kind != PropertyKind::Image) {
            slots_[static_cast<size_t>(property.Offset)] = &property;
            values_[static_cast<size_t>(property.Offset)] = value;
        }
    }
    if (!bytes.empty() && (bytes != bytes_ || !Block.Now())) Backend::Now().Update(Block.Now(), bytes);
    bytes_ = std::move(bytes);
}

void Material::Cache::Bind(const GpuProgram& program, DrawingState& state, const Texture* mainTexture,
                           const Texture* reflected) {
    static const PropertyId main("_MainTex"), reflection("_ReflectedCube");
    for (const int place : program.Textures) {
        const ShaderProperty& property = *slots_[static_cast<size_t>(place)];
        const Value* value = values_[static_cast<size_t>(place)];
        const Ref<Texture>* set = value ? std::get_if<Ref<Texture>>(value) : nullptr;
        const Texture* texture = set ? set->Get() : nullptr;
        if (mainTexture && property.Id == main) texture = mainTexture;
        if (reflected && property.Id == reflection) texture = reflected;
        const bool cube = property.Kind == PropertyKind::Cube;
        GpuTexture* gpu = texture && texture->IsCube() == cube ? texture->Gpu() : nullptr;
        if (!gpu) gpu = cube ? state.PlainCube().Gpu() : state.PlainTexture(property.DefaultTexture).Gpu();
        Textures[static_cast<size_t>(place)] = gpu;
    }
}

} // namespace platform
