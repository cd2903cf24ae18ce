// Carpets. All vertices of a copy are at its root; each shader moves them by their texture coordinates. Colour: that of
// the copy. Colours and light change little within a copy, so they are computed for its vertices: these are few, while
// many blades of a lawn cover each pixel. Only the finest shadows fall on single pixels, as does light on round things,
// whose shaders define ROUND.
@keywords GRAVELROOT
@property texture _MainTex white
@property vector _MyTime 0 0 0 0
@property float _Distortion 0      // random offset in cm
@property float _Turbulance 0      // movement by the current in cm
@property vector _MossColor 0 0 0 0
#define NO_FOOT   // see Rooted
#if defined(SHADOW_VOLUME) || defined(ROUND)
#define PIXEL_SHADOWS
#else
#define VERTEX_LIGHT
#endif
@include lit

// Returns the offset of a tip at this time. Each copy has its own phase; neighbours also follow the same slow wave. For
// carpets that are moved with their host, `root` is the place in the mesh: else they would flutter on the way.
vec3 Sway(vec3 root, float phase) {
  float t = _MyTime.y, swell = 0.35 * root.x + 0.22 * root.z;
  vec3 still = vec3(sin(phase * 7.0), 0.0, cos(phase * 5.0)) * _Distortion;
  vec3 way = vec3(sin(t * 0.9 + phase + swell) + 0.4 * sin(t * 2.1 + phase * 3.0), 0.0,
                  0.7 * sin(t * 0.7 + phase * 1.7 + swell) + 0.3 * cos(t * 1.9 + phase * 2.0));
  return still + way * _Turbulance;
}

// Returns a factor with which colours differ slightly from place to place.
vec3 Patchy(vec3 world) {
  vec2 w = world.xz;
  float a = sin(w.x * 0.31 + 1.7 * sin(w.y * 0.23)), b = sin(w.y * 0.37 + 2.1 * sin(w.x * 0.19 + 1.0));
  return vec3(1.0 + 0.05 * a + 0.04 * b, 1.0 + 0.04 * b, 1.0 - 0.04 * a);
}

// Returns the colour of the ground below a plant, and how much of it the bottom of the plant takes on; see Rooted.
vec4 GroundAt(vec3 world) {
#if defined(GRAVELROOT) && defined(USE_TERRAIN_SMOOTHING)
#ifdef USE_UNDERWATER_LIGHTING
  const float Shade = 0.8;   // in habitats, plants are large and stand in drifted sand
#else
  const float Shade = 0.35;   // in its own shadow
#endif
  if (_TerrainRange.x > 0.0 && _TerrainRange.z > 0.0)
    return textureLod(_TerrainBlurColor, (world.xz - _TerrainMin.xz) / _TerrainRange.xz, 0.0) * vec4(vec3(Shade), 0.7);
#endif
  return vec4(0.0);
}

#ifdef FRAGMENT

// Discards transparent pixels. With multisampling the edges are soft, and distant lawns keep their density. The choice
// of pixels must only depend on the texture: a pattern that is fixed to the screen would shimmer.
void CutOut(float alpha) {
#ifdef NO_SAMPLE_MASKS
  if (alpha < clamp(0.55 - fwidth(alpha), 0.2, 0.5)) discard;
#else
  if (alpha < (gl_NumSamples > 1 ? 0.1 : clamp(0.55 - fwidth(alpha), 0.2, 0.5))) discard;
  gl_SampleMask[0] = (1 << max(int(alpha * 1.25 * float(gl_NumSamples) + 0.5), 1)) - 1;
#endif
}

// Adds the film of algae that covers the whole tank.
vec3 Mossy(vec3 color) { return mix(color, _MossColor.rgb * (0.5 + color.g), clamp(_MossColor.a, 0.0, 1.0) * 0.6); }

// Blends the bottom of a plant with the colour of the ground, which comes from GroundAt. `up` is the height above the
// root, 0 to 1.
vec3 Rooted(vec3 color, vec4 ground, float up) {
#if defined(GRAVELROOT) && defined(USE_TERRAIN_SMOOTHING)
#ifdef USE_UNDERWATER_LIGHTING
  const float High = 0.3;
#else
  const float High = 0.1;
#endif
  return mix(color, ground.rgb, ground.a * (1.0 - smoothstep(0.0, High, up)));
#else
  return color;
#endif
}

#endif
