// Reflections in flat surfaces. The reflection was drawn for its own view, maybe a few frames ago. It is looked up by
// that view, so it stays in place on the surface while the camera moves.
@property texture _ReflectionTex black
@property vector[4] _ReflectionView 0 0 0 0   // columns of the matrix from the world to that view; 0: no reflection yet

#ifdef FRAGMENT

// Returns the reflection as shown on the screen. Alpha is 0 where there is none. `offset`, in shares of the picture, is
// for waves.
vec4 MirroredAt(vec3 world, vec2 offset) {
  vec4 clip = _ReflectionView[0] * world.x + _ReflectionView[1] * world.y + _ReflectionView[2] * world.z + _ReflectionView[3];
  if (clip.w <= 0.0) return vec4(0.0);
  vec2 uv = clip.xy / clip.w * 0.5 + 0.5;
  // The texture's edge is extended a little.
  vec2 inside = clamp((0.6 - abs(uv - 0.5)) * 12.5, 0.0, 1.0);
  return vec4(texture(_ReflectionTex, clamp(uv + offset, 0.002, 0.998)).rgb, inside.x * inside.y);
}

// Returns the share of light that glass or water reflects: everything at a flat angle, hardly anything from the front.
// With `fromWater` 1, one can look out at flatter angles.
float MirrorShare(vec3 world, vec3 normal, float fromWater) {
  float facing = abs(dot(normal, ToCamera(world)));
  return mix(smoothstep(0.96, 0.85, facing), smoothstep(0.70, 0.62, facing), fromWater);
}

#endif
