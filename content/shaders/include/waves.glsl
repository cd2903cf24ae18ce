// The heights that WaterRipples.compute calculates. Devices don't filter such textures, so these functions do.

float SampleHeight(sampler2D map, vec2 uv) {
  vec2 size = vec2(textureSize(map, 0)), at = uv * size - 0.5, low = floor(at), share = at - low;
  vec4 around = textureGather(map, (low + 1.0) / size);
  vec2 rows = mix(around.wx, around.zy, share.x);
  return mix(rows.x, rows.y, share.y);
}

// Returns the slope, as the difference between the heights one texel after and before this point, and by how much the
// point is higher than its neighbours.
vec3 SampleSlope(sampler2D map, vec2 uv) {
  vec2 size = vec2(textureSize(map, 0)), at = uv * size - 0.5, low = floor(at), share = at - low;
  vec4 a = textureGather(map, low / size), b = textureGather(map, (low + vec2(2.0, 0.0)) / size);
  vec4 c = textureGather(map, (low + vec2(0.0, 2.0)) / size), d = textureGather(map, (low + 2.0) / size);
  // There are four rows of texels around the point. The inner ones give the heights one texel before its x, at its x
  // and one texel after; the first and the last row only give the height at its x.
  vec3 second = mix(vec3(a.xy, b.x), vec3(a.y, b.xy), share.x), third = mix(vec3(c.wz, d.w), vec3(c.z, d.wz), share.x);
  float first = mix(a.z, b.w, share.x), fourth = mix(c.y, d.x, share.x);
  vec3 across = mix(second, third, share.y);
  float before = mix(first, second.y, share.y), after = mix(third.y, fourth, share.y);
  return vec3(across.z - across.x, after - before, 4.0 * across.y - across.x - across.z - before - after);
}
