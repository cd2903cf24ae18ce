// Light shafts: samples points along the view and looks up the caustics above them.
@property texture _MainTex black   // the picture; see Nearness for its alpha
@property vector _Eye 0 0 0 0
@property vector _Right 1 0 0 0
@property vector _Up 0 1 0 0
@property vector _Ahead 0 0 1 0
@property vector _Sun 0 1 0 0
@property vector _Shafts 0.3 0.95 1 0   // brightness, share of light left after 22 cm of water, length
@include light
@pass Main cull off depth off
@fragment
void main() {
  vec2 uv = TakePoint().Uv0.xy, at = uv * 2.0 - 1.0;
  vec3 way = _Ahead.xyz + _Right.xyz * at.x + _Up.xyz * at.y;
  // The shafts go on behind objects that the haze hides: these would otherwise be dark silhouettes before them.
  float end = (1.0 - texture(_MainTex, uv).a) * ShaftsEnd, hidden = HazeAt(end);
  end = mix(end, ShaftsEnd, hidden * hidden * hidden);   // cubed, so that half-hidden objects don't look milky
  way = normalize(way);
  if (way.y > 0.0) end = min(end, (_WaterLevel - _Eye.y) / way.y);
  const int Steps = 28;
  float step = end / float(Steps), off = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.00584)))), sum = 0.0;
  float fade = -log(clamp(_Shafts.y, 0.01, 0.999)) * 0.045 / max(_Shafts.z, 0.05);
  for (int i = 0; i < Steps; ++i) {
    float t = (float(i) + off) * step;
    vec3 p = _Eye.xyz + way * t;
    float under = max(_WaterLevel - p.y, 0.0);
    vec2 top = (p.xz + _Sun.xz / max(_Sun.y, 0.3) * under) / 260.0;
    float net = textureLod(_Caustic, top, 2.0).r * 5.0 * (0.35 + 0.65 * textureLod(_Caustic, top * 0.23 + 0.2, 3.5).r * 5.0);
    sum += max(net - 0.8, 0.0) * 1.8 * exp(-under * fade - t * 0.0026) * smoothstep(20.0, 160.0, t);
  }
  float forward = 0.35 + 0.65 * pow(max(dot(way, _Sun.xyz) * 0.5 + 0.5, 0.0), 3.0);
  Result = vec4(vec3(clamp(sum * step * 0.0133 * _Shafts.x * forward, 0.0, 1.0)), 1.0);
}
