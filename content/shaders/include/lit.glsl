// Surfaces in the aquarium's light. A shader includes this and says in Surface what its points look like.
//
// Main draws it; Always the selection or the brush over it; ShadowHeight its depth from above; the two others are the
// sums from which overlapping see-through bodies are mixed. `@pass Main blend 5 10 depth read` after the include
// changes the options of a pass.
@keywords USE_UNDERWATER_LIGHTING CAUSTICS CAUSTIC_OCEAN_OVERRIDE SHADOW SHADOW_VOLUME USE_TERRAIN_SMOOTHING
@keywords ROUND_AQUARIUM NOREFLECTION NIGHT MIRROR MIRROR_OVERRIDE RENDER_LIGHT_SHAFT_SOURCES
@property int _SrcBlend 1
@property int _DstBlend 0
@property vector _SelectColor 0 1 0 1
@property vector _EditPosition 0 0 0 0
@property float _EditRadius 0
@property float _EditPower 1
@property float _Weight 1

@property int _SpotsUsed 0
@property vector[4] _SpotData 0 0 0 0
@property vector[4] _SpotDataColor 0 0 0 0
@property float _MinLight 1
@property vector _BorderMin -999999 -999999 -999999 0
@property vector _BorderMax 999999 999999 999999 0
@property vector _BorderMaxNoTop 999999 999999 999999 0
@property float _CylinderRadius 999999
@property float _WaterLevel 9999999

@property vector _UwRGBLightVisibiltyEnds 3.4e38 3.4e38 3.4e38 0
@property float _UwFogStart 0
@property float _UwFogDistance 3.4e38
@property float _UwFogExponent 1
@property vector _UwFogTopColor 0 0 0 1
@property vector _UwFogBottomColor 0 0 0 1

@property texture _Caustic black
@property vector _BorderMinCaustic 0 0 0 0
@property vector _BorderSizeCaustic 0 0 0 0

@property texture _ShadowHeight white
@property vector _BorderMinShadow 0 0 0 0
@property vector _BorderSizeShadow 0 0 0 0
@property float _ShadowPower 0
@property float _SmoothShadowOffset 0.1
@property float _ShadowRange 3.4e38
@property float _MaxShadowDepth 3.4e38
@property texture _NoiseShadow grey

@property texture _TerrainBlurColor clear
@property texture _TerrainBlurHeight white
@property texture _TerrainBlurNormal flat
@property vector _TerrainMin 0 0 0 0
@property vector _TerrainRange 0 0 0 0
@property float _TerrainSmoothHeightInUv 0

@property cube _ReflectedCube black

struct Look {
  vec4 Color;
  vec3 Normal;     // in world space
  float Reflect;   // share of what is mirrored, 0 to 1
  vec3 Glow;       // its own light
};

// The normal of a bump texture, turned into the world.
vec3 TangentNormal(Point p, vec4 bump) {
#if defined(MIRROR) || defined(MIRROR_OVERRIDE)
  return p.Normal;
#else
  vec3 n = bump.xyz * 2.0 - 1.0;
  vec3 tangent = p.Tangent.xyz - p.Normal * dot(p.Normal, p.Tangent.xyz);
  if (dot(tangent, tangent) < 1e-6) return p.Normal;
  tangent = normalize(tangent);
  return SafeNormal(tangent * n.x + cross(p.Normal, tangent) * p.Tangent.w * n.y + p.Normal * n.z);
#endif
}

#ifdef FRAGMENT

void Surface(Point p, inout Look look);

void ClipToTank(vec3 world) {
#ifdef CLIP_TANK
  if (any(lessThan(world, _BorderMin.xyz)) || any(greaterThan(world, _BorderMaxNoTop.xyz))) discard;
#ifdef ROUND_AQUARIUM
  vec2 away = world.xz - (_BorderMin.xz + _BorderMaxNoTop.xz) * 0.5;
  if (length(away) > _CylinderRadius) discard;
#endif
#endif
}

