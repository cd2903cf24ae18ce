// The water's edge at the glass: a thin bright line above a dark one. y of Uv0 points upwards.
@without MIRROR|MIRROR_OVERRIDE
@include light
@queue 2920
@pass Main depth read blend 5 10
@fragment
void main() {
  Point p = TakePoint();
  float up = p.Uv0.y, facing = abs(dot(SafeNormal(cross(dFdx(p.World), dFdy(p.World))), ToCamera(p.World)));
  // The share of the pixel that the line covers: a distant line gets paler, not broken.
  float pixel = max(fwidth(up), 0.01);
  float bright = clamp((min(up + 0.5 * pixel, 0.70) - max(up - 0.5 * pixel, 0.57)) / pixel, 0.0, 1.0);
  float dark = smoothstep(0.05, 0.4, up) * smoothstep(0.62, 0.55, up);
  vec3 light = Moonlit(AmbientLight.rgb * 2.6 + LightColor * 0.8);
  vec3 color = mix(_WaterHazeBottom.rgb * Moonlit(AmbientLight.rgb), light, bright);
  Result = vec4(Tone(color), max(0.9 * bright, 0.30 * dark) * smoothstep(0.3, 0.7, facing));
}
