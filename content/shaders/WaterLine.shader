// Where the water climbs the glass: a bright hairline over a dark one. The second texture coordinate goes up.
@include light
@queue 2890
@pass Main depth read blend 5 10
@fragment
void main() {
  Point p = TakePoint();
  float up = p.Uv0.y, facing = abs(dot(SafeNormal(cross(dFdx(p.World), dFdy(p.World))), ToCamera(p.World)));
  float pixel = fwidth(up);   // never thinner than one, but paler
  float bright = smoothstep(0.07 + 0.8 * pixel, 0.02, abs(up - 0.87)) / (1.0 + 1.5 * pixel), dark = smoothstep(0.0, 0.55, up) * (1.0 - bright);
  vec3 light = AmbientLight.rgb * 2.6 + LightColor * 0.8;
  Result = vec4(Tone(mix(_WaterHazeBottom.rgb * AmbientLight.rgb, light, bright)), max(0.9 * bright, 0.30 * dark) * smoothstep(0.3, 0.7, facing));
}