// How much darker a point is below what lies between it and the surface: 0 to the power of the shadow.
float ShadowAt(vec3 world, float distance) {
#if defined(SHADOW) || defined(SHADOW_VOLUME)
  if (_BorderSizeShadow.x <= 0.0 || _BorderSizeShadow.y <= 0.0 || _BorderSizeShadow.z <= 0.0) return 0.0;
  vec3 at = (world - _BorderMinShadow.xyz) / _BorderSizeShadow.xyz;
  // The map looks down with +z upwards in it; 0 is the top of the box.
  float depth = 1.0 - at.y;
  vec2 soft = vec2(_SmoothShadowOffset) * 10.0 / _BorderSizeShadow.xz;
  float near = 0.0005, sum = 0.0, below = 0.0;
#if defined(MIRROR) || defined(MIRROR_OVERRIDE)
  const int samples = 1;
#elif defined(SHADOW_VOLUME)
  const int samples = 12;
#else
  const int samples = 4;
#endif
  float turn = 0.785;
#ifdef SHADOW_VOLUME
  turn = texture(_NoiseShadow, world.xz * 0.37).r * 6.2832;
#endif
  for (int i = 0; i < samples; ++i) {
    float angle = turn + float(i) * 2.39996;
    float reach = samples == 1 ? 0.0 : samples == 4 ? 0.5 : sqrt((float(i) + 0.5) / 12.0);
    if (samples == 4) angle = turn + float(i) * 1.5708;
    float caster = texture(_ShadowHeight, at.xz + vec2(cos(angle), sin(angle)) * reach * soft).r;
    if (caster < depth - near) {
      sum += 1.0;
      below += (depth - caster) * _BorderSizeShadow.y;
    }
  }
  if (sum == 0.0) return 0.0;
  float fade = clamp(1.0 - below / sum / _MaxShadowDepth, 0.0, 1.0) * clamp(1.0 - distance / _ShadowRange, 0.0, 1.0);
  return _ShadowPower * fade * sum / float(samples);
#else
  return 0.0;
#endif
}

vec3 CausticsAt(vec3 world, vec3 normal, float shadow) {
#if (defined(CAUSTICS) || defined(CAUSTIC_OCEAN_OVERRIDE)) && !defined(NIGHT)
  if (_BorderSizeCaustic.x <= 0.0 || _BorderSizeCaustic.y <= 0.0 || world.y > _WaterLevel) return vec3(0.0);
  vec2 at = (world.xz - _BorderMinCaustic.xy) / _BorderSizeCaustic.xy;
#ifdef CAUSTIC_OCEAN_OVERRIDE
  at = fract(at);
#else
  if (any(lessThan(at, vec2(0.0))) || any(greaterThan(at, vec2(1.0)))) return vec3(0.0);
#endif
  return textureLod(_Caustic, at, 0.0).rgb * max(normal.y, 0.0) * (1.0 - shadow);
#else
  return vec3(0.0);
#endif
}

// Spots stand over the tank and widen on their way down.
vec3 SpotsAt(vec3 world) {
  if (_SpotsUsed <= 0) return vec3(1.0);
  float down = clamp((_BorderMax.y - world.y) / max(_BorderMax.y - _BorderMin.y, 1e-6), 0.0, 1.0);
  vec3 sum = vec3(0.0);
  for (int i = 0; i < min(_SpotsUsed, 4); ++i) {
    float radius = _SpotData[i].z + _SpotData[i].w * down;
    float away = length(world.xz - _SpotData[i].xy);
    sum += _SpotDataColor[i].rgb * _SpotDataColor[i].w * (1.0 - smoothstep(radius * 0.85, max(radius, 1e-6), away));
  }
  return max(vec3(_MinLight), sum);
}

void BlendIntoGravel(vec3 world, inout Look look) {
#ifdef USE_TERRAIN_SMOOTHING
  if (_TerrainRange.x <= 0.0 || _TerrainRange.y <= 0.0 || _TerrainRange.z <= 0.0 || _TerrainSmoothHeightInUv <= 0.0) return;
  vec3 at = (world - _TerrainMin.xyz) / _TerrainRange.xyz;
  if (any(lessThan(at.xz, vec2(0.0))) || any(greaterThan(at.xz, vec2(1.0)))) return;
  float ground = 1.0 - textureLod(_TerrainBlurHeight, at.xz, 0.0).r;
  float share = 1.0 - clamp((at.y - ground) / _TerrainSmoothHeightInUv, 0.0, 1.0);
  vec4 color = textureLod(_TerrainBlurColor, at.xz, 0.0);
  vec3 normal = textureLod(_TerrainBlurNormal, at.xz, 0.0).xyz * 2.0 - 1.0;
  look.Color.rgb = mix(look.Color.rgb, color.rgb, share * color.a);
  look.Normal = SafeNormal(mix(look.Normal, normal, share * color.a));
#endif
}

