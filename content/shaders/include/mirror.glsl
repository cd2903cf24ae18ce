// What a flat surface mirrors at a point, and how much. Its picture was drawn for a view of its own, perhaps a few
// frames ago, so it is looked up by that view and stays on the surface while the camera moves.
@property texture _ReflectionTex black
@property vector[4] _ReflectionView 0 0 0 0   // columns of the matrix from the world to that view; 0: no picture yet

#ifdef FRAGMENT

// As the screen shows it; the alpha is 0 where there is no picture. The offset, in shares of the picture, is for waves.
vec4 MirroredAt(vec3 world, vec2 offset) {
  vec4 clip = _ReflectionView[0] * world.x + _ReflectionView[1] * world.y + _ReflectionView[2] * world.z + _ReflectionView[3];
  if (clip.w <= 0.0) return vec4(0.0);
  vec2 uv = clip.xy / clip.w * 0.5 + 0.5;
  vec2 inside = smoothstep(vec2(-0.1), vec2(-0.02), uv) * smoothstep(vec2(1.1), vec2(1.02), uv);   // its edge reaches a little further
  return vec4(texture(_ReflectionTex, clamp(uv + offset, 0.002, 0.998)).rgb, inside.x * inside.y);
}

// Glass and water under a flat angle mirror everything, head-on hardly anything. Who looks from under water sees out
// through a wider window.
float MirrorShare(vec3 world, vec3 normal, float fromWater) {
  float facing = abs(dot(normal, ToCamera(world)));
  return mix(smoothstep(0.96, 0.85, facing), smoothstep(0.70, 0.62, facing), fromWater);
}

#endif
