#include "platform/drawing/Material.h"

#include "platform/drawing/DrawingState.h"
#include "platform/drawing/ShaderFile.h"
#include "platform/drawing/ShaderVariants.h"

#include <algorithm>
#include <deque>
#include <unordered_map>

namespace platform {
namespace {

struct PropertyNames {
    std::deque<std::string> Names; // a deque, since references to them must stay valid
    std::unordered_map<std::string_view, int> Numbers;
};

PropertyNames& KnownProperties() {
    static PropertyNames names;
    return names;
}

bool HasText(const std::vector<std::string>& sorted, std::string_view text) {
    return std::ranges::binary_search(sorted, text, std::less<>());
}

bool SwitchText(std::vector<std::string>& sorted, std::string_view text, bool on) {
    const auto at = std::ranges::lower_bound(sorted, text, std::less<>());
    const bool listed = at != sorted.end() && *at == text;
    if (listed == on) return false;
    if (on)
        sorted.emplace(at, text);
    else
        sorted.erase(at);
    return true;
}

float FirstNumber(const Value& value) {
    if (const float* number = std::get_if<float>(&value)) return *number;
    if (const int* whole = std::get_if<int>(&value)) return static_cast<float>(*whole);
    if (const Vector4* vector = std::get_if<Vector4>(&value)) return vector->x;
    if (const Color* color = std::get_if<Color>(&value)) return color->r;
    return 0;
}

Vector4 FourNumbers(const Value& value) {
    if (const Vector4* vector = std::get_if<Vector4>(&value)) return *vector;
    if (const Color* color = std::get_if<Color>(&value)) return {color->r, color->g, color->b, color->a};
    if (const std::vector<Vector4>* all = std::get_if<std::vector<Vector4>>(&value); all && !all->empty())
        return all->front();
    return {FirstNumber(value), 0, 0, 0};
}

} // namespace

PropertyId::PropertyId(std::string_view name) {
    PropertyNames& known = KnownProperties();
    const auto found = known.Numbers.find(name);
    if (found != known.Numbers.end()) {
        number_ = found->second;
        return;
    }
    number_ = static_cast<int>(known.Names.size());
    known.Numbers.emplace(known.Names.emplace_back(name), number_);
}

const std::string& PropertyId::Name() const { return KnownProperties().Names[static_cast<size_t>(number_)]; }

Ref<Shader> Shader::Find(std::string_view name) { return DrawingState::Now().FindShader(name); }

Shader::Shader(std::unique_ptr<ShaderFile> file)
    : file_(std::move(file)), variants_(std::make_unique<ShaderVariants>()) {
    SetName(file_->Name);
}

Shader::~Shader() = default;

bool Shader::Has(PropertyId id) const { return file_->Find(id) != nullptr; }

Material::Material(Ref<platform::Shader> shader) : shader_(shader), cache_(std::make_unique<Cache>()) {
    if (shader) SetName(shader->Name());
}

Material::Material(const Material& other)
    : Object(),
      shader_(other.shader_),
      values_(other.values_),
      keywords_(other.keywords_),
      passesOn_(other.passesOn_),
      passesOff_(other.passesOff_),
      queue_(other.queue_),
      instanced_(other.instanced_),
      cache_(std::make_unique<Cache>()) {
    SetName(other.Name());
}

Material::~Material() = default;

void Material::SetShader(Ref<platform::Shader> shader) {
    if (shader == shader_) return;
    shader_ = shader;
    ++version_;
}

int Material::Queue() const { return queue_ ? *queue_ : shader_ ? shader_->File().Queue : 2000; }

void Material::SetQueue(int queue) { queue_ = queue; }

bool Material::Has(PropertyId id) const { return shader_ && shader_->Has(id); }

const Value* Material::Own(PropertyId id) const {
    const auto at = std::ranges::lower_bound(values_, id, {}, &std::pair<PropertyId, Value>::first);
    return at != values_.end() && at->first == id ? &at->second : nullptr;
}

void Material::Set(PropertyId id, const Value& value) {
    const auto at = std::ranges::lower_bound(values_, id, {}, &std::pair<PropertyId, Value>::first);
    const bool known = at != values_.end() && at->first == id;
    const Ref<Texture>* texture = std::get_if<Ref<Texture>>(&value);
    if (texture && !*texture) {
        if (!known) return;
        values_.erase(at);
    } else if (known) {
        if (at->second == value) return;
        at->second = value;
    } else {
        values_.emplace(at, id, value);
    }
    ++version_;
}

Value Material::Find(PropertyId id) const {
    if (const Value* own = Own(id)) return *own;
    if (const Value* global = Globals::Find(id)) return *global;
    const ShaderProperty* declared = shader_ ? shader_->File().Find(id) : nullptr;
    if (!declared) return 0.0f;
    if (declared->Kind >= PropertyKind::Texture) return Ref<Texture>();
    if (declared->Count > 1) return std::vector<Vector4>(static_cast<size_t>(declared->Count), declared->Default);
    if (declared->Kind == PropertyKind::Vector) return declared->Default;
    return declared->Default.x;
}

template <>
float Material::Get<float>(PropertyId id) const {
    return FirstNumber(Find(id));
}
template <>
int Material::Get<int>(PropertyId id) const {
    const Value value = Find(id);
    return std::holds_alternative<int>(value) ? std::get<int>(value) : RoundToInt(FirstNumber(value));
}
template <>
Vector4 Material::Get<Vector4>(PropertyId id) const {
    return FourNumbers(Find(id));
}
template <>
Color Material::Get<Color>(PropertyId id) const {
    const Vector4 value = FourNumbers(Find(id));
    return {value.x, value.y, value.z, value.w};
}
template <>
std::vector<Vector4> Material::Get<std::vector<Vector4>>(PropertyId id) const {
    const Value value = Find(id);
    if (const std::vector<Vector4>* all = std::get_if<std::vector<Vector4>>(&value)) return *all;
    return {FourNumbers(value)};
}
template <>
Ref<Texture> Material::Get<Ref<Texture>>(PropertyId id) const {
    const Value value = Find(id);
    const Ref<Texture>* texture = std::get_if<Ref<Texture>>(&value);
    return texture ? *texture : Ref<Texture>();
}

void Material::SetKeyword(std::string_view keyword, bool on) {
    if (SwitchText(keywords_, keyword, on)) ++version_;
}
bool Material::HasKeyword(std::string_view keyword) const { return HasText(keywords_, keyword); }

void Material::SetPass(std::string_view pass, bool on) {
    SwitchText(passesOn_, pass, on);
    SwitchText(passesOff_, pass, !on);
}
bool Material::HasPass(const ShaderPass& pass) const {
    return pass.Off ? HasText(passesOn_, pass.Name) : !HasText(passesOff_, pass.Name);
}
bool Material::HasPass(std::string_view pass) const {
    const int place = shader_ ? shader_->File().FindPass(pass) : -1;
    return place < 0 ? !HasText(passesOff_, pass) : HasPass(shader_->File().Passes[static_cast<size_t>(place)]);
}

void Globals::Set(PropertyId id, const Value& value) { DrawingState::Now().SetGlobal(id, value); }
const Value* Globals::Find(PropertyId id) { return DrawingState::Now().FindGlobal(id); }

void Globals::Reset() { DrawingState::Now().ResetGlobals(); }

bool GlobalKeyword::On() const { return !name_.empty() && DrawingState::Now().Keywords().contains(name_); }
void GlobalKeyword::SetOn(bool on) const {
    if (!name_.empty()) DrawingState::Now().SetKeyword(name_, on);
}

} // namespace platform