vec3 ThroughWater(vec3 color, vec3 world, float distance) {
#ifdef USE_UNDERWATER_LIGHTING
  color *= clamp(1.0 - distance / max(_UwRGBLightVisibiltyEnds.rgb, vec3(1e-6)), 0.0, 1.0);
  float share = pow(clamp((distance - _UwFogStart) / max(_UwFogDistance, 1e-6), 0.0, 1.0), max(_UwFogExponent, 1e-3));
  float up = clamp(0.5 - 0.5 * ToCamera(world).y, 0.0, 1.0);
  return mix(color, mix(_UwFogBottomColor.rgb, _UwFogTopColor.rgb, up), share);
#else
  if (FogRange.z < 0.5) return color;
  float share = clamp((distance - FogRange.x) / max(FogRange.y - FogRange.x, 1e-6), 0.0, 1.0);
  return mix(color, FogColor.rgb, share);
#endif
}

Look LookAt(Point p) {
  Look look = Look(p.Color, p.Normal, 0.0, vec3(0.0));
  Surface(p, look);
  return look;
}

vec4 LitColor(Point p) {
  Look look = LookAt(p);
#ifdef RENDER_LIGHT_SHAFT_SOURCES
  return vec4(0.0, 0.0, 0.0, look.Color.a);
#else
  BlendIntoGravel(p.World, look);
  float distance = length(p.World - CameraPosition.xyz);
  float shadow = ShadowAt(p.World, distance);
  vec3 light = 0.4 * AmbientLight.rgb + 0.3 * LightColor * max(dot(look.Normal, LightDirection), 0.0);
  light *= SpotsAt(p.World) * (1.0 - shadow);
  vec3 color = look.Color.rgb * (light + CausticsAt(p.World, look.Normal, shadow));
#ifndef NOREFLECTION
  if (look.Reflect > 0.0) {
    vec3 mirrored = texture(_ReflectedCube, reflect(-ToCamera(p.World), look.Normal)).rgb * ReflectionStrength;
    color = mix(color, mirrored, clamp(look.Reflect, 0.0, 1.0));
  }
#endif
  return vec4(ThroughWater(color + look.Glow, p.World, distance), look.Color.a);
#endif
}

// How much a see-through point counts in the mix: near ones more.
float MixWeight(Point p, float alpha) {
  float distance = length(p.World - CameraPosition.xyz);
  return alpha * clamp(_Weight * 10.0 / (1e-3 + pow(distance / 50.0, 3.0)), 1e-2, 3e3);
}

#endif

@pass Main blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  ClipToTank(p.World);
  Result = LitColor(p);
}

@pass Always depth read blend 5 10
@fragment
void main() {
  Point p = TakePoint();
  ClipToTank(p.World);
  float strength = 0.35;
  if (_EditRadius > 0.0) {
    float away = length(p.World.xz - _EditPosition.xz) / _EditRadius;
    strength = clamp(_EditPower, 0.0, 1.0) * (1.0 - smoothstep(0.6, 1.0, away));
  }
  Result = vec4(_SelectColor.rgb, _SelectColor.a * strength);
}

@pass ShadowHeight cull off replace
@fragment
void main() {
  Point p = TakePoint();
  ClipToTank(p.World);
  if (LookAt(p).Color.a < 0.5) discard;
}

@pass TransparentSum cull off depth read blend 1 1 replace
@fragment
void main() {
  Point p = TakePoint();
  ClipToTank(p.World);
  vec4 color = LitColor(p);
  Result = vec4(color.rgb * color.a, color.a) * MixWeight(p, color.a);
}

@pass TransparentCoverage cull off depth read blend 0 6 replace
@fragment
void main() {
  Point p = TakePoint();
  ClipToTank(p.World);
  Result = vec4(LitColor(p).a);
}
