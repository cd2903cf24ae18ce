@keywords ROUND_AQUARIUM

// For vertices: bends leaves at the glass, so that they don't pass through it.
vec3 WithinGlass(vec3 world) {
  const float Soft = 1.5;   // cm from the pane at which they begin to bend
#ifdef ROUND_AQUARIUM
  vec2 center = (_BorderMin.xz + _BorderMaxNoTop.xz) * 0.5, out_ = world.xz - center;
  float away = length(out_), over = away - _CylinderRadius + Soft;
  if (over > 0.0) world.xz = center + out_ / away * (_CylinderRadius - Soft * exp(-over / Soft));
#else
  vec2 over = world.xz - _BorderMaxNoTop.xz + Soft, under = _BorderMin.xz + Soft - world.xz;
  world.xz = mix(world.xz, _BorderMaxNoTop.xz - Soft * exp(-max(over, 0.0) / Soft), greaterThan(over, vec2(0.0)));
  world.xz = mix(world.xz, _BorderMin.xz + Soft * exp(-max(under, 0.0) / Soft), greaterThan(under, vec2(0.0)));
#endif
  return world;
}
